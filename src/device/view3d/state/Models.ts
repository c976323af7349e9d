/*
 * Loads, closes and refreshes the models of a view, and keeps which are hidden, which parts are
 * selected and which effects are on. `open` first closes what bears the same name, then hands
 * `download` a callback that takes the content in; a refresh uses the same download with another
 * callback. Downloads are held by name, and an aborted one must neither report nor take in
 * content. Changes to the selection go through `noteSelection`, so that isolating hears of them as
 * well as the view.
 */
import { pause } from '@/device/basics';
import { modelsOnShow } from '../PivoMonikerLookup';
import type { ExtraData, HitRecord, OpenArguments, ViewModels } from '../types';
import {
  type Preference,
  type RenderingEffect,
  ZEM_ENUM,
  ZEMLocalize,
  ZEMRange,
  type ZEMSelection,
  ZEMSelectionChanged,
} from '../values';
import { OpenModel } from './OpenModel';
import { boundsAround } from './space';
import { type ModelContent, ModelFault, type ModelSource, type Point } from './Stage';
import type { ViewState } from './ViewState';

/** The models of a view, their selection and their looks. */
export class Models implements ViewModels {
  all: OpenModel[] = [];
  readonly looks = new Set<RenderingEffect | Preference>();
  localizer = new ZEMLocalize({ localeJSON: {}, strLocale: 'en-US' });
  locateRadius = 8;
  /** By name, since a model may be hidden while it is still loading. */
  private readonly hiddenIds = new Set<string>();
  /** The latest for each name. */
  private readonly downloads = new Map<string, AbortController>();

  constructor(private readonly view: ViewState) {}

  get visible() {
    return this.all.filter(({ source }) => !this.hiddenIds.has(source.id));
  }

  get bounds() {
    return boundsAround(this.visible.map(({ bounds }) => bounds));
  }

  get drawing() {
    return this.all.find(({ isDrawing }) => isDrawing);
  }

  get hasSelection() {
    return this.all.some(({ selected }) => selected.length > 0);
  }

  open(...opening: OpenArguments) {
    const [, id, url, modelType, , heading, projection, selections, , locks, transform, token, , isAdding] = opening;
    const { view } = this;
    const type = targetOf(modelType);
    const source = { id, url, type, token, matrix: transform?.useMatrix ? transform.matrix : undefined };
    const startedAt = Date.now();
    // Nothing in `close` awaits, so it is done before the next line: a model of this name has been
    // left with `kept` by the time `kept` is asked for it, and an earlier hiding is forgotten.
    void this.close(id);
    const kept = view.kept?.take(source);
    view.camera.projection = projection === 'orthographic' || projection === 'perspective' ? projection : 'none';

    const takeIn = (content: ModelContent) => {
      const model = new OpenModel(source, content, kept?.arrangement);
      // A selection by moniker can give several ids, or none.
      model.select(selections.flatMap((selection) => model.idsOf(selection)));
      this.all = [...this.all, model];
      modelsOnShow.add(model);
      // With `isAdding` the camera is neither begun nor resumed, so a further model does not take
      // the look from those already open.
      if (!isAdding) view.camera.begin(heading, locks);
      if (!isAdding && kept) view.camera.resume(kept.look);
      this.noteSelection();
      const isOutdated = view.kept?.isOutdated(content);
      view.report('onModelLoaded', { 'target-name': id, 'target-range': content.bounds, isOutdated });
      if (model === this.drawing) view.sheet?.announce();
      view.report('onTelemetry', { 'target-name': id, milliseconds: Date.now() - startedAt });
    };
    void this.download(source, takeIn, kept?.content);
  }

  async close(id: string) {
    // Also ends a download for which there is no model yet; that case goes no further than the
    // check below and reports nothing.
    this.downloads.get(id)?.abort();
    this.downloads.delete(id);
    this.hiddenIds.delete(id);
    const model = this.named(id);
    if (!model) return;
    const { source, content, arrangement } = model;
    this.view.kept?.leave({ source, content, arrangement, look: this.view.camera.look });
    this.all = this.all.filter((other) => other !== model);
    modelsOnShow.delete(model);
    this.noteSelection();
    this.view.report('onModelUnloaded', { 'target-name': id });
  }

  closeAll() {
    // Finished downloads stay in the map until their name is closed, so this reaches loaded models
    // as well as loading ones. Deleting a key while a Map is walked is allowed.
    for (const id of this.downloads.keys()) void this.close(id);
  }

  async refresh(ids: string[]) {
    const refreshOne = (model: OpenModel) =>
      this.download(model.source, (content) => {
        const { activeSheet } = model;
        model.replaceContent(content);
        this.noteSelection();
        // The sheet that was looked at is gone, and the next one may lie anywhere.
        if (model.activeSheet !== activeSheet) this.view.camera.showAnew();
        // Its sheets and levels may be others now.
        if (model === this.drawing) this.view.sheet?.announce();
        this.view.report('onModelRefreshed', { 'target-name': model.source.id, 'target-range': content.bounds });
      });
    // A download that fails reports and returns without throwing, so one bad model does not keep
    // the others from being refreshed.
    await Promise.all(this.all.filter(({ source }) => ids.includes(source.id)).map(refreshOne));
  }

  setToken(id: string, token: string) {
    const model = this.named(id);
    // A download under way keeps the source it was given; the new token counts from the next one.
    if (model) model.source = { ...model.source, token };
  }

