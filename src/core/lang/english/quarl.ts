export const quarl = {
  edit: 'Edit',
  refresh: 'Refresh',
  mainMenu: 'Main Menu',
  menuOptions: '{0} Options',
  editor: {
    title: '{0} Quarl Editor',
    test: 'Test Quarl',
    restore: 'Restore',
    save: 'Save And Apply',
    close: 'Close',
    view: 'View',
    stored: 'Stored',
    documentName: 'Document name',
    documentText: 'Document text',
    errors: {
      nameEmpty: 'Document Name Cannot Be Empty',
      loadFailed: 'Failed To Load Quarl Document',
      deleteFailed: 'Failed To Delete Document',
      saveFailed: 'Save Failed',
    },
  },
  errors: {
    bindingError: 'Binding error. Property not found for binding',
  },
};
