export const login = {
  userNameLbl: 'User Id',
  passwordLbl: 'Password',
  cta: 'Log in',
  savePasswordLbl: 'Save password',
  showPasswordLbl: 'Show password',
  errors: {
    requiredField: 'This field is required',
  },
};
