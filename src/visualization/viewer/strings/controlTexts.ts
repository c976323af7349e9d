import type { ZEMLocalize } from '@/device/view3d/values';

/** The text properties of the controls, in the localizer's language. */
export function controlTexts(localizer: ZEMLocalize) {
  const text = (key: string, fallback: string) => localizer.getLocaleString(key, fallback);
  return {
    allLayersText: text('ALL_LAYERS', 'All Layers'),
    clipText: text('CLIP', 'Clip'),
    connectionCloseText: text('CLOSE', 'Close'),
    connectionOpenText: text('OPEN', 'Open'),
    connectText: text('CONNECT', 'Connect'),
    diagnosticsModeTitleText: text('DIAGNOSTICS_MODE', 'Diagnostics Mode'),
    diagnosticsTitleText: text('DIAGNOSTICS', 'Diagnostics'),
    disconnectText: text('DISCONNECT', 'Disconnect'),
    fileDividerText: text('FILE', 'FILE'),
    fitText: text('FIT', 'Fit'),
    flyText: text('FLY', 'Fly'),
    helpText: text('HELP', 'Help'),
    homeText: text('HOME', 'Home'),
    informationTitleText: text('INFORMATION', 'Information'),
    isolateText: text('ISOLATE', 'Isolate'),
    layersText: text('LAYERS', 'Layers'),
    logTitleText: text('LOG', 'Log'),
    measureText: text('MEASURE', 'Measure'),
    modelsText: text('MODELS', 'Models'),
    orthographicText: text('ORTHOGRAPHIC', 'Orthographic'),
    perspectiveText: text('PERSPECTIVE', 'Perspective'),
    projectionModeTitleText: text('PROJECTION_MODE', 'Projection Mode'),
    propertiesText: text('PROPERTIES', 'Properties'),
    redoText: text('REDO', 'Redo'),
    refreshText: text('REFRESH', 'Refresh'),
    resetHomeText: text('RESET_HOME', 'Reset Home'),
    setHomeText: text('SET_HOME', 'Set Home'),
    settingsText: text('SETTINGS', 'Settings'),
    sheetsSearchPlaceholder: text('SEARCH', 'Search'),
    sheetsTitleText: text('SHEETS', 'Sheets'),
    signInText: text('SIGN_IN', 'Sign In'),
    signOutText: text('SIGN_OUT', 'Sign Out'),
    snapshotText: text('SNAPSHOT', 'Snapshot'),
    undoText: text('UNDO', 'Undo'),
    visualTitleText: text('VISUAL', 'Visual'),
  };
}
