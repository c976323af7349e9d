export const errors = {
  errorsTitle: 'Errors',
  noMessageText: 'No message text provided',
  noMessageTitle: 'No message title provided',
  noStacktrace: 'Stacktrace not available.',
  passwordHasExpired: 'Password has expired',
  passwordMisMatch: 'The new passwords do not match',
  noWorkbenchMessage: 'There is no workbench for this user. Please contact your Administrator.',
  invalidServerMessage: 'The server address must be a web address that begins with https://',
  passwordNotSetMessage: 'Please create an offline password in settings to be able to switch to offline mode.',
  invalidTenantMessage:
    'An Error has occurred.  Please ensure that you are using the correct Tenant ID and/or contact your Administrator for help',
  scatterBubbleError:
    'A bubble or scatter plot must have the x-axis value defined in the graph definition. This graph will be displayed only after this issue is resolved.',
  onTransitionRegistryMessage:
    'Only one subscription at a time is allowed for transition registry.\r\nThe registry is based on action routes and you can only have one action route registered at a time.\r\nCurrent class subscriber is:',
};
