export const quarl = {
  errors: {
    bindingError: 'Binding error. Property not found for binding',
  },
};
