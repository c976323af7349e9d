import { annotationHelper } from '@/core/annotationHelper';
import { constants } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import { uiHelper } from '@/core/uiHelper';
import { textWidth } from '@/device/textWidth';
import type { Property, PropertyDef, Record, RecordDef } from '@/sdk';

/** Keeps an empty cell one line high. */
const NO_BREAK_SPACE = '\u00a0';

/** The text of a grid cell. */
export function formatGridData(record: Record, property: Property, propertyDef?: PropertyDef) {
  if (property.isPlacementCenter || record.isPlacementCenter) return '';
  const text = propertyDef?.isBooleanType
    ? yesOrNo(uiHelper.parse(property, propertyDef))
    : uiHelper.formatPropertyForRead(property, propertyDef) || NO_BREAK_SPACE;
  return annotationHelper.getOverrideText(record, property, text);
}

function yesOrNo(value: unknown) {
  if (typeof value !== 'boolean') return '';
  return value ? serviceFactory.lang.generic.yes : serviceFactory.lang.generic.no;
}

interface Font {
  /** The CSS shorthand; it holds over the other members. */
  font?: string;
  fontStyle?: string;
  fontVariant?: string;
  fontWeight?: string | number;
  fontSize?: number;
  fontFamily?: string;
}

const CELL_PADDING = 18;
const HEADING_ICONS_WIDTH = 36;

/** For each property of the records, the column width that fits its cells and its heading. */
export function getColumnSizes(
  records: readonly Record[],
  columns: readonly { propertyName?: string; heading?: string }[],
  font: Font,
  maxWidth = 700,
  recordDef?: RecordDef,
) {
  const cssFont = toCssFont(font);
  const widthOf = (text: string) => Math.ceil(textWidth.measure(text, cssFont) + CELL_PADDING);

  const widestCells = new Map<string, number>();
  for (const record of records) {
    for (const property of record.properties) {
      const width = widthOf(formatGridData(record, property, recordDef?.propDefAtName(property.name)));
      widestCells.set(property.name, Math.max(width, widestCells.get(property.name) ?? 0));
    }
  }

  return [...widestCells].map(([name, widestCell]) => {
    const heading = columns.find((column) => column.propertyName === name)?.heading ?? name;
    return {
      columnName: name.replace('.', () => constants.searchSort.DOT_REPLACEMENT),
      width: Math.min(Math.max(widestCell, widthOf(heading) + HEADING_ICONS_WIDTH), maxWidth),
      wordWrapEnabled: true,
    };
  });
}

const toCssFont = ({ font, fontStyle, fontVariant, fontWeight, fontSize = 16, fontFamily = 'Roboto' }: Font) =>
  font || [fontStyle, fontVariant, fontWeight, `${fontSize}px`, fontFamily].filter(Boolean).join(' ');
