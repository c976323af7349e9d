import type { CoreContext } from '../context';

type Property = CoreContext<{ nameColumnWidth: number; onNameColumnWidthChange: (width: number) => void }>;

export const LEAST_COLUMN_WIDTH = 48;

export const pavPropertyCore = {
  getNameStyle: ({ props }: Property) =>
    props?.nameColumnWidth == null ? {} : { flex: '0 0 auto', width: props.nameColumnWidth },
  handleResizeBarDrag({ props, delta = 0, el }: Property & { delta?: number; el?: { offsetWidth: number } }) {
    const width = (props?.nameColumnWidth ?? 0) + delta;
    const rest = (el?.offsetWidth ?? 0) - width;
    if (Math.min(width, rest) >= LEAST_COLUMN_WIDTH) props?.onNameColumnWidthChange?.(width);
  },
};
