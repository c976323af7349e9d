import type { TextStyle, ViewStyle } from 'react-native';
import { withNativeColors } from './styleHelper/withNativeColors';

/** What the server's annotations say about a record or a property. One that is absent says nothing. */
type Annotated =
  | {
      foregroundColor?: string | null;
      backgroundColor?: string | null;
      isBoldText?: boolean;
      isItalicText?: boolean;
      isUnderline?: boolean;
      overrideText?: string | null;
    }
  | null
  | undefined;

/** `allList` takes the text styles of record and property, but the background of the property only. */
export type AnnotationScope = 'all' | 'allList' | 'none';

const annotationScopes = {
  all: 'all',
  allList: 'allList',
  none: 'none',
  isAll: (scope?: AnnotationScope) => scope === 'all',
  isAllList: (scope?: AnnotationScope) => scope === 'allList',
  isNone: (scope?: AnnotationScope) => scope === 'none',
} as const;

/** A copy of the base style with the annotated text colour, weight, slant and underline. */
function getAsStyle(record?: Annotated, property?: Annotated, base?: TextStyle | null): TextStyle {
  const style = { ...base };
  const color = getForegroundColor(record, property);
  if (color) style.color = color;
  if (record?.isBoldText || property?.isBoldText) style.fontWeight = 'bold';
  if (record?.isItalicText || property?.isItalicText) style.fontStyle = 'italic';
  if (record?.isUnderline || property?.isUnderline) style.textDecorationLine = 'underline';
  return style;
}

/** A copy of the base style with the annotated background. */
function getBackgroundAsStyle(record?: Annotated, property?: Annotated, base?: ViewStyle | null): ViewStyle {
  const backgroundColor = getBackgroundColor(record, property);
  return backgroundColor ? { ...base, backgroundColor } : { ...base };
}

const getForegroundColor = (record?: Annotated, property?: Annotated) =>
  annotatedColor('foregroundColor', record, property);

const getBackgroundColor = (record?: Annotated, property?: Annotated) =>
  annotatedColor('backgroundColor', record, property);

/** The text to show in place of the value. An empty override counts: it hides the value. */
const getOverrideText = <Text>(record: Annotated, property: Annotated, defaultText: Text) =>
  property?.overrideText ?? record?.overrideText ?? defaultText;

/** The property's colour, else the record's. The server writes black as a lone "#". */
function annotatedColor(name: 'foregroundColor' | 'backgroundColor', record: Annotated, property: Annotated) {
  const color = property?.[name] || record?.[name] || undefined;
  return color === '#' ? '#000' : withNativeColors({ color }).color;
}

export const annotationHelper = {
  ...annotationScopes,
  getAsStyle,
  getBackgroundAsStyle,
  getForegroundColor,
  getBackgroundColor,
  getOverrideText,
};
