/** The routes of a workbench and a dialog are named by their wire type tags. */
export const routes = {
  LOGIN: 'LOGIN',
  WORKBENCH: 'mokt.api.dialog.Workbench',
  DIALOG: 'mokt.api.dialog.Dialog',
  ABOUT: 'ABOUT',
  SETTINGS: 'settings',
  PREFS: 'PREFS',
  GO_OFFLINE: 'GO_OFFLINE',
  GO_ONLINE: 'GO_ONLINE',
  BRIEFCASE_MANAGER: 'BriefcaseManager',
} as const;
