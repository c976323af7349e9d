/** The names under which data is kept on the device. Changing one loses what users have stored. */
const storage = {
  USER_CREDS: 'zumoba.USER_CREDS',
  TENANT_ID: 'zumoba.TENANT_ID',
  SELECTED_WORKBENCH_ID: 'zumoba.SELECTED_WORKBENCH_ID',
  OPEN_DIALOG_IDS: 'zumoba.OPEN_DIALOG_IDS',
  SETTINGS: 'zumoba.settings',
  THEME: 'zumoba.THEME',
  CACHE: 'zumoba.cache',
  CACHE_STORES: { SESSION: 'session', SETTINGS: 'settings', WORKBENCH: 'workbench', UI: 'ui', THEME: 'theme' },
  SESSION: 'zumoba.SESSION',

  // For documents and products that build on this; nothing here reads these.
  SESSION_ID: 'zumoba.session_ID',
  WORKBENCH_ID: 'zumoba.WORKBENCH_ID',
  UI_STATE: 'zumoba.UI_STATE',
  FCM_TOKEN: 'zumoba.FCM_DEVICE_ID',
  APP: { META: 'zumoba.APP_META', VERSION: 'zumoba.APP_VERSION' },
} as const;

/** Device classes, platforms and orientations, as the server knows them. */
export const devices = {
  PHONE: 'small',
  TABLET_MEDIUM: 'medium',
  TABLET_LARGE: 'large',
  TABLET_EXTRA_LARGE: 'large',
  PLATFORM_IOS_REACT: 'ios-react',
  PLATFORM_ANDROID_REACT: 'android-react',
  PLATFORM_BROWSER_REACT: 'browser-react',
  ORIENTATION_LANDSCAPE: 'LANDSCAPE',
  ORIENTATION_PORTRAIT: 'PORTRAIT',
} as const;

export const imagePickerMenuIds = {
  annotate: 'annotate',
  delete: 'delete',
  import: 'import',
  display: 'display',
  takePhoto: 'takePhoto',
  signature: 'signature',
} as const;

