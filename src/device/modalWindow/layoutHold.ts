const holds = new Set<symbol>();
const waiting = new Set<() => void>();

/**
 * A form is built anew when the device turns, and takes along what its fields have opened. Whatever waits for an
 * answer of the user, such as a picker, a scanner or a signature pad, holds the layout until it has one.
 */
export const layoutHold = {
  /** Gives the way to let go. */
  take() {
    const hold = Symbol('hold');
    holds.add(hold);
    return () => {
      holds.delete(hold);
      if (holds.size) return;
      const tasks = [...waiting];
      waiting.clear();
      for (const task of tasks) task();
    };
  },

  isTaken: () => holds.size > 0,

  /** Runs the task now, or once when the last hold ends. */
  whenFree(task: () => void) {
    if (holds.size) waiting.add(task);
    else task();
  },
};
