import type { FunctionComponent, ReactNode, Ref } from 'react';

export interface Size {
  width: number;
  height: number;
}

export interface SheetHandle {
  /** The picture with all that is drawn on it, at its own size, as a "data:" address. */
  toDataUri(): Promise<string>;
}

export interface SheetProps {
  pictureUri?: string | null;
  /** In the picture's pixels. */
  size: Size;
  /** The room on the screen. */
  area: Size;
  /** Where the sheet's corner lies in that room, and how many points one of its pixels takes. */
  placement: { x: number; y: number; scale: number };
  /** SVG shapes, in the picture's pixels. */
  children: ReactNode;
  ref?: Ref<SheetHandle>;
}

/** A picture with shapes over it, which can be saved as one. */
export type SheetComponent = FunctionComponent<SheetProps>;