/** The routes of a workbench and a dialog are named by their wire type tags. */
const routes = {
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

/** How a redirection wants its dialog shown. */
const displayHints = {
  HINT_DIALOG: 'DIALOG',
  HINT_NO_VIEW: 'NO_VIEW',
  HINT_IN_COMPONENT: 'IN_COMPONENT',
} as const;

/** The fields of the active user's credentials. */
const session = {
  USER_ID: 'userId',
  PASSWORD: 'password',
  TENANT_ID: 'tenantId',
  SHOW_PASSWORD: 'showPassword',
  SAVE_PASSWORD: 'savePassword',
  PASSWORD_EXPIRATION: 'passwordExpiration',
  CURRENT_PASSWORD: 'currentPassword',
  NEW_PASSWORD: 'newPassword',
  CONFIRM_PASSWORD: 'confirmPassword',
  PASSWORD_EXPIRATION_CODE: 'CHANGE_PASSWORD',

  // For documents and products that build on this; nothing here reads these.
  ACCESS_TOKEN: 'accessToken',
  IS_DIRTY: 'isDirty',
  FCM_DEVICE_ID: 'DeviceID',
  DOUBLE_CLICK_FOR_DEFAULT_ACTION: 'doubleClickForDefaultAction',
} as const;

/** The keys of the settings store. */
const settings = {
  TENANT_ID: 'tenantId',
  USE_OAUTH: 'useOAuth',
  SERVER_URL: 'serverURL',
  USER_ID: 'userId',
  PASSWORD: 'password',
  SHOW_PASSWORD: 'showPassword',
  SAVE_PASSWORD: 'savePassword',
  PASSWORD_EXPIRATION: 'passwordExpiration',

  // For documents and products that build on this; nothing here reads these.
  USE_DEVELOPMENT_SERVER: 'useDevelopmentServer',
  TENANT_CAPABILITIES: 'tenantCapabilities',
  NO_SAVE_REQUIRED_ACTIONS: 'noSaveRequiredActions',
} as const;

/** Ids of UI objects and keys of their values in the UI store. A dialog's UI object id is its dialog id. */
export const ui = {
  APPLICATION_UI_ID: 'APPLICATION_UI_ID',
  WORKBENCH_UI_OBJECT_ID: 'WORKBENCH_UI_ID',
  WORKBENCH_PAGE_INITIAL_ACTION_TAKEN: 'WORKBENCH_PAGE_INITIAL_ACTION',
  GLOBAL_SDK_BUSY: 'GLOBAL_SDK_BUSY',
  LOGIN_IN_PROGRESS: 'LOGIN_IN_PROGRESS',
  DIALOG_PAGE_TITLE: 'DIALOG_PAGE_TITLE',
  DIALOG_PAGE_HELD: 'DIALOG_PAGE_HELD',
  DIALOG_VIEW_VISIBLE: 'DIALOG_VIEW_VISIBLE',
  DIALOG_WIDTH: 'DIALOG_WIDTH',
  DIALOG_HEIGHT: 'DIALOG_HEIGHT',
  FIREBASE_TOKEN_ID: 'FIREBASE_TOKEN_ID',
  FORM_CONTROLS_PROPS: 'FORM_CONTROLS_PROPS',
  MODAL_OPEN_PROPS: 'MODAL_OPEN_PROPS',
  NOTIFICATION_ACTION: 'NOTIFICATION_ACTION',
  SELECTED_RANGE: 'SELECTED_RANGE',
  SELECTED_RECORDS: 'SELECTED_RECORDS',
  SELECTION_MODE: 'SELECTION_MODE',
  DEVICE_PROPERTIES: 'DEVICE_PROPERTIES',
  LIST_OVERRIDE_DEFAULT_ACTION_ID: 'LIST_OVERRIDE_DEFAULT_ACTION_ID',
  MARKER_COORDINATES: 'MARKER_COORDINATES',
  BREAD_CRUMBS: 'BREADCRUMBS',
  OPEN_IMAGE: 'OPEN_IMAGE',
  MODAL_DIALOG_ID: 'MODAL_DIALOG_ID',
  MODAL_DIALOG_STORE_INFO: 'MODAL_DIALOG_STORE_INFO',
  LOGOUT_MODAL_ID: 'LOGOUT_MODAL_ID',
  LOGOUT_MODAL_IS_OPEN: 'LOGOUT_MODAL_IS_OPEN',
  FIRST_FOCUSABLE_PROPERTY: 'FIRST_FOCUSABLE_PROPERTY',
  CALENDAR_SELECTED_DATE: 'CALENDAR_SELECTED_DATE',
  CALENDAR_SELECTED_VIEW: 'CALENDAR_SELECTED_VIEW',
  CALENDAR_UPDATE_MODAL: 'CALENDAR_UPDATE_MODAL',
  SCROLL_POSITION: 'SCROLL_POSITION',
  SCROLL_CONTAINER: 'SCROLL_CONTAINER',
  LIST_ROWS_LOADING: 'LIST_ROWS_LOADING',
  QUARL_EDITOR_PROPS: 'QUARL_EDITOR_PROPS',
  QUARL_EDITOR_VISIBLE_DIALOG_ID: 'QUARL_EDITOR_VISIBLE_DIALOG_ID',
  IS_RECORD_SELECTED: 'IS_RECORD_SELECTED',
  LIST_SAVED_SELECTIONS: 'LIST_SAVED_SELECTIONS',
  NFC_ANDROID_PROMPT: 'NFC_ANDROID_PROMPT',
  ACTIVE_TAB_INDEX: 'ACTIVE_TAB_INDEX',
} as const;

const error = {
  errorTypes: { soft: 'SOFT', hard: 'HARD' },
  MODAL_STATE: 'MODAL_STATE',
} as const;

const map = {
  DEFAULT_ROUTE_COLORS: ['#00f', '#0f0', '#f00'],
  DEFAULT_NUMBER_OF_ROUTES: 3,
  DEFAULT_LATITUDE_DELTA: 0.09220021650587285,
  DEFAULT_LONGITUDE_DELTA: 0.08525703102350235,

  // For documents and products that build on this; nothing here reads these.
  DEFAULT_ROUTE_COLOR: '#00f',
  MAX_REGION_VIEW: { latitude: 0, longitude: 0, latitudeDelta: 90, longitudeDelta: 180 },
} as const;

const clientType = {
  DESKTOP: 'DESKTOP',
  MOBILE: 'MOBILE',
} as const;

/** These travel with a redirection to the page's transition handler. */
const transitionModifiers = {
  OPEN_IN_TAB: 'OPEN_IN_TAB',
  OPEN_IN_MODAL: 'OPEN_IN_MODAL',
} as const;

const searchSort = {
  /** Stands for the dot of a property name in a column name. */
  DOT_REPLACEMENT: '__$__',

  // For documents and products that build on this; nothing here reads these.
  FILTER_TYPES: { BOOLEAN: 'BOOLEAN', DATE: 'DATE', DECIMAL: 'number', INTEGER: 'number', STRING: 'text' },
  SORT_DIRECTIONS: { ASC: 'asc', DESC: 'desc', NONE: null },
} as const;

/** Names used by the 3D viewer's views. */
const viz = {
  /** In the alias of a details or list dialog whose record describes a model. */
  legacyAliasMarker: 'ViewerMiroTasken',
  propertyExceptions: { cameraLocks: 'cameraLocks' },
  uiStorage: {
    IsViewerLoaded: 'IsViewerLoaded',
    ViewSizeHW: 'ViewSizeHW',
    IsLibraryLoaded: 'IsLibraryLoaded',
    SelectedGraphicIds: 'SelectedGraphicIds',
    GraphicPropertyObject: 'PropertyObject',
  },
  redirectionPropSetter: { GraphicIdProp: 'GRAPHIC_ID_PROP' },
} as const;

/** The properties that take what the device has read: a code, a tag or its position. */
const captured = { BARCODE: 'BARCODESCAN_PROP', NFC_TAG: 'NFCSCAN_PROP', POSITION: 'GEOFIX_PROP' } as const;

/** The names that several parts of the app must spell alike. */
export const constants = {
  storage,
  devices,
  imagePickerMenuIds,
  routes,
  displayHints,
  session,
  settings,
  ui,
  error,
  map,
  clientType,
  transitionModifiers,
  searchSort,
  viz,
  captured,
} as const;

/** The labels with which subsystems mark their log lines. */
export const LogLabels = { QUARL: 'quarl:engine', ROUTENAV: 'route:nav' } as const;
