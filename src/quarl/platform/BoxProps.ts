/*
 * Describes a container's settings for scrolling, keyboard handling, animation and zoom, each of
 * which may be left out.
 */
import type { PlatformProps, Style } from './PlatformProps';

export interface BoxProps extends PlatformProps {
  /** "horizontal" scrolls sideways, any other text up and down. */
  scroll?: string;
  scrollContentStyle?: Style;
  keyboardAvoid?: boolean;
  keyboardShouldPersistTaps?: 'always' | 'never' | 'handled';
  extraScrollHeight?: number;
  behavior?: 'position' | 'padding' | 'height';
  /**
   * Once an animation is given, `effect` is its only required member; `iterations` takes a number
   * or the word "infinite".
   */
  animate?: { effect: string; duration?: number; easing?: string; iterations?: number | 'infinite'; delay?: number };
  zoom?: boolean;
}
