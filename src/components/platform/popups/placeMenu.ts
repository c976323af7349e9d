import type { LayoutRectangle } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { touchTarget } from '@/components/kit/contract';
import type { Size } from './calculateModalDimensions';

const EDGE = 8;

/**
 * Puts a menu beside its trigger, opening towards the side where the window has more room. It ends before notch and
 * system bars. A tall picture would leave it no room, so it covers a part of that.
 */
export function placeMenu(trigger: LayoutRectangle, window: Size, insets: EdgeInsets) {
  const opensDown = trigger.y + trigger.height / 2 <= window.height / 2;
  const opensRight = trigger.x + trigger.width / 2 <= window.width / 2;
  const beside = opensDown ? trigger.y + trigger.height : window.height - trigger.y;
  const vertical = Math.max(EDGE, Math.min(beside, (window.height + touchTarget) / 2));
  const horizontal = Math.max(EDGE, opensRight ? trigger.x : window.width - trigger.x - trigger.width);
  return {
    ...(opensDown ? { top: vertical } : { bottom: vertical }),
    ...(opensRight ? { left: horizontal } : { right: horizontal }),
    maxHeight: window.height - vertical - EDGE - (opensDown ? insets.bottom : insets.top),
    maxWidth: window.width - horizontal - EDGE - (opensRight ? insets.right : insets.left),
  };
}
