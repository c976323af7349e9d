export const searchSort = {
  title: 'Search/Sort',
  instructions: 'Enter a term to be searched for and/or sorted on throughout the list data.',
  filterTitle: 'Filter criteria (optional)',
  sortTitle: 'Sort criteria (optional)',
  sortNotSelected: '(not selected)',
  clearButtonText: 'Clear',
  submitButtonText: 'Search/Sort',
  calculateSattisticsTitle: 'Calculate Column Statistics',
  ascending: '{0}, ascending',
  descending: '{0}, descending',
  removeTerm: 'Do not sort by {0}',
};
