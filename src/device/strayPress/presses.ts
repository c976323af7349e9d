const DOUBLE_PRESS_MILLIS = 400;
/** How far apart the two halves of a double press may land, in points. */
const reach = { mouse: 1, finger: 10 };

let last: { x: number; y: number; changedWindowAt?: number } | undefined;

/**
 * When the first half of a double press opens or closes a window, the second lands on something that the user has not
 * seen yet: "Cancel" on the signature pad lies over the button that saves the record. That half is stray.
 */
export const presses = {
  noteWindowChange(this: void) {
    if (last) last.changedWindowAt = Date.now();
  },

  /** The user has pressed a key or "back": what follows is no second half. */
  interrupt(this: void) {
    last = undefined;
  },

  /** Notes a press, and tells whether it is stray. */
  begin(x: number, y: number, pointer: keyof typeof reach) {
    // Counted from the change, which a slow device shows late.
    const isStray =
      last?.changedWindowAt !== undefined &&
      Date.now() - last.changedWindowAt < DOUBLE_PRESS_MILLIS &&
      Math.hypot(x - last.x, y - last.y) <= reach[pointer];
    if (!isStray) last = { x, y };
    return isStray;
  },
};
