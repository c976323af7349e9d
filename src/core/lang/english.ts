/**
 * Holds the English texts, one constant per area, and joins them at the end into the table
 * english. createStrings copies the areas of a table into one object and, on a change of language,
 * puts the areas of another table in their place. An area is replaced whole, so a text lacking in
 * it would be missing rather than shown in English. StringTable, derived from english, therefore
 * makes the compiler ask each table for the same keys. Area names share that object with
 * formatString, getLanguage and setLanguage, so none of these can name an area.
 */
const applicationInfo = {
  ClientReleaseVersion: 'Client Version',
  ClientSemanticVersion: 'Client Semantic Version',
  DialogServerVersion: 'Dialog Server Version',
  CloudServerVersion: 'Cloud Server Version',
  TenantId: 'Tenant Id',
  UserId: 'User Id',
};

/**
 * The order of colorNames rests on the # before each key. JavaScript keeps string keys in the
 * order written, but moves keys that look like whole numbers to the front: without the #, 616161
 * and 795548 would come before b71c1c. The keys are the color values themselves, so a translation
 * changes only the names.
 */
const controls = {
  choices: 'Choices',
  chooseFile: 'Choose a file',
  clear: 'Clear',
  emptyChoice: '(empty)',
  fileFailed: 'The file could not be attached',
  pickColor: 'Pick a color',
  /** The palette offers these, in this order. */
  colorNames: {
    '#b71c1c': 'Dark red',
    '#f44336': 'Red',
    '#ff9800': 'Orange',
    '#ffc107': 'Amber',
    '#ffeb3b': 'Yellow',
    '#8bc34a': 'Light green',
    '#4caf50': 'Green',
    '#1b5e20': 'Dark green',
    '#009688': 'Teal',
    '#00bcd4': 'Cyan',
    '#90caf9': 'Light blue',
    '#2196f3': 'Blue',
    '#0d47a1': 'Dark blue',
    '#9c27b0': 'Purple',
    '#f06292': 'Pink',
    '#795548': 'Brown',
    '#000000': 'Black',
    '#616161': 'Dark gray',
    '#bdbdbd': 'Light gray',
    '#ffffff': 'White',
  },
};

/**
 * The errors keep two outcomes apart: notSavedTitle says that the changes are lost, while the
 * texts whose keys begin with unsure say that they may have been stored. Swapping one for the
 * other could lead a user to enter something twice, or not at all. In unsureActionMsg and
 * unsureLaunchMsg the value comes first and has to be a full sentence: "No answer." gives "No
 * answer. It may have been done all the same, so please refresh and look first." In
 * unfinishedNumberMsg the value is the subject of the sentence instead, such as the label of a
 * field.
 */
const dialog = {
  keepEditing: 'Keep editing',
  openAddressTitle: 'Open this page?',
  errors: {
    errorChangingToReadTitle: 'Error changing to read mode',
    errorChangingToWriteTitle: 'Error changing to write mode',
    errorLaunchingTitle: 'Error launching: {0}',
    errorOpenDialogTitle: 'Open Failed',
    errorChangingViewTitle: 'Error changing view',
    errorNoProgramForUrlTitle: 'Cannot open URL',
    errorPerformingActionTitle: 'Error performing action: {0}',
    errorReadingRecordTitle: 'Error reading record',
    errorProcessingPropertyChange: 'Error processing property change',
    errorRefreshingQueryTitle:
      'A failure occured trying to refresh data on this page. This is likely a networking issue. Please check your network connection.',
    errorRequestingMoreRecordsTitle: 'Error requesting more records',
    nextFormFailedMsg:
      'The server has taken your last step, but the page that follows could not be opened. Please look before you enter or do anything again: {0}',
    notSavedTitle: 'Your changes were not saved',
    sessionExpiredMsg: 'Your session has expired. Please log in and enter them again.',
    unsureTitle: 'Your changes may not have been saved',
    unsureExpiredMsg:
      'Your session has expired. Your last save or action got no answer, but may have been stored. Please log in and look before you enter it again.',
    endedAppMsg:
      'The app or your session ended before this was saved. Please look what was saved, and enter the rest again.',
    unsureConfirmation:
      'Your last save or action got no answer, but may have been stored. Please refresh and look before you enter it again. Continue anyway?',
    noProgramForUrlMsg: 'No program is installed to open url: {0}',
    lateEditsTitle: 'Not everything was saved',
    lateEditsMsg: 'The record was saved, but without what you entered while it was being saved: {0}',
    otherRecordMsg: 'This is another record than before. Please look at it before you go on.',
    openFateMsg:
      'Your last save or action got no answer, but may have been stored. Please look before you enter it again. The server says: {0}',
    unsureActionMsg: '{0} It may have been done all the same, so please refresh and look first.',
    unsureLaunchMsg: '{0} If this books something by itself, it may be booked all the same, so please look first.',
    unseenOutcomeMsg: 'What you see has changed since your last try. Please look at it before you try again.',
    stillSavingMsg:
      'What you entered there last is still being saved, so please do not enter it again. If you want to enter something else, try again.',
    lostEditsMsg: 'The record or field is no longer open. This was not saved: {0}',
    unsureLossMsg: 'This may not have been saved, so please look before you enter it again: {0}',
    lostFoundMsg:
      'The record is no longer open. This came from another page and may not have been saved, so please look: {0}',
    olderSaveMsg:
      'An earlier save of this record is still under way. What you entered here is not saved yet, so please try again in a moment.',
    olderTextMsg: 'What you entered on this page is not saved yet, and would replace what was entered elsewhere: {0}',
    replacedTextTitle: 'Changed elsewhere meanwhile',
    replacedTextMsg: 'What you entered has replaced what was entered elsewhere: {0}',
    deletedRowMsg:
      'A row of the list no longer exists. This was not saved, unless by an earlier save that got no answer: {0}',
    unfinishedNumberMsg: '{0} holds no number yet. Please complete it or empty the field.',
    clientActionNotFound: 'Client action not found: {0}',
    failedToOpenSearchDialog: 'Failed to open search dialog for query dialog: {0}',
    failedToFetchCalculateStatistics: 'Failed to fetch calculate statistics for query list',
  },
};

