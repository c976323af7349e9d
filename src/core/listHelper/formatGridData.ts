import { annotationHelper } from '@/core/annotationHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import { uiHelper } from '@/core/uiHelper';
import type { Property, PropertyDef, Record } from '@/sdk';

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
