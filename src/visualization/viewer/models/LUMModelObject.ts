import type { Background, ViewModels } from '@/device/view3d/types';
import { Vec3, type ZEMRange, type ZEMSelection, ZEMTransform } from '@/device/view3d/values';
import { type EnumValue, LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import type { AuthClient } from './LUMOKTAAuth';

const { AccessProtocol, CameraHeading, CameraProjection, LUMModelClassification, ModelType } = LUM_ENUM;

/** Describes one model to open. */
export class LUMModelObject {
  /** The model's name on the 3D view. */
  id: string;
  /** Its name in the models menu. */
  displayName: string;
  /** For a web model, the model handler writes the prepared address here. */
  url: string;
  modelType: string;
  accessProtocol: string;
  cameraHeading: EnumValue<'CameraHeading'> = CameraHeading.ISOMETRIC;
  /** "none" keeps the viewer's projection. */
  cameraProjection: EnumValue<'CameraProjection'> = CameraProjection.NONE;
  selectionIds: ZEMSelection[] = [];
  userTransform = new ZEMTransform([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1], true);
  cameraLocks: EnumValue<'CameraLock'>[] = [];
  objectPropertiesUrl = '';
  graphicPropertiesUrl = '';
  authorizationToken = '';
  minModelRange?: Vec3 = new Vec3(0, 0, 0);
  maxModelRange?: Vec3 = new Vec3(0, 0, 0);
  backgroundColor?: Background;
  idMap?: IdMap;
  classification: EnumValue<'LUMModelClassification'> = LUMModelClassification.LUMMODEL;
  /** The id of the model of which this one is an aspect. */
  parent?: string;
  webAPIModelType?: string;
  /** The rendering server, and the model's path on it. */
  kltBaseUri?: string;
  kltResourceUri?: string;
  /** The data service that holds a workspace, and the workspace's path on it. */
  qovBaseUri?: string;
  qovResourceUri?: string;
  authClient?: AuthClient;

  constructor(id?: string, displayName?: string, url?: string, modelType?: string, accessProtocol?: string) {
    this.id = id || '';
    this.displayName = displayName || '';
    this.url = url || '';
    this.modelType = modelType || ModelType.PARAMETRICS;
    this.accessProtocol = accessProtocol || AccessProtocol.FILE;
    if (!isDrawing(this)) return;
    this.cameraHeading = CameraHeading.TOP;
    this.cameraProjection = CameraProjection.ORTHOGRAPHIC;
  }
}

/** The index of a model's objects, which a host may bring. */
export interface IdMap {
  identityMetadata?: unknown;
  Initialize(id: string, url: string, viewModel?: ViewModels): unknown;
  SetAuth(token: string): unknown;
  LookupByName(moniker: string): Promise<{ RenderId: number; Range: ZEMRange }[] | undefined>;
  LookupById(id: number, batches?: unknown): Promise<{ Name?: string; Range?: ZEMRange } | undefined>;
  RefreshMap(tree: unknown): unknown;
}

/** A model with further layers of detail, which a host may bring. Aspects are numbers of `LUM_ENUM.Aspect`. */
export interface AspectsModel extends LUMModelObject {
  supportedAspects: number[];
  initialAspects: number[];
  initialize(handler: AspectToggler): Promise<unknown>;
  showAspect(aspect: number): unknown;
  hideAspect(aspect: number): unknown;
  /** The first entry is the address of that aspect's own model. */
  getActiveTargets(aspect: number): string[];
}

export interface AspectToggler {
  toggleAspect(aspect: number, hide: boolean, models?: AspectsModel[]): Promise<boolean>;
}

export const isDrawing = (model: LUMModelObject) => model.modelType === ModelType.EDGES;

export const isWebModel = (model: LUMModelObject) => model.accessProtocol === AccessProtocol.WEB_API;

export const isAspectsModel = (model: LUMModelObject): model is AspectsModel =>
  model.classification === LUMModelClassification.LUMASPECTSMODEL;
