import type { ComponentType } from 'react';

export interface BarCodeRead {
  data: string;
  /** The kind of code, in the platform's own words. */
  type: string;
}

export interface BarCodeCameraProps {
  /** From 0 to 1 across the picture. A camera that cannot be pointed keeps focusing by itself. */
  focusOn: { x: number; y: number };
  /** Called again and again while a code is in view. */
  onRead: (read: BarCodeRead) => void;
  /** The camera cannot be used; the message tells the user why. */
  onFailure: (message: string) => void;
}

/** A live picture that fills its parent. It asks for the permission itself. */
export type BarCodeCameraComponent = ComponentType<BarCodeCameraProps>;
