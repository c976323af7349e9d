export const list = {
  loading: 'Loading list...',
  noRecords: 'No records found...',
  quickSearchPlaceHolder: 'Quick Search...',
};
