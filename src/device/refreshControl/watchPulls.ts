/** Less than this is an unsteady finger that means to tap or hold. */
const SLACK = 10;
export const REFRESH_DISTANCE = 80;

type Point = Pick<Touch, 'clientX' | 'clientY'>;

/** Follows a finger or the mouse that drags the frame's scroller down from its top, until the result is called. */
export function watchPulls(frame: HTMLElement, onPull: (distance: number) => void, onRefresh: () => void) {
  let start: Point | undefined;
  let distance = 0;
  let hasPulled = false;

  const reset = () => {
    if (distance > 0) onPull(0);
    start = undefined;
    distance = 0;
  };
  const begin = (point: Point | undefined) => {
    reset();
    hasPulled = false;
    if (frame.firstElementChild && frame.firstElementChild.scrollTop <= 0) start = point;
  };
  const move = (event: Event, point: Point | undefined) => {
    if (!start || !point) return;
    const down = point.clientY - start.clientY;
    const sideways = Math.abs(point.clientX - start.clientX);
    if (distance === 0 && Math.max(Math.abs(down), sideways) < SLACK) return;
    // Upwards is scrolling, and sideways belongs to a pager.
    if (down <= 0 || (distance === 0 && sideways >= down)) return reset();
    if (event.cancelable) event.preventDefault();
    getSelection()?.removeAllRanges();
    hasPulled = true;
    distance = down;
    onPull(distance);
  };
  const end = () => {
    if (distance >= REFRESH_DISTANCE) onRefresh();
    reset();
  };
  // A mouse that lets go over the row where it came down would open that row.
  const swallowClick = (event: MouseEvent) => {
    if (hasPulled && event.detail > 0) event.stopPropagation();
  };

  const listeners = new AbortController();
  const { signal } = listeners;
  const passive = { signal, passive: true };
  frame.addEventListener('touchstart', ({ touches }) => begin(touches.length > 1 ? undefined : touches[0]), passive);
  frame.addEventListener('touchmove', (event) => move(event, event.touches[0]), { signal, passive: false });
  frame.addEventListener('touchend', end, { signal });
  frame.addEventListener('touchcancel', reset, { signal });
  frame.addEventListener('mousedown', (event) => begin(startsPull(event) ? event : undefined), { signal });
  addEventListener('mousemove', (event) => move(event, event.buttons ? event : undefined), { signal });
  addEventListener('mouseup', end, { signal });
  frame.addEventListener('click', swallowClick, { signal, capture: true });
  return () => listeners.abort();
}

/** In a field the mouse marks text, and on the scroll bar it scrolls. */
function startsPull({ button, target, offsetX }: MouseEvent) {
  if (button !== 0 || !(target instanceof Element) || target.closest('input, textarea')) return false;
  return target.clientWidth === 0 || offsetX < target.clientWidth;
}
