import type { ChartOption } from './types';

type Series = { data?: { tooltip?: { formatter?: unknown } }[] };

const NAME = '{b}';

/**
 * An item's tooltip is "{b}: " and a text of its record. The library would take that text for HTML in a browser, and
 * for a template everywhere, and it would show the name's entities on a phone.
 */
export function withTextTooltips(option: ChartOption, toTooltip: (text: string) => string): ChartOption {
  const series = (option.series as Series[] | undefined)?.map((one) => ({
    ...one,
    data: one.data?.map((item) => {
      const template = item.tooltip?.formatter;
      if (typeof template !== 'string') return item;
      const formatter = ({ name }: { name: string }) => toTooltip(template.replace(NAME, () => name));
      return { ...item, tooltip: { ...item.tooltip, formatter } };
    }),
  }));
  return { ...option, series };
}

/** The library never calls off a tooltip that is due. It throws if the option has changed, or the chart has gone, by then. */
export const withoutTooltipDelay = (option: ChartOption): ChartOption =>
  option.tooltip ? { ...option, tooltip: { ...option.tooltip, showDelay: 0 } } : option;
