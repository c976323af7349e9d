/** The names under which data is kept on the device. Changing one loses what users have stored. */
export const storage = {
  USER_CREDS: 'zumoba.USER_CREDS',
  TENANT_ID: 'zumoba.TENANT_ID',
  SESSION_ID: 'zumoba.session_ID',
  WORKBENCH_ID: 'zumoba.WORKBENCH_ID',
  SELECTED_WORKBENCH_ID: 'zumoba.SELECTED_WORKBENCH_ID',
  OPEN_DIALOG_IDS: 'zumoba.OPEN_DIALOG_IDS',
  UI_STATE: 'zumoba.UI_STATE',
  SETTINGS: 'zumoba.settings',
  THEME: 'zumoba.THEME',
  FCM_TOKEN: 'zumoba.FCM_DEVICE_ID',
  APP: { META: 'zumoba.APP_META', VERSION: 'zumoba.APP_VERSION' },
  CACHE: 'zumoba.cache',
  CACHE_STORES: { SESSION: 'session', SETTINGS: 'settings', WORKBENCH: 'workbench', UI: 'ui', THEME: 'theme' },
  SESSION: 'zumoba.SESSION',
} as const;
