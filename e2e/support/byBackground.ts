/** Finds elements by the colour that they have, as in "background=rgb(200, 0, 0)". It runs in the page. */
export const byBackground = () => ({
  queryAll: (root: Element, color: string) =>
    [...root.querySelectorAll('*')].filter((element) => getComputedStyle(element).backgroundColor === color),
});