  toggleModelVisibility(isVisible: boolean, id: string) {
    if (isVisible) this.hiddenIds.delete(id);
    else this.hiddenIds.add(id);
    this.view.changed();
  }

  /** Tells which part lies at this place. */
  locate(at: Point) {
    const picked = this.view.stage.pick(at);
    const model = picked && this.named(picked.modelId);
    const part = picked && model?.partAt(picked.partId);
    const records: HitRecord[] = [];
    if (picked && model && part) {
      const hit = { id: picked.partId, range: part.bounds, extraData: { oidPath: part.oidPath } };
      records.push({ 'target-name': picked.modelId, 'target-type': model.source.type, hits: [hit] });
    }
    // An empty list is reported too when nothing was hit.
    this.view.report('onLocate', { 'hit-records': records });
  }

  async selectObject(id: number, isAdding = false, _range?: ZEMRange, target?: string, extraData?: ExtraData) {
    if (id === -1) return this.clearSelectionList();
    const model = target === undefined ? this.all[0] : this.named(target);
    // An unknown part or model ends here, before the old selection is touched.
    if (!model?.partAt(id)) return;
    if (!isAdding) for (const each of this.all) each.selected = [];
    model.select([id]);
    this.noteSelection();
    this.view.report('onSelectionChanged', new ZEMSelectionChanged(id, true, extraData));
  }

  batchSelect(selections: ZEMSelection[]) {
    // Adds to what is selected, in each model that has a part with such an id, and sends no
    // `onSelectionChanged`.
    for (const model of this.all) model.select(selections.map(({ id }) => id));
    this.noteSelection();
  }

  async clearSelectionList() {
    // Without this, clearing twice would report twice.
    if (!this.hasSelection) return;
    for (const model of this.all) model.selected = [];
    this.noteSelection();
    this.view.report('onSelectionChanged', new ZEMSelectionChanged(-1, false));
  }

  async getSelectedObjectsAndRange(): ReturnType<ViewModels['getSelectedObjectsAndRange']> {
    const models = this.all.filter(({ selected }) => selected.length > 0);
    const bounds = boundsAround(models.flatMap((model) => model.selected.map((id) => model.partAt(id)?.bounds)));
    return bounds && [models.map(({ selected }) => ({ ids: selected })), new ZEMRange(...bounds.min, ...bounds.max)];
  }

  setLocale(localizer: ZEMLocalize) {
    this.localizer = localizer;
    this.view.changed();
  }

  setLocateRadius(radius: number) {
    this.locateRadius = radius;
  }

  commitCameraChanges() {
    this.view.changed();
  }

  enableEffects(effects: RenderingEffect[]) {
    this.switchLooks(effects, true);
  }

  disableEffects(effects: RenderingEffect[]) {
    this.switchLooks(effects, false);
  }

  enablePreferences(preferences: Preference[]) {
    this.switchLooks(preferences, true);
  }

  disablePreferences(preferences: Preference[]) {
    this.switchLooks(preferences, false);
  }

  private switchLooks(looks: (RenderingEffect | Preference)[], isOn: boolean) {
    // Looks that are already as wanted are left out, so they do not stir the view.
    for (const look of looks.filter((each) => this.looks.has(each) !== isOn)) {
      if (isOn) this.looks.add(look);
      else this.looks.delete(look);
      this.view.changed();
    }
  }

  private named(id: string) {
    return this.all.find(({ source }) => source.id === id);
  }

  private noteSelection() {
    this.view.isolate?.reportIfChanged();
    this.view.changed();
  }

  /** A newer download under the same name, or a closing, ends this one without a word. */
  private async download(source: ModelSource, takeIn: (content: ModelContent) => void, kept?: ModelContent) {
    const { view, downloads } = this;
    const named = { 'target-name': source.id };
    const download = new AbortController();
    // The older one must be aborted before its controller is replaced, or nothing could stop it
    // any more.
    downloads.get(source.id)?.abort();
    downloads.set(source.id, download);
    view.report('onResourceLoadEvent', { ...named, event: 'resource-loading' });

    const load = () => view.stage.load(source, download.signal);
    let content: ModelContent;
    try {
      // Even a model that is at hand comes a turn later: whoever opens it is not done with that yet.
      content = kept ? await pause(0).then(() => kept) : await (view.kept?.fetch(load) ?? load());
    } catch (error) {
      // A `ModelFault` brings its own reason and perhaps a status; any other error counts as
      // broken and has none.
      const { reason, status } = error instanceof ModelFault ? error : { reason: 'broken' as const };
      if (!download.signal.aborted) view.report('onError', { ...named, errorType: 'http-failure', reason, status });
      return;
    }
    // Content can still arrive after an abort, for instance kept content that only waited a turn.
    if (download.signal.aborted) return;
    view.report('onResourceLoadEvent', { ...named, event: 'resource-cached' });
    // Asked again, since whoever hears the report above may close or reopen this name at once.
    if (!download.signal.aborted) takeIn(content);
  }
}

/**
 * Case does not matter, so `edges` and `Edges` give the same target; a type that matches none
 * becomes `PARAMETRICS`.
 */
const targetOf = (modelType: string) =>
  Object.values(ZEM_ENUM.Target).find((target) => target.toLowerCase() === modelType.toLowerCase()) ??
  ZEM_ENUM.Target.PARAMETRICS;
