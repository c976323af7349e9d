/**
 * A text field reports the text that it is given like one that is typed. This passes on only the typed ones. A busy phone
 * delivers several before anything is drawn again, so each is held against the last.
 */
export function whenTyped(given: string | undefined, change: (text: string) => void) {
  let last = given;
  return (text: string) => {
    if (text === last) return;
    last = text;
    change(text);
  };
}
