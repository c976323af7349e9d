const DOUBLE_PRESS_MILLIS = 400;
/** Until it acts. A list waits for a second tap before that. */
const LONGEST_PRESS_MILLIS = 1000;
/** Nobody sees something and presses it in less. */
const REACTION_MILLIS = 200;
/** How far apart the two halves of a double press may land, in points. */
const reach = { mouse: 1, finger: 10 };

/**
 * `firstAt` is when the first of several presses in the same place began, `landedAt` when a browser had found what the
 * press was on.
 */
let last:
  | { x: number; y: number; at: number; firstAt: number; landedAt?: number; changedWindowAt?: number }
  | undefined;

/**
 * When the first half of a double press opens or closes a window, the second lands on something that the user has not
 * seen yet: "Cancel" on the signature pad lies over the button that saves the record. That half is stray.
 */
export const presses = {
  /** A browser counts the clicks of a mouse, and this one is no second half of a double click. */
  isSingleClick: false,

  noteWindowChange(this: void) {
    if (last) last.changedWindowAt = Date.now();
  },

  noteClick(this: void) {
    if (last) last.landedAt = Date.now();
  },

  /** The user has pressed a key or "back": what follows is no second half. */
  interrupt(this: void) {
    last = undefined;
  },

  /** Notes a press, and tells whether it is stray. */
  begin(x: number, y: number, pointer: keyof typeof reach) {
    const at = Date.now();
    const former = last && Math.hypot(x - last.x, y - last.y) <= reach[pointer] ? last : undefined;
    // Counted from the change, which a slow device shows late.
    const isStray = Math.abs(at - (former?.changedWindowAt ?? 0)) < DOUBLE_PRESS_MILLIS;
    if (!isStray) last = { x, y, at, firstAt: former?.firstAt ?? at };
    return isStray;
  },

  /**
   * For what has come into a page at that time: whether the latest press was meant for what had stood in its place. What
   * has come `unasked` takes a first press, too, only once the user can have seen it, and none that had begun before. A row
   * that `staysPressed` keeps such a one wherever it moves, unless a browser has looked for it only then.
   */
  isMeantForFormer(shownAt: number, unasked = false, staysPressed = false) {
    // On a phone, a screen reader and a key press without a touch: the latest one says nothing of them.
    if (!last || Date.now() - last.at > LONGEST_PRESS_MILLIS) return false;
    // It had come before the clock was set back.
    if (shownAt > Date.now()) return false;
    if (unasked && last.at < shownAt) return !staysPressed || shownAt <= (last.landedAt ?? 0);
    const firstPressMillis = unasked ? REACTION_MILLIS : 0;
    const millis = last.firstAt < shownAt ? DOUBLE_PRESS_MILLIS : firstPressMillis;
    return shownAt <= last.at && last.at - shownAt < millis;
  },
};
