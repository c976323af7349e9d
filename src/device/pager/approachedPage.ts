/** The page that a swipe away from `index` uncovers. `position` counts in pages. */
export const approachedPage = (position: number, index: number) =>
  position > index ? Math.ceil(position) : Math.floor(position);
