import { annotationHelper } from '@/core/annotationHelper';
import { styleHelper } from '@/core/styleHelper';
import { uiHelper } from '@/core/uiHelper';
import { type Annotation, type Graph, type PropertyDef, type PropertyValue, TypeNames } from '@/sdk';

/** What the builders of plots share. Each makes a chart's properties of a graph's records, and keeps nothing. */
export class PlotBuilder {
  static readonly annotationHelper = annotationHelper;
  static readonly styleHelper = styleHelper;
  static readonly uiHelper = uiHelper;
  static readonly typeNames = TypeNames;

  /** The server drops leading zeros: "#ff" is blue. Others are names, which phones know only in small letters. */
  static formatColor(color?: string | null, width = 6) {
    if (!color) return undefined;
    return color.includes('#') ? `#${color.slice(color.indexOf('#') + 1).padStart(width, '0')}` : color.toLowerCase();
  }

  /** The last foreground colour among the annotations, under the given name. */
  static processAnnotations<Key extends string>(annotations: readonly Annotation[] = [], key: Key) {
    const color = PlotBuilder.formatColor(annotations.findLast(({ name }) => name === 'FGND_COLOR')?.value);
    return (color ? { [key]: color } : {}) as Partial<Record<Key, string>>;
  }

  static processValue(propertyDef: PropertyDef | undefined, value: PropertyValue) {
    return propertyDef?.isPercentType && value ? 100 * Number(value) : value;
  }
}

export const axisTitlesOf = (view: Graph) => ({ xAxisTitle: view.xAxisLabel ?? '', yAxisTitle: view.yAxisLabel ?? '' });

/** Only those that are set. */
export function boundsOf<X>(view: Graph, minX: X, maxX: X) {
  const bounds = { minX, maxX, minY: view.yAxisRangeFrom, maxY: view.yAxisRangeTo };
  return Object.fromEntries(Object.entries(bounds).filter(([, bound]) => isSet(bound))) as Partial<typeof bounds>;
}

export const isSet = (value: unknown) => value !== undefined && value !== null && value !== '';

export const buttonText = (name: string, value: unknown) => `Open details for ${name}: ${String(value)}`;

export const renderButtonText = ({ name, displayValue }: { name: string; displayValue?: unknown }) =>
  buttonText(name, displayValue);