/**
 * Texts for the app as a whole, apart from those in dialog.errors. onTransitionRegistryMessage has
 * no {0}: onTransitionRegistry puts a space and the name of the current subscriber after it, so
 * the text has to end in a way that a name can follow. With the subscriber list, the last line
 * reads "Current class subscriber is: list".
 */
const errors = {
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

/**
 * Words and questions that are not tied to one page, so a change here can show in several places.
 * The keys continue and delete are reserved words: generic.delete works, but destructuring has to
 * give them another name. saveConfirmation lets the user go on without saving, whereas
 * unsavedPrompt demands a save first, so they need different buttons.
 */
const generic = {
  backDisabled: 'Back is disabled for this function',
  cancel: 'Cancel',
  close: 'Close',
  continue: 'Continue',
  copy: 'Copy',
  error: 'Error',
  no: 'No',
  save: 'Save',
  tryAgain: 'Try again',
  unknown: 'unknown',
  yes: 'Yes',
  ok: 'Ok',
  search: 'Search',
  nothingFound: 'Nothing was found.',
  delete: 'Delete',
  deleteTitle: 'Delete Process',
  deleteConfirmation: 'Are you sure you want to delete this value?',
  saveConfirmation: 'You have unsaved changes. Continue anyway?',
  unsavedPrompt: 'You must save your edit activity before continuing with this action',
  cancelTitle: 'Cancel Process',
  cancelConfirmation: 'Are you sure you would like to cancel this process?',
};

/**
 * deletePrompt speaks of the downloaded items together, removePrompt of a single entry that exists
 * only on this device. In removePrompt, withContent repeats both the warning and the question of
 * message and adds the photos or files, so it can stand in place of message. otherPartsStay asks
 * nothing and needs one of those two beside it.
 */
const goOffline = {
  progress: {
    title: 'Go Offline',
    upperText: 'Downloading files for offline.',
    lowerText:
      'This may take some time.  A strong wifi connection is recommended.  Be aware this is a data intensive process.',
  },
  prompt: {
    title: 'Go Offline',
    message: 'Are you sure you would like to go offline?',
    confirm: 'Go Offline',
  },
  deletePrompt: {
    title: 'Clear Downloads',
    message: 'Are you sure you want to delete the downloaded items?',
    confirm: 'Delete All',
  },
  removePrompt: {
    title: 'Delete Entry',
    message: 'Until it has been sent, this entry is only on this device. Are you sure you want to delete it?',
    withContent:
      'Until it has been sent, this entry with its photos or files is only on this device. A later correction does not hold them. Are you sure you want to delete it?',
    otherPartsStay:
      'The rest of this form stays, and is sent without this entry. To correct a mistake, open the entry instead of deleting it: entered in a new form, it becomes a second record.',
    confirm: 'Delete',
  },
  downloadPrompt: {
    title: 'Download All?',
    message: 'Are you sure you want to download the selected items?',
    confirm: 'Download All',
  },
};

/**
 * The prompt has two ways to get online, Sync and Discard, and discardMessage is the further
 * question for the second, with keepEntries as the way back. Its value stands in the middle of the
 * text: 3 gives "Entries that are only on this device: 3. Are you sure you want to delete them?"
 * In replacedPrompt a line break comes before {0}, so the values begin on a line of their own.
 * message tells of newer values that were overwritten, otherValues of entries stored differently
 * from what their forms showed.
 */
const goOnline = {
  progress: {
    title: 'Go Online',
    upperText: 'Synchronizing changes from offline.',
    lowerText:
      'This may take some time.  A strong wifi connection is recommended.  Be aware this is a data intensive process.',
  },
  prompt: {
    title: 'Go Online',
    message: 'How would you would like to enter online mode?',
    confirm: 'Sync',
    discardChanges: 'Discard',
    discardMessage: 'Entries that are only on this device: {0}. Are you sure you want to delete them?',
    keepEntries: 'Keep the entries',
  },
  replacedPrompt: {
    title: 'Changed since your download',
    message: 'What you entered offline has replaced these newer values:\n{0}',
    otherValues:
      'These entries were stored with other values than their forms showed. Please look at them online:\n{0}',
  },
  refreshSessionPrompt: {
    title: 'Session Expired',
    message: 'Your session has expired, please login again and try to synchronize changes.',
  },
};

/**
 * Covers the search for the position and the request for permission. locationPermissionDenied
 * reports a refusal, not a failure to find the position.
 */
const gps = {
  locating: 'Locating',
  locationPromptHeading: 'Device current location permission',
  locationDisplayText: 'Allow app to get your current location',
  locationService: 'Location Service',
  locationPermissionDenied: 'Location permission denied.',
};

/**
 * saveFailed tells the user to try again or cancel, so it fits only where both are still possible.
 * unreadable offers no way on, as the picture itself cannot be shown. emptySignature pairs a title
 * with a message for an attempt to save before anything is drawn. The labels under tools are short
 * names, while textOptionsTitle and lineOptionsTitle head the options themselves.
 */
const imageAnnotations = {
  page: 'Picture',
  draw: 'Draw',
  pan: 'Pan',
  moveText: 'Move text',
  textOptionsTitle: 'Text Options',
  lineOptionsTitle: 'Line Options',
  saveFailed: 'The picture could not be saved. Try again, or cancel.',
  unreadable: 'This picture cannot be shown.',
  emptySignature: { title: 'Signature Save', message: 'You must draw a signature before you may save.' },
  tools: {
    pen: 'Pen',
    arrange: 'Arrange texts',
    addText: 'Add text',
    undo: 'Undo',
    redo: 'Redo',
    clear: 'Clear',
    options: 'Options',
  },
};

/**
 * The three errors share one shape of title, message and buttonText, so the same code can show
 * each of them. Keep the shape when adding another. getImageError reports that fetching an image
 * failed, while the other two say that there is no image yet to delete or annotate.
 */
const imagePicker = {
  deleteButtonText: 'Delete',
  annotateButtonText: 'Annotate Image',
  getImageError: {
    title: 'Error getting Image',
    message: 'App failed to get image, please try again.',
    buttonText: 'OK',
  },
  deleteImageError: {
    title: 'Image Annotation',
    message: 'There is no image to delete.',
    buttonText: 'OK',
  },
  annotateImageError: {
    title: 'Image Annotation',
    message: 'Please upload or take an image to annotate.',
    buttonText: 'OK',
  },
};

/**
 * The two briefcase texts name what a press will do, not the present state: a record that is
 * already in the briefcase needs removeFromBriefcase. noRecords is for a finished load without
 * results, loading for one still under way.
 */
const list = {
  loading: 'Loading list...',
  noRecords: 'No records found...',
  quickSearchPlaceHolder: 'Quick Search...',
  allColumns: 'All columns',
  addToBriefcase: 'Add to briefcase',
  removeFromBriefcase: 'Remove from briefcase',
};

/**
 * performingLogin is an object with two texts, unlike its neighbors, so it cannot be passed where
 * a single text is expected. performingAction takes the name of the action: Save gives
 * "Performing: Save".
 */
const loadingStatus = {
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

/**
 * offlinePasswordHint quotes the text of cta and names the Download Manager as
 * mainMenu.downloadManager does. Change these together, in each language, or the hint will point
 * to words that are not on the screen. unsurePasswordMsg begins with its value, which has to be a
 * full sentence of its own. It asks for the new password first because the change may have gone
 * through although an error was reported.
 */
const login = {
  userNameLbl: 'User Id',
  passwordLbl: 'Password',
  cta: 'Log in',
  savePasswordLbl: 'Save password',
  showPasswordLbl: 'Show password',
  loginBtnText: 'Login',
  oAuthBtnText: 'Login with Dunmore',
  resumeOfflineBtnText: 'Resume Offline Session',
  enteredServerHint: 'You log in at {0}.',
  offlinePasswordHint:
    '"Log in" takes your offline password: the one set in the Download Manager, or else that of your first login on this device.',
  workSentHint: 'Everything that you entered offline has been sent.',
  passwordExpiryPromptTitle: 'Your password will expire soon',
  passwordExpiredHelperText: 'Choose a new one to log in.',
  currentPasswordLbl: 'Current password',
  newPasswordLbl: 'New password',
  confirmPasswordLbl: 'Repeat new password',
  changePasswordBtnText: 'Change password',
  laterBtnText: 'Later',
  errors: {
    requiredField: 'This field is required',
    unsurePasswordMsg: '{0} Your password may have been changed all the same, so please try the new one first.',
  },
};

/**
 * Despite its key, logoutConfirmation asks about leaving the app, and its confirming button says
 * Exit. The text of downloadManager is also named in login.offlinePasswordHint.
 */
const mainMenu = {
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

/**
 * disabled and notSupported call for different answers: the user can switch NFC on, which
 * enableMessage and goToNfcSetting help with, but cannot add it to a device that lacks it.
 * invalidMessage means that a tag was read but its content is of no use, whereas timeout means
 * that the session ran out.
 */
const nfc = {
  disabled: 'NFC disabled',
  enableMessage: 'Enable NFC to continue.',
  error: 'NFC Error.',
  goToNfcSetting: 'Go to NFC setting',
  instruction: 'Hold your device near the tag to get information.',
  invalidMessage: 'Invalid/unsupported message in the NFC tag.',
  notSupported: 'NFC not supported in this device.',
  ready: 'Ready to Scan',
  scanAgain: 'Scan again',
  sucess: 'Success',
  tag: 'NFC tag',
  timeout: 'NFC Session Timeout.',
};

/**
 * In menuOptions and editor.title the value comes first: Orders gives "Orders Options" and "Orders
 * Quarl Editor". selectFirst and selectPlaceFirst make the same demand, one for a record and one
 * for a place. editor.errors concerns loading, naming, saving and deleting documents, while errors
 * beside it concerns a binding that names no known property.
 */
const quarl = {
  edit: 'Edit',
  refresh: 'Refresh',
  mainMenu: 'Main Menu',
  menuOptions: '{0} Options',
  selectFirst: 'Choose a record first',
  selectPlaceFirst: 'Choose a place first',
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

/** The texts of the product's own pages. Columns and labels stand under their properties, in the order shown. */
const ruk = {
  loading: 'loading...',
  briefcase: {
    onlineStatus: 'Online Status: ',
    goOffline: 'Go Offline',
    goOnline: 'Go Online',
    settings: 'Settings',
    clearDownloads: 'Clear Downloads',
    downloadAll: 'Download All',
    downloadedAt: 'Downloaded : {0}',
    oldDownload: 'You will see everything as it was on {0}. "Download All" brings what has changed since.',
    downloadedItems: 'Downloaded Items',
    offlineTransactions: 'Offline Transactions',
    downloaded: 'Downloaded',
    notDownloaded: 'Not downloaded',
    id: 'Id:',
    newEntry: 'New entry',
    contentAdded: 'added',
    contentChanged: 'changed',
    nothingWaits: 'Nothing waits to be sent.',
    queuedEdits: 'Entries that wait to be sent: {0}',
    notSentYet: 'Not sent yet: go offline, then online again with Sync. This replaces what was changed online since.',
    unsentWillBeDeleted: 'Changes that have not been sent will be deleted too.',
  },
  password: {
    instruction: 'Please enter a password to use when logging on in offline mode.',
    userName: 'User name:',
    password: 'Offline Password',
    retypePassword: 'Re-type Offline Password',
    blank: 'Password may not be blank',
    different: 'Password must be the same',
  },
  workPackageColumns: {
    Name: 'Work Package',
    Disciplines: 'Discipline',
    Creation_Date: 'Created',
    Last_Update_Date: 'Updated',
  },
  workPackageLabels: { Description: 'Description:', Creation_Date: 'Created:', Last_Update_Date: 'Updated:' },
  tagLabels: {
    Name: 'Name:',
    Description: 'Description:',
    Area: 'Area:',
    Classification: 'Classification:',
    Criticality_Process: 'Criticality Process:',
    Diameter: 'Diameter:',
    Height: 'Height:',
    Length: 'Length:',
    Weight_Empty: 'Weight Empty:',
    Manufacturer: 'Manufacturer:',
    Model_Number: 'Model Number:',
    Serial_number: 'Serial Number:',
    Osi_PI: 'OSISOFT PI:',
  },
  tabs: { search: 'Search', scan: 'Scan', documents: 'Documents', tags: 'Tags', favorites: 'Favorites' },
  observation: {
    create: 'New observation',
    showLatest: 'Latest observation',
    title: 'Title',
    details: 'Details',
    uploadImage: 'Upload Image',
    attachment: 'Image File Attachment',
  },
  notAvailable: {
    file: 'A viewable file is not available.',
    observation: 'A field observation does not exist for this object.',
    image: 'The field observation does not have an image.',
  },
};

/**
 * These are texts to read, unlike constants.searchSort, which holds values for the program such as
 * asc and desc. ascending and descending are whole phrases around the column name, so that a
 * translation can place the name where its grammar wants it: Name gives "Name, ascending".
 * sortNotSelected stands in parentheses, which sets it apart from the name of a column.
 */
const searchSort = {
  title: 'Search/Sort',
  instructions: 'Enter a term to be searched for and/or sorted on throughout the list data.',
  filterTitle: 'Filter criteria (optional)',
  sortTitle: 'Sort criteria (optional)',
  sortNotSelected: '(not selected)',
  clearButtonText: 'Clear',
  submitButtonText: 'Search/Sort',
  calculateSattisticsTitle: 'Calculate Column Statistics',
  ascending: '{0}, ascending',
  descending: '{0}, descending',
  removeTerm: 'Do not sort by {0}',
};

/**
 * Labels for the settings page. The keys under which the settings are stored are in
 * constants.settings, so rewording a label here leaves stored values alone.
 */
const settings = {
  title: 'Settings',
  tenantIdLabel: 'Tenant ID',
  useOauthLabel: 'Use OAuth For Login',
  serverURLLabel: 'ServerUrl',
  useDebugServerLabel: 'Use Debug Server',
};

/**
 * signInQuestion names the server, so that users can judge for themselves whether to enter their
 * credentials there; a translation has to keep {0}. The keys of notShown are the reasons why a
 * model stays hidden, and a new reason needs a text here under the same key. refused means that
 * the server did not hand the model out, unreachable that it could not be fetched, which is why
 * only the latter suggests checking the connection. noWebGL and viewerNotLoaded stand outside
 * notShown because they concern the browser and the viewer, not the model.
 */
const viz = {
  fetchingProperties: 'Loading Properties...',
  signIn: 'Sign In',
  signInTitle: '3D Model',
  signInMessage: 'Sign in to see this model.',
  signInQuestion: 'This model is on the server {0}. Sign in there? Do so only if you know that server.',
  /** By what is wrong with the model. */
  notShown: {
    broken: 'This model cannot be shown. Its file is damaged.',
    compressed: 'This model cannot be shown. Its file is in a compressed form that the app does not read.',
    empty: 'There is nothing to see in this model.',
    refused: 'This model cannot be shown. Its server has not handed it out.',
    unreachable: 'This model could not be fetched. Check your connection and open it again.',
  },
  noWebGL: 'This browser cannot show 3D models. It has no WebGL 2, or that is switched off.',
  viewerNotLoaded: 'The 3D viewer could not be loaded. Check your connection and open it again.',
};

/** Every text of the app, by area. `{0}` marks the place of a value, see `formatString`. */
export const english = {
  applicationInfo,
  controls,
  dialog,
  errors,
  generic,
  goOffline,
  goOnline,
  gps,
  imageAnnotations,
  imagePicker,
  list,
  loadingStatus,
  login,
  mainMenu,
  nfc,
  quarl,
  ruk,
  searchSort,
  settings,
  viz,
};

/**
 * Since english is not declared as const, its texts have the type string: generic.cancel may hold
 * any word in another table, but the key must be there. A key added above therefore has to be
 * added to the other tables before they compile, and this includes the color values in
 * controls.colorNames.
 */
export type StringTable = typeof english;
