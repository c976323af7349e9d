const DOUBLE_PRESS_MILLIS = 400;
/** How far apart the two halves of a double press may land, in points. */
const reach = { mouse: 1, finger: 10 };

let last: { x: number; y: number; at: number; hasChangedWindow?: boolean } | undefined;

/**
 * When the first half of a double press opens or closes a window, the second lands on something that the user has not
 * seen yet: "Cancel" on the signature pad lies over the button that saves the record. That half is stray.
 */
export const presses = {
  noteWindowChange(this: void) {
    if (last) last.hasChangedWindow = true;
  },

  /** Notes a press, and tells whether it is stray. */
  begin(x: number, y: number, pointer: keyof typeof reach) {
    const at = Date.now();
    const isStray =
      last?.hasChangedWindow &&
      at - last.at < DOUBLE_PRESS_MILLIS &&
      Math.hypot(x - last.x, y - last.y) <= reach[pointer];
    if (!isStray) last = { x, y, at };
    return Boolean(isStray);
  },
};
