/*
 * Opens lists of models on the 3D view one after another, and closes, refreshes and switches them
 * by aspect. An opening that does not add first closes what is there; then each web model is set
 * up by its server and its tree awaited, ids are resolved, and the view gets the result. One abort
 * controller is shared by the openings and refreshes under way, and a closing replaces it, so
 * after an await the code checks the signal it started with.
 */
import type { View3D } from '@/device/view3d/types';
import { Vec3, ZEM_ENUM, ZEMObjectSelection, ZEMRange, ZEMSelection } from '@/device/view3d/values';
import { type EnumValue, LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { type AspectsModel, isAspectsModel, isDrawing, isWebModel, LUMModelObject } from './LUMModelObject';
import { type AccessTokens, mayReceiveToken, RenderingServers } from './RenderingServers';

const { Aspect, CameraProjection, ModelType } = LUM_ENUM;

/** Puts models on the 3D view and takes them off again. */
export class ModelHandler {
  /** In the order of their opening, with the models of their aspects. */
  currentModels: LUMModelObject[] = [];
  /**
   * Ids of the models and aspect targets opened since the last closing. `toggleAspect` looks here
   * to decide between opening a target and merely showing it.
   */
  openCompositeTargetNames: string[] = [];
  readonly servers: RenderingServers;
  /** Ends the openings and refreshes that are under way. */
  private running = new AbortController();

  constructor(
    private readonly view: View3D,
    tokens?: AccessTokens,
  ) {
    this.servers = new RenderingServers(tokens);
  }

  /**
   * False when a web model cannot be set up, and when a newer opening or a closing has ended this one.
   * A model whose tree does not become ready is passed over.
   */
  async openModel(
    models: readonly LUMModelObject[],
    projection: EnumValue<'CameraProjection'> = CameraProjection.NONE,
    isAdding = false,
  ) {
    // The closing runs up to its first await at once, and so has already put a new controller in
    // place when the next line reads the signal. Reading it earlier would give the aborted one;
    // reading it after the await could give that of a newer opening. An adding call joins the
    // current controller.
    const closing = isAdding ? undefined : this.closeAllModels();
    const { signal } = this.running;
    await closing;
    let backgroundColor: LUMModelObject['backgroundColor'];
    try {
      for (const [index, model] of models.entries()) {
        if (signal.aborted) return false;
        // A refusal ends the whole list, but models opened before it stay on the view.
        if (isWebModel(model) && !(await this.servers.setUp(model, signal))) return false;
        // `setUp` checks the address only where it signs in. This also covers models that bring
        // their own token and aspect targets that inherit one.
        if (model.authorizationToken && !mayReceiveToken(model.url)) return false;
        const selectionRange = model.selectionIds.length > 0 ? rangeAround(model.selectionIds) : undefined;
        const hasTree = isWebModel(model) && model.modelType === ModelType.PARAMETRICS;
        if (hasTree && !(await this.servers.validateModelTree(model, signal))) continue;
        // The id map has to be initialized and authorized before monikers can be looked up in it.
        const identityMetadata = await this.initializeIdMap(model);
        await resolveObjectSelections(model);
        if (signal.aborted) return false;

        const isLast = index === models.length - 1;
        // The first background named in the list wins, and it is set once, with the last model.
        backgroundColor ||= model.backgroundColor;
        if (isLast) this.view.backgroundManager.setBackground(ZEM_ENUM.BackgroundInputType.Color, backgroundColor);
        if (model.cameraProjection !== CameraProjection.NONE) projection = model.cameraProjection;
        this.view.model.open(
          isLast,
          model.id,
          model.url,
          model.modelType,
          model.accessProtocol,
          model.cameraHeading,
          projection,
          model.selectionIds,
          selectionRange,
          model.cameraLocks,
          model.userTransform,
          model.authorizationToken,
          model.parent,
          isAdding,
          identityMetadata,
        );
        // Listed before the aspects are awaited, so that a closing in the meantime finds this
        // model.
        this.currentModels.push(model);
        this.openCompositeTargetNames.push(model.id);
        if (isAspectsModel(model)) await this.showInitialAspects(model, signal);
      }
    } catch (error) {
      // Once the signal is aborted, an error is taken as a result of the ending and the opening
      // gives false. Other errors go to the caller.
      if (!signal.aborted) throw error;
    }
    return !signal.aborted;
  }

  async closeAllModels() {
    // The abort and the new controller must come before the first await, because `openModel` reads
    // the new signal right after calling this.
    this.running.abort();
    this.running = new AbortController();
    this.closeTargets();
    for (const { id } of this.currentModels) await this.closeModel(id);
    this.currentModels = [];
  }

  /** Closes every open target along with the model. */
  async closeModel(id: string) {
    this.closeTargets();
    await this.view.model.close(id);
    this.view.camera.clearUndoRedo();
  }

  /**
   * Reads the open web models anew. False when one stays as it was, because its tree did not become ready or its server
   * refuses the user. A refresh that an opening or a closing has ended has not failed, and does not call back.
   */
  async refresh(onComplete?: () => void, models = this.currentModels.filter(isWebModel)) {
    const { signal } = this.running;
    try {
      const isDone = await this.fetchAnew(models, signal);
      return signal.aborted || isDone;
    } finally {
      // Runs after an error too, so a caller can rely on it to end a busy state unless the refresh
      // was ended.
      if (!signal.aborted) onComplete?.();
    }
  }

  /**
   * Works in at most two rounds. If of two models one is ready and the other's token is refused,
   * the first is refreshed, the second signs in again, and a second round handles it alone.
   * `hasSignedIn` keeps a server that refuses the new token as well from causing endless sign-ins.
   */
  private async fetchAnew(models: LUMModelObject[], signal: AbortSignal, hasSignedIn = false): Promise<boolean> {
    const ready: LUMModelObject[] = [];
    for (const model of models) {
      const answer = isWebModel(model) ? await this.servers.validateModelTree(model, signal) : {};
      if (!answer) continue;
      ready.push(model);
      if ('tree' in answer) model.idMap?.RefreshMap(answer.tree);
    }
    if (ready.length > 0 && !signal.aborted) await this.view.model.refresh(ready.map(({ id }) => id));

    // Must follow the polling: a 401 there removes the token from the shared map, and that is how
    // a refusal is recognized.
    const refused = models.filter((model) => this.servers.hasRefused(model));
    const areOthersDone = models.every((model) => ready.includes(model) || refused.includes(model));
    if (refused.length === 0 || hasSignedIn || signal.aborted) return areOthersDone && refused.length === 0;
    for (const model of refused) {
      if (!(await this.servers.setUp(model, signal))) return false;
      // `setUp` has written the new token into the model, but the view still holds the one passed
      // to it at opening.
      this.view.model.setToken(model.id, model.authorizationToken);
    }
    // The second round stands first so that it runs even if one of the other models was not ready.
    return (await this.fetchAnew(refused, signal, true)) && areOthersDone;
  }

  /** False when one of the models does not offer the aspect; it is handled all the same. */
  async toggleAspect(aspect: number, hide: boolean, models = this.currentModels.filter(isAspectsModel)) {
    for (const model of models) {
      // The simple physical aspect is the model itself. For a model "P", aspect 4 is the target
      // "P_aspect4".
      const targetName = aspect === Aspect.SIMPLE_PHYSICAL ? model.id : `${model.id}_aspect${aspect}`;
      // Read before anything opens or changes visibility, then set again below so that the target
      // just shown carries the same selection.
      const selections = await this.readSelections();
      if (!this.openCompositeTargetNames.includes(targetName)) {
        const target = aspectTarget(model, aspect, targetName, selections);
        await this.openModel([target], target.cameraProjection, true);
      }
      this.view.model.toggleModelVisibility(!hide, targetName);
      if (hide) continue;
      await this.view.model.selectObject(-1);
      this.view.model.batchSelect(selections);
    }
    return models.every(({ supportedAspects, url }) => supportedAspects.includes(aspect) && url.includes('Aspect=0'));
  }

  private closeTargets() {
    // `splice(0)` empties the list while handing out its names, so a second call finds nothing
    // left to close. The closings are not awaited.
    for (const name of this.openCompositeTargetNames.splice(0)) void this.view.model.close(name);
  }

  /** Gives the identity metadata of a drawing. */
  private async initializeIdMap(model: LUMModelObject) {
    const { idMap, id, url } = model;
    if (!idMap) return undefined;
    await (isDrawing(model) ? idMap.Initialize(id, url, this.view.model) : idMap.Initialize(id, url));
    const metadata = isDrawing(model) ? idMap.identityMetadata : undefined;
    await idMap.SetAuth(model.authorizationToken);
    return metadata;
  }

  private async showInitialAspects(model: AspectsModel, signal: AbortSignal) {
    await model.initialize(this);
    // `initialize` may take long, and aspects opened after a closing would join the wrong models.
    if (signal.aborted) return;
    for (const aspect of model.initialAspects) if (aspect !== Aspect.SIMPLE_PHYSICAL) model.showAspect(aspect);
  }

  private async readSelections() {
    const selected = await this.view.model.getSelectedObjectsAndRange();
    if (!selected) return [];
    const [objects, range] = selected;
    // An id found in several models is kept once: [1, 3] and [3] give 1 and 3. Each selection
    // carries the common range, not one of its own.
    return [...new Set(objects.flatMap(({ ids }) => ids))].map((id) => new ZEMSelection(id, range));
  }
}

function rangeAround(selections: readonly ZEMSelection[]) {
  const around = new ZEMRange();
  for (const { range } of selections)
    around.accumilate(range.minx, range.miny, range.minz, range.maxx, range.maxy, range.maxz);
  return around;
}

/** Gives the selections that name a moniker their id and range. */
async function resolveObjectSelections(model: LUMModelObject) {
  if (model.selectionIds.length === 0) return;
  const resolved: ZEMSelection[] = [];
  for (const selection of model.selectionIds) {
    if (!(selection instanceof ZEMObjectSelection)) continue;
    const entry = (await model.idMap?.LookupByName(selection.moniker))?.[0];
    if (!entry) continue;
    // Changes the selection in place, so the model's own list, which goes to the view later, has
    // the new id.
    selection.Reset(entry.RenderId, entry.Range);
    resolved.push(selection);
  }
  // A range that the model brings along is kept. Otherwise it becomes the box around the
  // selections resolved here.
  if (model.minModelRange && model.maxModelRange) return;
  const { minx, miny, minz, maxx, maxy, maxz } = rangeAround(resolved);
  model.minModelRange = new Vec3(minx, miny, minz);
  model.maxModelRange = new Vec3(maxx, maxy, maxz);
}

function aspectTarget(model: AspectsModel, aspect: number, name: string, selectionIds: ZEMSelection[]) {
  const target = new LUMModelObject(
    name,
    name,
    model.getActiveTargets(aspect)[0],
    model.modelType,
    model.accessProtocol,
  );
  // The target gets the token but no sign-in client, and names its model as parent.
  const { authorizationToken, backgroundColor, graphicPropertiesUrl, cameraHeading, cameraLocks } = model;
  const inherited = { authorizationToken, backgroundColor, graphicPropertiesUrl, cameraHeading, cameraLocks };
  return Object.assign(target, inherited, { parent: model.id, selectionIds });
}
