export const quarl = {
  edit: 'Edit',
  refresh: 'Refresh',
  mainMenu: 'Main Menu',
  menuOptions: '{0} Options',
  viewNotAvailable: 'This view is not available in this version of the app.',
  errors: {
    bindingError: 'Binding error. Property not found for binding',
  },
};
