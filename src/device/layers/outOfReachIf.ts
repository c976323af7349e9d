/** The props of a view that stays mounted while it is closed or covered: no finger, key or screen reader gets into it. */
export const outOfReachIf = (isOut: boolean) =>
  isOut ? ({ pointerEvents: 'none', 'aria-hidden': true, inert: true } as const) : {};
