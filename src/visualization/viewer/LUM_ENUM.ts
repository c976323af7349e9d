/*
 * Gathers the viewer's fixed values in one object, through which other code reads them. The
 * numeric enumerations are declared apart and reach other files only as its fields, while the
 * camera projections and model types are those of the 3D view itself, so values from both sides
 * compare equal. `as const` keeps each text as a literal type, from which `EnumValue` builds its
 * unions.
 */
import { ZEM_ENUM } from '@/device/view3d/values';

/**
 * `ALL` is a value of its own, not a combination of the others, and `THREE_D` is 0. Compare for
 * equality; a test for truth would miss it.
 */
enum ModelDimensions {
  THREE_D = 0,
  TWO_D = 1,
  ALL = 2,
}

enum Network {
  HTTP_OK = 200,
  HTTP_WAIT = 202,
  HTTP_NOT_FOUND = 404,
  HTTP_UNAUTHORIZED = 401,
}

/**
 * The numbers have gaps, so give a new member its value: without one it takes the previous number
 * plus one.
 */
enum Aspect {
  SIMPLE_PHYSICAL = 0,
  DETAILED_PHYSICAL = 4,
  INSULATION = 5,
  OPERATION = 6,
  MAINTENANCE = 7,
  REFERENCE_GEOMETRY = 8,
  CENTERLINE = 9,
  MOLDED_FORMS = 17,
  EQUIPMENT_HOLE = 19,
}

enum MainMenuStyles {
  FLOATING_BUTTONS_LEFT = 0,
  SIDEBAR_FLOATING_BUTTONS_LEFT = 1,
}

/** The viewer's enumerations. Those of numbers also give a number's name. */
export const LUM_ENUM = {
  Settings: {
    ANTI_ALIAS: 'Anti Alias',
    AMBIENT_OCCLUSION: 'Ambient Occlusion',
    OUTLINE: 'Outline',
    TRANSPARENCY: 'Transparency',
    DISPLAY_AXIS: 'Display Axis',
    FLY_TO: 'Fly To',
    OPTIMIZED_NAVIGATION: 'Optimized Navigation',
    GRADIENT_BACKGROUND: 'Gradient Background',
  },
  CameraHeading: {
    ISOMETRIC: 'isometric',
    TOP: 'top',
    BOTTOM: 'bottom',
    FRONT: 'front',
    BACK: 'back',
    LEFT: 'left',
    RIGHT: 'right',
  },
  CameraProjection: ZEM_ENUM.CameraProjection,
  CameraLock: {
    LOCK_CENTER: 'isCenterLocked',
    LOCK_ELEVATION: 'isElevationLocked',
    LOCK_PITCH: 'isPitchAngleLocked',
    LOCK_YAW: 'isYawAngleLocked',
  },
  ConnectionType: { APP_SERVICE: 'appService', FILE_STORAGE: 'fileStorage' },
  ModelType: ZEM_ENUM.Target,
  AccessProtocol: { FILE: 'file', WEB_API: 'web-api', ALL: 'all' },
  ModelDimensions,
  Network,
  Aspect,
  LUMModelClassification: { LUMMODEL: 'LUMMODEL', LUMASPECTSMODEL: 'LUMASPECTSMODEL' },
  MainMenuStyles,
  Language: {
    EN_US: 'en-US',
    DE_DE_TEST: 'de-DE-TEST',
    JA_JP_TEST: 'ja-JP-TEST',
    RU_RU_TEST: 'ru-RU-TEST',
    ZN_CH_TEST: 'zn-CH-TEST',
    PT_PT_TEST: 'pt-PT-TEST',
  },
  ErrorType: { HTTP_FAILURE: 'http-failure' },
  WEBAPI_MODEL_TYPE: { FILE: 'file', WORKSPACE: 'workspace' },
} as const;

/** The values of one of the enumerations of texts. */
export type EnumValue<Name extends keyof typeof LUM_ENUM> = (typeof LUM_ENUM)[Name][keyof (typeof LUM_ENUM)[Name]];
