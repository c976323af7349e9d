export interface Refusal {
  /** What the field held when a sign at its end was refused, and what it should have held. */
  typed: string;
  shown: string;
}

/**
 * On a busy phone a refused sign still stands in the field when the next ones are typed. They must not be lost with it:
 * "1 234" is 1234. This passes on what is allowed, and gives the latest refusal to whoever keeps it for the next drawing.
 */
export function withoutRefused(
  text: string,
  latest: { refusal?: Refusal },
  isAllowed: (text: string) => boolean,
  change: (text: string) => void,
) {
  let shown = text;
  return (typed: string) => {
    const { refusal } = latest;
    const isAfterRefusal = refusal && typed.startsWith(refusal.typed) && !isAllowed(typed);
    const meant = isAfterRefusal ? refusal.shown + typed.slice(refusal.typed.length) : typed;
    if (!isAllowed(meant)) {
      latest.refusal = meant.startsWith(shown) ? { typed, shown } : undefined;
    } else if (meant !== shown) {
      shown = meant;
      change(meant);
    }
  };
}
