/** An expression that does not end would hold up its page for good, and the editor that could mend it. */
const SECONDS = 3;

let end = Infinity;

/** What `evaluate` runs may lead to other expressions, as `$setProp` does. They share its time. */
export function withinTimeLimit<Value>(evaluate: () => Value) {
  if (end < Infinity) return evaluate();
  end = Date.now() + SECONDS * 1000;
  try {
    return evaluate();
  } finally {
    end = Infinity;
  }
}

/** Called at every step of the evaluation, for every part of its value, and for every reference that is followed. */
export function checkTime() {
  if (Date.now() > end) throw new Error(`It has not ended after ${SECONDS} seconds`);
}
