import type { TextStyle } from 'react-native';
import type { Annotated } from './Annotated';
import { annotatedColor } from './annotatedColor';

/** A copy of the base style with the annotated text colour, weight, slant and underline. */
export function getAsStyle(record?: Annotated, property?: Annotated, base?: TextStyle | null): TextStyle {
  const style = { ...base };
  const color = annotatedColor('foregroundColor', record, property);
  if (color) style.color = color;
  if (record?.isBoldText || property?.isBoldText) style.fontWeight = 'bold';
  if (record?.isItalicText || property?.isItalicText) style.fontStyle = 'italic';
  if (record?.isUnderline || property?.isUnderline) style.textDecorationLine = 'underline';
  return style;
}
