import type { ComponentType } from 'react';
import type { ModalProps } from 'react-native';

/** The platform's own window over the app. Everything outside `device` uses `ModalWindow`. */
export type SystemWindowComponent = ComponentType<Omit<ModalProps, 'visible'>>;
