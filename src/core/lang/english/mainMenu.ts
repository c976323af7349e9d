export const mainMenu = {
  about: 'About',
  downloadManager: 'Download Manager',
  exitApp: ' Exit app',
  logoutConfirmation: {
    title: 'Exit app',
    msg: 'Are you sure you want to exit the app?',
    cancelBtn: 'Cancel',
    confirmBtn: 'Exit',
  },
};
