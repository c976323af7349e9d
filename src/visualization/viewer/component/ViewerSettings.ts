/*
 * Holds the localizer and changes the settings record, which itself lives in the store. Changes
 * from the menu, a model, the camera or a new language all end in `handleSettingsChange`, which
 * writes the record and hands the states before and after to the setting handler. `mount` has to
 * run before anything that changes the record, because it makes the handlers. The axis has to wait
 * further, until the view has been created.
 */
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import type { InformationGroup, VisualizationSettings } from '@/visualization/controls';
import type { LUMIsolate } from '@/visualization/viewer/commands/LUMIsolate';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import type { LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import { HelpHandler } from '@/visualization/viewer/settings/HelpHandler';
import { SettingHandler } from '@/visualization/viewer/settings/SettingHandler';
import {
  aspectsPage,
  buildSettings,
  isOn,
  isOrthographic,
  withOrthographic,
  withVisual,
} from '@/visualization/viewer/settings/settingsRecord';
import { localizersOf } from '@/visualization/viewer/strings/localeTables';
import type { LUMProps } from './LUMProps';
import type { ViewerStore } from './ViewerStore';

const { CameraProjection, Language } = LUM_ENUM;

/** Keeps the viewer's language and its settings record, and has the 3D view follow every change of the record. */
export class ViewerSettings {
  private localizers;
  /** What `defaultSettings` has once switched on is on in every later record. */
  private readonly namesOn = new Set<string>();
  /**
   * Both handlers need the 3D view, which the store has only from the mount on, so the constructor
   * cannot make them.
   */
  private settingHandler!: SettingHandler;
  private helpHandler!: HelpHandler;

  constructor(
    private readonly lum: ViewerStore,
    private readonly isolate: LUMIsolate,
  ) {
    // A language without a table falls back to US English, whose table has to exist.
    this.localizers = localizersOf(lum.props.language ?? Language.EN_US) ?? localizersOf(Language.EN_US)!;
  }

  get localizer() {
    return this.localizers.localizer;
  }

  private get record() {
    return this.lum.state.settings;
  }

  /**
   * The handlers come first, because building the record already calls the setting handler.
   */
  mount() {
    const { zemView, modelHandler, props } = this.lum;
    this.settingHandler = new SettingHandler(zemView, modelHandler);
    this.helpHandler = new HelpHandler(zemView);
    this.handleSettings(true);
    this.lum.setState({ backgroundDataPath: props.backgroundUrlPath ?? '' });
    zemView.model.setLocale(this.localizers.nativeLocalizer);
  }

  /**
   * Expects `viewCreated` to be set already; otherwise `setViewAxis` returns without doing
   * anything.
   */
  handleViewCreation() {
    this.handleSettings(true);
    this.setViewAxis();
    this.setBackground();
  }

  update(previous: LUMProps) {
    const { axisDataPath, axisFontPath, backgroundUrlPath, language } = this.lum.props;
    if (axisDataPath !== previous.axisDataPath || axisFontPath !== previous.axisFontPath) this.setViewAxis();
    if (backgroundUrlPath !== previous.backgroundUrlPath) this.setBackground();
    // False when the language is unchanged and undefined when it has no table. In both cases the
    // present labels and the record stay.
    const localizers = language !== previous.language && localizersOf(language ?? Language.EN_US);
    if (!localizers) return;
    this.localizers = localizers;
    // Later changes to `defaultSettings` are not collected here, but the names gathered so far
    // still count.
    this.handleSettings(false);
  }

  /** Builds the record anew. */
  handleSettings(appliesDefaults: boolean) {
    if (appliesDefaults) for (const name of this.lum.props.defaultSettings ?? []) this.namesOn.add(name);
    this.setSettingsState();
  }

  applyAll() {
    this.settingHandler.forceSettingsUpdate(this.lum.state);
  }

  /** A model brings its own background, and perhaps its projection. That projection is home. */
  configureFor({ cameraProjection }: LUMModelObject) {
    // The gradient goes off before the rest. The record is written at once, so `setOrthographic`
    // below builds on the changed one.
    if (isOn(this.record, 'isGradientBackgroundOn'))
      this.handleSettingsChange(withVisual(this.record, 'isGradientBackgroundOn', { value: false }));
    const hasProjection = cameraProjection !== CameraProjection.NONE;
    if (hasProjection) this.setOrthographic(cameraProjection === CameraProjection.ORTHOGRAPHIC);
    // A model without a projection takes over the current one. After an orthographic model, it
    // therefore opens orthographic and has that as its home too.
    const projection = hasProjection ? cameraProjection : this.lum.state.currentCameraProjection;
    this.lum.setState({
      currentCameraProjection: projection,
      homeStateCameraProjection: projection,
      defaultHomeStateCameraProjection: projection,
    });
    this.lum.zemView.camera.projection = projection;
  }

  initAspectUX(models: readonly LUMModelObject[]) {
    const aspects = aspectsPage(models, this.localizer);
    // Without aspects `custom` becomes undefined, which also removes the page of the models
    // before.
    this.handleSettingsChange({ ...this.record, custom: aspects && { aspects } });
  }

  async readInformation() {
    const envInformationItems = await this.helpHandler.getEnvInformation();
    // The record is read after the wait, so a setting that was changed meanwhile is not
    // overwritten by an older copy.
    this.handleSettingsChange({ ...this.record, envInformationItems });
  }

  /** The one way by which the record changes. */
  readonly handleSettingsChange = (settings: VisualizationSettings) => {
    const { lum } = this;
    // Taken before the first write. `setState` puts a new object in place, so this one keeps the
    // old values for the comparison below.
    const previous = lum.state;
    lum.setState({ settings });
    // Keeps the projection in the state in step with the radio. The handler is called only
    // afterwards, so it sees both changes together.
    if (isOrthographic(settings) !== isOrthographic(previous.settings)) {
      const { ORTHOGRAPHIC, PERSPECTIVE } = CameraProjection;
      lum.setState({ currentCameraProjection: isOrthographic(settings) ? ORTHOGRAPHIC : PERSPECTIVE });
    }
    this.settingHandler.updateSettings(lum.state, previous);
  };

  readonly handleIsSettingsMenuOpenChange = (isSettingsMenuOpen: boolean) => {
    const { isolate } = this;
    // Both flags are asked for anew whenever the menu opens or closes. The second change builds on
    // `record`, not on the stored one, so that neither flag is lost.
    const record = withVisual(this.record, 'isTransparencyOn', { isDisabled: isolate.isTransparencyTogglable() });
    this.handleSettingsChange(
      withVisual(record, 'isGradientBackgroundOn', { isDisabled: isolate.isGradientBackgroundTogglable() }),
    );
    this.lum.setState({ isSettingsMenuOpen });
  };

  /**
   * The camera can change its projection by itself, and the record follows. When both already
   * agree, `setOrthographic` writes nothing.
   */
  readonly handleCameraChangeCallback = async () => {
    this.setOrthographic((await this.lum.zemView.camera.getCameraState()).isOrthographic);
  };

  readonly handleCopyInformationDataToClipboard = (groups: readonly InformationGroup[]) =>
    void defaultPromiseHandler(this.helpHandler.copyInformationDataToClipboard(groups));

  private setSettingsState() {
    // The present record goes in as well, so that the new one can take over values from it.
    this.handleSettingsChange(buildSettings(this.localizer, this.namesOn, this.record));
  }

  private setOrthographic(value: boolean) {
    if (value !== isOrthographic(this.record)) this.handleSettingsChange(withOrthographic(this.record, value));
  }

  private setViewAxis() {
    const { zemView, viewCreated } = this.lum;
    const { axisDataPath, axisFontPath } = this.lum.props;
    // The axis needs a created view and both paths; `update` and `handleViewCreation` call again
    // when one of these arrives.
    if (!viewCreated || !axisDataPath || !axisFontPath) return;
    if (zemView.viewAxis) zemView.viewAxis.updateLayers(axisDataPath, axisFontPath);
    else zemView.createViewAxis(axisDataPath, axisFontPath);
    // An axis that has just been made or updated has missed earlier changes of the record, so the
    // switch is applied here.
    if (isOn(this.record, 'isViewAxisOn')) zemView.viewAxis?.display(true);
  }

  private setBackground() {
    const path = this.lum.props.backgroundUrlPath;
    if (!path) return;
    this.lum.setState({ backgroundDataPath: path });
    // Only a gradient that is on needs the path at once; otherwise it just waits in the state.
    if (isOn(this.record, 'isGradientBackgroundOn')) this.settingHandler.showSkyBox(path);
  }
}
