export const quarl = {
  edit: 'Edit',
  refresh: 'Refresh',
  mainMenu: 'Main Menu',
  menuOptions: '{0} Options',
  errors: {
    bindingError: 'Binding error. Property not found for binding',
  },
};
