/** The tools, settings and resources that the app gives every 3D viewer. */
export function defaultViewerProperties() {
  // One slash at the end is dropped, as the paths below bring their own: "/viewer/" gives
  // "/viewer/resources/axis/Axis.json". Expo puts the value in at build time, for which the
  // variable's name must be written out in full here.
  const server = (process.env.EXPO_PUBLIC_VIEWER_RESOURCE_URL ?? '').replace(/\/$/, '');
  return {
    home: true,
    fit: true,
    clip: true,
    measure: true,
    setHome: true,
    resetHome: true,
    snapshot: true,
    undo: true,
    redo: true,
    refresh: true,
    isolate: true,
    defaultSettings: ['Fly To'],
    hideModelsMenu: true,
    measureFontPath: `${server}/resources/arial_narrow.slug`,
    measureIconPath: `${server}/resources/icons/MeasureDisc.png`,
    backgroundUrlPath: `${server}/resources/skybox/Quvo_skygrad_`,
    axisDataPath: `${server}/resources/axis/Axis.json`,
    axisFontPath: `${server}/resources/fonts/arial_narrow.slug`,
  };
}
