export const viz = {
  fetchingProperties: 'Loading Properties...',
};
