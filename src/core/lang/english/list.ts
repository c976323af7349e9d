export const list = {
  loading: 'Loading list...',
  noRecords: 'No records found...',
  quickSearchPlaceHolder: 'Quick Search...',
  allColumns: 'All columns',
  addToBriefcase: 'Add to briefcase',
  removeFromBriefcase: 'Remove from briefcase',
};
