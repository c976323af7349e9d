import type { ComponentType, RefObject } from 'react';
import type { View, ViewProps } from 'react-native';

/** The platform's own window over the app, transparent. Everything outside `device` uses `ModalWindow`. */
export type SystemWindowComponent = ComponentType<
  ViewProps & {
    /** The window's view, where the platform does not keep the focus inside by itself. */
    area: RefObject<View | null>;
    /** Another window lies over this one. A phone sees to that by itself. */
    isCovered: boolean;
    hardwareAccelerated?: boolean;
    /** Android tells its topmost window, and nobody else, of "back". */
    onRequestClose: () => void;
    onShow?: () => void;
  }
>;
