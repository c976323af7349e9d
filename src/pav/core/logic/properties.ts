import { chevronOf, foldStyleOf, type CoreContext } from '../context';

type Section = CoreContext<{ data: Record<string, string>; isCollapsible: boolean }, { isOpen: boolean }>;

export const pavPropertySectionCore = {
  getProperties: ({ props }: Section) => Object.entries(props?.data ?? {}).map(([name, value]) => ({ name, value })),
  getGlyphIconName: ({ state }: Section) => chevronOf(state?.isOpen),
  getBodyStyle: ({ state }: Section) => foldStyleOf(state?.isOpen),
  handleHeaderClick: ({ props, state }: Section) => (props?.isCollapsible ? { isOpen: !state?.isOpen } : undefined),
};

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
