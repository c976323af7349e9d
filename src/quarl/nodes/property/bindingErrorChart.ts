/*
 * Makes up a complete set of read-only property props for a name with no property behind it. The
 * property, its definition and its view definition share that name, and the shared error constants
 * supply the value and the look.
 */
import { isObject } from '@/core/objectHelpers';
import { errorHelper } from '@/core/utilities/errorHelper';
import type { ExtendedStyle } from '@/quarl/platform/PlatformProps';
import type { PropertyProps } from '@/quarl/platform/elementProps';
import { type Record as DataRecord, Property, PropertyDef } from '@/sdk';

/** What stands in the place of a chart whose property the record lacks. Any other control is simply left out. */
export function bindingErrorChart(
  name: string,
  record?: DataRecord,
  xStyle?: ExtendedStyle,
): PropertyProps | undefined {
  if (!xStyle?.barChartProp && !xStyle?.gaugeChartProp) return undefined;
  const { value, ...errorLook } = errorHelper.PROPS_ERROR;
  const errorMessage = `${errorHelper.ERROR_MESSAGES.BINDING_ERROR}: ${name}`;
  // The error look is spread last, so it wins over the chart's own settings. A style with only a
  // gauge gets a barChartProp too.
  return {
    property: Object.assign(new Property(name, value), { errorMessage }),
    propertyDef: PropertyDef.fromJSON({ propertyName: name }),
    viewDef: { propertyName: name },
    record,
    isReadMode: true,
    xStyle: { ...xStyle, barChartProp: { ...(isObject(xStyle.barChartProp) && xStyle.barChartProp), ...errorLook } },
  };
}
