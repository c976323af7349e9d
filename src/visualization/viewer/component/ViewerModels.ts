/*
 * Runs the opening and closing of models, and turns what the view reports into store state,
 * settings and host callbacks. Each opening is an object kept in `opening`; after an await, the
 * opening and closing methods compare their own object with that field, so a later opening or
 * closing ends the earlier one quietly. Reports of loaded, refreshed, unloaded and failed models
 * arrive separately and are matched to models by name. Tokens noted at the start of an opening
 * allow one more try once the server has refused them.
 */
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import type { ModelEvent, ModelFaultReason, ModelLoadedEvent, ViewErrorEvent } from '@/device/view3d/types';
import { Vec3 } from '@/device/view3d/values';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { isDrawing, type LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import type { ViewerSettings } from './ViewerSettings';
import type { ViewerStore } from './ViewerStore';
import type { ViewerTools } from './ViewerTools';

/**
 * Its identity matters as much as its content: a fresh object is made for every opening, and `===`
 * tells whether it is still the current one.
 */
interface Opening {
  /**
   * Set by the first report, so that several failing models of one opening call `openFailed` once.
   */
  hasFailed: boolean;
  /** Those of earlier openings. One that has run out is asked for anew; a new one that is refused is of no use. */
  oldTokens: string[];
}

/** Opens and closes the viewer's models, and follows what the 3D view reports of them. */
export class ViewerModels {
  /**
   * Keyed by display name. Where two entries share a name, the later one replaces the earlier,
   * though the name is listed twice in the state.
   */
  private modelMap = new Map<string, LUMModelObject[]>();
  /** By their names on the view. When one of them has closed, the current models are already its successors. */
  private readonly loaded = new Map<string, LUMModelObject>();
  /** The latest one. An older opening does nothing more. */
  private opening?: Opening;

  constructor(
    private readonly lum: ViewerStore,
    private readonly tools: ViewerTools,
    private readonly settings: ViewerSettings,
  ) {}

  setModelMap() {
    // A single model and a list both become a list: `[A, [B, C]]` gives `[[A], [B, C]]`.
    const entries = this.lum.props.models.map((entry) => [entry].flat());
    const named = entries.map((models): [string, LUMModelObject[]] => [models[0]?.displayName ?? '', models]);
    const names = named.map(([name]) => name);
    this.modelMap = new Map(named);
    this.lum.setState({ models: names });
    // With one entry there is nothing to choose, so it opens at once.
    if (names.length === 1) void this.handleSelectedModelChange(names[0]!);
  }

  readonly handleSelectedModelChange = async (displayName: string) => {
    const models = this.modelMap.get(displayName) ?? [];
    const opening = this.beginOpening();
    await this.tools.closeAllCommands();
    // Another opening may have begun while the commands were closing; going on would apply
    // settings and open models over it.
    if (opening !== this.opening) return;
    this.settings.applyAll();
    if (await this.open(models, opening)) this.settings.initAspectUX(models);
  };

  async OpenModel(models: LUMModelObject[], closeOthers = false) {
    const opening = this.beginOpening();
    if (closeOthers) await this.close(true, opening);
    if (opening === this.opening) await this.open(models, opening);
  }

  CloseAllModels(closeCommands = false) {
    // Clearing the field ends a pending opening, and `undefined` then serves `close` as the value
    // to compare with: an opening that begins meanwhile makes them differ.
    this.opening = undefined;
    this.lum.setState({ isRefreshing: false });
    return this.close(closeCommands, undefined);
  }

  unmount() {
    const { modelHandler } = this.lum;
    this.opening = undefined;
    if (modelHandler.currentModels.length > 0) void defaultPromiseHandler(this.tools.closeAllCommands());
    void defaultPromiseHandler(modelHandler.closeAllModels());
  }

  readonly handleModelLoaded = async (event: ModelLoadedEvent) => {
    const { 'target-name': name, 'target-range': range, isOutdated } = event;
    const { currentModel = [], zemView, props } = this.lum;
    const { clip, sheets } = this.tools.commands;
    // A report whose name matches no current model still counts for the first one, but then no
    // range is stored on a model and no refresh is started.
    const named = currentModel.find(({ id }) => id === name);
    const model = named ?? currentModel[0];
    this.lum.setState({ isRefreshing: false });
    // Has to be read before the next `set`, or it would never be true.
    const isFirst = this.loaded.size === 0;
    if (model) this.loaded.set(name, model);
    // Without a range the model holds nothing to see, so the host hears of a failure and
    // `modelOpened` stays uncalled.
    if (!range && this.opening) this.reportFailure(this.opening, 'empty');
    if (range) {
      clip.openModelsRangeMin = new Vec3(...range.min);
      clip.openModelsRangeMax = new Vec3(...range.max);
      if (isFirst) clip.startAnew();
      if (named) named.minModelRange = clip.openModelsRangeMin;
      if (named) named.maxModelRange = clip.openModelsRangeMax;
      if (model) props.modelOpened?.(model);
    }
    // The outdated model is already on show; its newer state is fetched without waiting here.
    if (named && isOutdated) void this.tools.commands.refresh.fetchBehind(named);
    await defaultPromiseHandler(this.settings.readInformation());
    // Every opening or closing puts another array into the store, so a differing one means that
    // the sheets of these models are no longer wanted. It also ends here when no model was ever
    // opened.
    if (currentModel !== this.lum.currentModel) return;
    if (currentModel[0] && isDrawing(currentModel[0])) {
      // Locks home only after the sheets toolbar has been handled, and not when that fails.
      const lockHome = () => (zemView.camera.homePositionLocked = true);
      await defaultPromiseHandler(sheets.handleSheetsFabToolbar(true).then(lockHome));
    }
    zemView.isolate?.raiseIsolateAvailableEvt();
  };

  readonly handleModelRefreshed = ({ 'target-name': name, 'target-range': range }: ModelLoadedEvent) => {
    const model = this.loaded.get(name);
    if (range && model) {
      model.minModelRange = new Vec3(...range.min);
      model.maxModelRange = new Vec3(...range.max);
      // The planes stand around the model that was loaded last.
      const isLatest = [...this.loaded.keys()].at(-1) === name;
      if (isLatest) this.tools.commands.clip.changeRange(model.minModelRange, model.maxModelRange);
    }
    void defaultPromiseHandler(this.settings.readInformation());
  };

  readonly handleModelUnloaded = ({ 'target-name': name }: ModelEvent) => {
    const model = this.loaded.get(name);
    this.loaded.delete(name);
    if (model) this.lum.props.modelClosed?.(model);
  };

  readonly handleErrors = (event: ViewErrorEvent) => {
    if (event.errorType === LUM_ENUM.ErrorType.HTTP_FAILURE) this.followFailure(event);
    this.lum.props.errors?.(event);
  };

  private followFailure({ 'target-name': name, status, reason }: ViewErrorEvent) {
    const { opening } = this;
    const { modelHandler, currentModel } = this.lum;
    const { servers } = modelHandler;
    const model = modelHandler.currentModels.find(({ id }) => id === name);
    // Comes before `hasTokenRunOut` below, which compares with the tokens the servers still hold.
    if (model && status === LUM_ENUM.Network.HTTP_UNAUTHORIZED) servers.forgetToken(model.authorizationToken);
    // A name that has loaded before can only be failing at a refresh, so its failure must not
    // count against the opening.
    const isRefresh = this.loaded.has(name);
    // The refresh signs in once more, and tells how that ends.
    if (isRefresh && model && servers.hasRefused(model)) return;
    this.lum.setState({ isRefreshing: false });
    if (isRefresh) this.tools.commands.refresh.reportFailure();
    else if (opening && currentModel && this.hasTokenRunOut(opening)) void this.open(currentModel, opening);
    else if (opening) this.reportFailure(opening, reason);
  }

  private beginOpening() {
    this.lum.setState({ isModelsMenuOpen: false, isMainMenuOpen: false });
    // The tokens held now are the old ones; one obtained during this opening is not among them,
    // and its refusal leads to no further try.
    return (this.opening = { hasFailed: false, oldTokens: this.lum.modelHandler.servers.tokens });
  }

  /** True when the viewer has been set up for the models. */
  private async open(models: LUMModelObject[], opening: Opening): Promise<boolean> {
    const { lum } = this;
    const { modelHandler } = lum;
    lum.setState({ isRefreshing: true });
    lum.currentModel = models;
    // The models become current before this call, because reports that come during it are matched
    // against `currentModel`.
    const isDone = await defaultPromiseHandler(modelHandler.openModel(models, lum.state.currentCameraProjection));
    if (opening !== this.opening) return false;
    // Runs at most once more for an opening, since the check empties `oldTokens` when it answers
    // true.
    if (this.hasTokenRunOut(opening)) return this.open(models, opening);

    const opened = models.filter((model) => modelHandler.currentModels.includes(model));
    if (!isDone || opened.length === 0) lum.setState({ isRefreshing: false });
    // Some models may open while others do not: with two asked for and one opened, the failure is
    // reported and the menus are still set up.
    if (!isDone || opened.length < models.length)
      this.reportFailure(opening, modelHandler.servers.isUnreachable ? 'unreachable' : 'refused');
    if (isDone) this.configureMenusForModel(models);
    return Boolean(isDone);
  }

  /** The server has refused what an earlier opening had brought. True once, so that nobody is asked again and again. */
  private hasTokenRunOut(opening: Opening) {
    const { currentModel = [], modelHandler } = this.lum;
    // With old tokens `['a', 'b']` and only `'b'` still held, `'a'` counts as refused. A current
    // model that carries `'a'` makes the answer true; the next call finds an empty list and
    // answers false.
    const refused = opening.oldTokens.filter((token) => !modelHandler.servers.tokens.includes(token));
    if (!currentModel.some(({ authorizationToken }) => refused.includes(authorizationToken))) return false;
    opening.oldTokens = [];
    return true;
  }

  private configureMenusForModel(models: LUMModelObject[]) {
    // The tools follow the last model alone, while the settings take the models in order, so the
    // last one that names a projection decides it.
    this.tools.offerFor(models.at(-1));
    for (const model of models) this.settings.configureFor(model);
  }

  /** An opening that begins meanwhile takes over, and closes the models itself. */
  private async close(closeCommands: boolean, opening?: Opening) {
    // Checks twice, after each wait: the first check spares the models of a newer opening, the
    // second keeps its `currentModel` from being emptied.
    const { lum } = this;
    if (closeCommands) await this.tools.closeAllCommands();
    if (opening === this.opening) await lum.modelHandler.closeAllModels();
    if (opening !== this.opening) return;
    lum.currentModel = [];
    lum.zemView.model.commitCameraChanges(1);
    lum.setState({ isMainMenuOpen: false });
  }

  private reportFailure(opening: Opening, reason: ModelFaultReason | 'empty') {
    if (opening.hasFailed) return;
    opening.hasFailed = true;
    this.lum.props.openFailed?.(reason);
  }
}
