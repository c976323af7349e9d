import type { ComponentType } from 'react';
import type { Library } from '@/device/library/Loaded';

/** An option object of ECharts. A member that is `undefined` counts as a value there. */
export type ChartOption = Record<string, unknown>;

export interface ChartSurfaceProps {
  /** Each new object is drawn from the start, without the user's zoom. Tooltips show their texts as they stand. */
  option: ChartOption;
  /** Of all texts that the option gives no colour. */
  textColor?: string;
  width: number;
  height: number;
  /** Gets the tapped item's own members and its name. A chart without it leaves all touches to the page. */
  onChoose?: (item: Record<string, unknown> & { name: string }) => void;
}

export type ChartLibrary = Library<{ ChartSurface: ComponentType<ChartSurfaceProps> }>;

export interface ChartHost {
  /** Installs the painter of SVG. */
  renderer: (registers: never) => void;
  /** Its `ref` is what the library draws into. */
  Canvas: ComponentType<{ ref: React.RefObject<never>; takesTouches: boolean }>;
  /** What a tooltip must be given to show this text. */
  toTooltip: (text: string) => string;
}
