import type { GestureResponderEvent } from 'react-native';

/** The properties that mean the same on every kit control. */
export interface KitProps<Styles> {
  /** Laid over the control's own looks, sub-style by sub-style and key by key. */
  contextStyles?: Partial<Styles>;
  disabled?: boolean;
  /** The stem of the test ids of the control's parts. */
  testID?: string;
}

export interface PressProps {
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
}

/** The least height and width of what a finger must hit. */
export const touchTarget = 44;
