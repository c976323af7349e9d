import type * as wire from '@/sdk/wire';

/** The dialog or workbench whose action led to a redirection. */
export interface ReferringObject extends Partial<wire.ReferringObject> {
  /** The dialog that led here no longer exists. */
  sourceDestroyed: boolean;
}

type WithSource<Json> = Omit<Json, 'referringObject'> & { referringObject: ReferringObject };

export type DialogRedirection = WithSource<wire.DialogRedirection>;
export type WebRedirection = WithSource<wire.WebRedirection>;
export type ContentRedirection = WithSource<wire.ContentRedirection>;
export type WorkbenchRedirection = WithSource<wire.WorkbenchRedirection>;
export type NullRedirection = WithSource<wire.NullRedirection>;

/** Where an action leads; `type` tells the kinds apart. */
export type Redirection =
  | DialogRedirection
  | WebRedirection
  | ContentRedirection
  | WorkbenchRedirection
  | NullRedirection;

export function toRedirection(json: wire.Redirection): Redirection {
  const source = json.referringObject;
  const sourceDestroyed = source?.sourceDestroyed === true || source?.dialogMode === 'DESTROYED';
  return { ...json, referringObject: { ...source, sourceDestroyed } };
}
