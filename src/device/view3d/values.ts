export const ZEM_ENUM = {
  BackgroundInputType: { Color: 'color', SkyBox: 'sky-box' },
  CameraProjection: { NONE: 'none', ORTHOGRAPHIC: 'orthographic', PERSPECTIVE: 'perspective' },
  Preferences: { TRANSPARENCY: 'transparency' },
  RenderingEffects: { AMBIENT_OCCLUSION: 'ambient-occlusion', ANTI_ALIAS: 'anti-alias', OUTLINE: 'outline' },
  Target: {
    EDGES: 'Edges',
    PARAMETRICS: 'Parametrics',
    VORL: 'VORL',
    TILES: '3DTiles',
    SKYBOX: 'Skybox',
    FEATURES: 'Features',
    DYNAMIC_MESH: 'DynamicMesh',
  },
} as const;

export const Units = { METERS: 'meters' } as const;

type Member<Name extends keyof typeof ZEM_ENUM> = (typeof ZEM_ENUM)[Name][keyof (typeof ZEM_ENUM)[Name]];
export type BackgroundInputType = Member<'BackgroundInputType'>;
export type CameraProjection = Member<'CameraProjection'>;
export type Preference = Member<'Preferences'>;
export type RenderingEffect = Member<'RenderingEffects'>;
export type Target = Member<'Target'>;
export type Unit = (typeof Units)[keyof typeof Units];

export class Vec3 {
  constructor(
    public x = 0,
    public y = 0,
    public z = 0,
  ) {}
}

/** Each share goes from 0 to 1. */
export class ZEMColor {
  constructor(
    readonly r: number,
    readonly g: number,
    readonly b: number,
    readonly a = 1,
  ) {}
}

type Corners = [minx: number, miny: number, minz: number, maxx: number, maxy: number, maxz: number];

/** A box. One made without corners is empty: the first that it takes in replaces its zeros. */
export class ZEMRange {
  minx = 0;
  miny = 0;
  minz = 0;
  maxx = 0;
  maxy = 0;
  maxz = 0;
  private isEmpty = true;

  constructor(...corners: Corners | []) {
    if (corners.length) this.accumilate(...corners);
  }

  accumilate(...[minx, miny, minz, maxx, maxy, maxz]: Corners) {
    if (this.isEmpty) Object.assign(this, { minx, miny, minz, maxx, maxy, maxz, isEmpty: false });
    this.minx = Math.min(this.minx, minx);
    this.miny = Math.min(this.miny, miny);
    this.minz = Math.min(this.minz, minz);
    this.maxx = Math.max(this.maxx, maxx);
    this.maxy = Math.max(this.maxy, maxy);
    this.maxz = Math.max(this.maxz, maxz);
  }
}

/** A part by its id. */
export class ZEMSelection {
  constructor(
    public id: number,
    public range = new ZEMRange(),
  ) {}
}

/** A part by its moniker, until somebody has looked up its id. */
export class ZEMObjectSelection extends ZEMSelection {
  constructor(readonly moniker: string) {
    super(-1);
  }

  Reset(renderId: number, range: ZEMRange) {
    this.id = renderId;
    this.range = range;
  }
}

export class ZEMSelectionChanged {
  constructor(
    /** -1 when the selection was cleared. */
    readonly graphicId: number,
    readonly isSelected: boolean,
    readonly extraData?: { oidPath: string },
  ) {}
}

/** Where a model stands: 16 numbers, column by column. They count only with `useMatrix`. */
export class ZEMTransform {
  constructor(
    readonly matrix = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1],
    public useMatrix = false,
  ) {}
}

export type LocaleTable = { readonly [key: string]: string | LocaleTable };

export class ZEMLocalize {
  readonly localeJSON: LocaleTable;
  readonly strLocale: string;

  constructor({ localeJSON, strLocale }: { localeJSON: LocaleTable; strLocale: string }) {
    this.localeJSON = localeJSON;
    this.strLocale = strLocale;
  }

  /** The names of aspects stand in a table of their own, which is searched too. */
  getLocaleString(key: string, fallback: string) {
    return textIn(this.localeJSON, key) ?? textIn(this.localeJSON.ASPECTS, key) ?? fallback;
  }
}

function textIn(table: LocaleTable[string] | undefined, key: string) {
  const text = typeof table === 'object' ? table[key] : undefined;
  return typeof text === 'string' ? text : undefined;
}
