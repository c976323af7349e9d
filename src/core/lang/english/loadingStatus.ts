export const loadingStatus = {
  loading: 'Loading...',
  performingAction: 'Performing: {0}',
  pleaseWait: 'Please wait',
  pleaseWaitOpening: 'Please wait, opening',
  processingRequest: 'Processing request...',
  performingLogin: {
    loadingText: 'Login in progress...',
    detailText: 'Please wait...',
  },
};
