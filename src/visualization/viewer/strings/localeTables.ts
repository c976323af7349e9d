import { type LocaleTable, ZEMLocalize } from '@/device/view3d/values';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';

const { Language } = LUM_ENUM;

type Texts = Record<string, string>;

/** The viewer's texts in one language. `ZEM` holds the labels that the 3D view draws itself. */
type LUMLocaleTable = LocaleTable & { ZEM: Texts };

/** The localizers of a language, for the viewer and for its 3D view; none when the language has no table. */
export function localizersOf(strLocale: string) {
  const localeJSON = localeTables.get(strLocale);
  return (
    localeJSON && {
      localizer: new ZEMLocalize({ localeJSON, strLocale }),
      nativeLocalizer: new ZEMLocalize({ localeJSON: localeJSON.ZEM, strLocale }),
    }
  );
}

const english = {
  AMBIENT_OCCLUSION: 'Ambient Occlusion',
  ANTI_ALIASING: 'Anti-Aliasing',
  CONNECT: 'Connect',
  CLIP: 'Clip',
  CLOSE: 'Close',
  DELETE_PLANE: 'Delete Plane',
  DIAGNOSTICS: 'Diagnostics',
  DIAGNOSTICS_MODE: 'Diagnostics Mode',
  DISCONNECT: 'Disconnect',
  DISPLAY_AXIS: 'Display Axis',
  FILE: 'FILE',
  FILTER: 'Filter',
  FIT: 'Fit',
  FLY: 'Fly',
  FLY_TO: 'Fly-To',
  GRADIENT_BACKGROUND: 'Gradient Background',
  HELP: 'Help',
  HIDE: 'Hide',
  HOME: 'Home',
  INFORMATION: 'Information',
  INVERT: 'Invert',
  ISOLATE: 'Isolate',
  LOG: 'Log',
  MEASURE: 'Measure',
  MODELS: 'Models',
  OPEN: 'Open',
  OPTIMIZE_NAVIGATION: 'Optimize Navigation',
  OUTLINE: 'Outline',
  ORTHOGRAPHIC: 'Orthographic',
  PERSPECTIVE: 'Perspective',
  PLACE_POINT: 'Place Point',
  PROJECTION_MODE: 'Projection Mode',
  PROPERTIES: 'Properties',
  REDO: 'Redo',
  REFRESH: 'Refresh',
  RESET: 'Reset',
  RESET_HOME: 'Reset Home',
  SEARCH: 'Search',
  SET_HOME: 'Set Home',
  SETTINGS: 'Settings',
  SIGN_IN: 'Sign In',
  SIGN_OUT: 'Sign Out',
  SNAPSHOT: 'Snapshot',
  SOURCE: 'Source',
  SOURCES: 'Sources',
  TRANSPARENCY: 'Transparency',
  TRASH: 'Trash',
  UNDO: 'Undo',
  VISUAL: 'Visual',
  X_RAY: 'X-Ray',
  ZOOM_AREA: 'Zoom Area',
};

const onlyInTestTables = {
  ALL_LAYERS: 'All Layers',
  BACKGROUND: 'Background',
  BACKGROUND_COLOR_TEXT: 'Choose a background color',
  BACKGROUND_TYPE: 'Background Type',
  COLOR: 'Color',
  DOCUMENT: 'Document',
  GRADIENT: 'Gradient',
  LAYERS: 'Layers',
  LIST_VIEW: 'List View',
  NAVIGATOR: 'Navigator',
  SHEETS: 'Sheets',
  THUMBNAIL_VIEW: 'Thumbnail View',
};

const aspects = {
  SIMPLE_PHYSICAL: 'Simple Physical',
  DETAILED_PHYSICAL: 'Detailed Physical',
  INSULATION: 'Insulation',
};

const ZEM = {
  AXIS_X: 'X',
  AXIS_Y: 'Y',
  AXIS_Z: 'Z',
  AXIS_N: 'N',
  AXIS_E: 'E',
  AXIS_El: 'El',
  DISTANCE: 'D',
  TOTAL_DISTANCE: 'T',
  DISTANCE_UNITS: 'm',
};

const localeTables = new Map<string, LUMLocaleTable>([
  [Language.EN_US, { ...english, ZEM }],
  [Language.DE_DE_TEST, testTable('Deutsche')],
  [Language.JA_JP_TEST, testTable('日本語')],
  [Language.RU_RU_TEST, testTable('русский', 'Maintenance русский')],
  [Language.ZN_CH_TEST, testTable('中文')],
  [Language.PT_PT_TEST, testTable('Português')],
]);

/** The tag shows which texts of the screen come from a table. */
function testTable(tag: string, MAINTIENANCE = 'Maintenance'): LUMLocaleTable {
  const tagged = (texts: Texts) =>
    Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, `${text} ${tag}`]));
  return { ...tagged(english), ...tagged(onlyInTestTables), ZEM, ASPECTS: { ...tagged(aspects), MAINTIENANCE } };
}
