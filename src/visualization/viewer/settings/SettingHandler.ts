import type { Background, BackgroundManager, View3D } from '@/device/view3d/types';
import { type RenderingEffect, ZEM_ENUM } from '@/device/view3d/values';
import type { VisualizationSettings } from '@/visualization/controls';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { isAspectsModel } from '@/visualization/viewer/models/LUMModelObject';
import type { ModelHandler } from '@/visualization/viewer/models/ModelHandler';
import { LUMSettingObject } from './LUMSettingObject';
import { isOn, isOrthographic, type VisualKey } from './settingsRecord';

const { BackgroundInputType, CameraProjection, Preferences, RenderingEffects } = ZEM_ENUM;

interface SettingsState {
  settings: VisualizationSettings;
  /** The sky box's picture. */
  backgroundDataPath: string;
}

type Apply = (view: View3D, on: boolean) => void;

const effect =
  (name: RenderingEffect): Apply =>
  ({ model }, on) =>
    on ? model.enableEffects([name]) : model.disableEffects([name]);

const displayEffects: [VisualKey, Apply][] = [
  ['isAmbientOcclusionOn', effect(RenderingEffects.AMBIENT_OCCLUSION)],
  ['isAntiAliasingOn', effect(RenderingEffects.ANTI_ALIAS)],
  ['isOutlineOn', effect(RenderingEffects.OUTLINE)],
  [
    'isOptimizeNavigationOn',
    ({ camera }, on) => (on ? camera.enableOptimizedNavigation() : camera.disableOptimizedNavigation()),
  ],
  ['isFlyToOn', ({ camera }, on) => (on ? camera.enableFlyTo() : camera.disableFlyTo())],
  [
    'isTransparencyOn',
    ({ model }, on) =>
      on ? model.enablePreferences([Preferences.TRANSPARENCY]) : model.disablePreferences([Preferences.TRANSPARENCY]),
  ],
];

/** Turns what has changed in the settings record into calls on the 3D view. */
export class SettingHandler {
  /** What comes back when the gradient goes off. */
  private previousBackgroundType: BackgroundManager['activeBackgroundType'] = BackgroundInputType.Color;
  private previousBackgroundData?: Background;

  constructor(
    private readonly view: View3D,
    private readonly modelHandler: ModelHandler,
  ) {}

  forceSettingsUpdate({ settings }: SettingsState) {
    for (const [key, apply] of displayEffects) apply(this.view, isOn(settings, key));
  }

  updateSettings({ settings, backgroundDataPath }: SettingsState, { settings: previous }: SettingsState) {
    const hasChanged = (key: VisualKey) => isOn(settings, key) !== isOn(previous, key);
    for (const [key, apply] of displayEffects) if (hasChanged(key)) apply(this.view, isOn(settings, key));
    // The first record changes nothing: the viewer puts up axis and sky itself, once the view can show them.
    if (previous.visual && hasChanged('isViewAxisOn')) this.view.viewAxis?.display(isOn(settings, 'isViewAxisOn'));
    if (previous.visual && hasChanged('isGradientBackgroundOn')) {
      if (isOn(settings, 'isGradientBackgroundOn')) this.showSkyBox(backgroundDataPath);
      else this.restoreBackground();
    }
    if (isOrthographic(settings) !== isOrthographic(previous)) {
      const { ORTHOGRAPHIC, PERSPECTIVE } = CameraProjection;
      void this.view.camera.setCameraProjection(isOrthographic(settings) ? ORTHOGRAPHIC : PERSPECTIVE);
    }
    this.updateAspects(settings, previous);
  }

  showSkyBox(path: string) {
    const { backgroundManager } = this.view;
    if (!this.isSkyBoxShown) {
      this.previousBackgroundType = backgroundManager.activeBackgroundType;
      this.previousBackgroundData = backgroundManager.getBackground();
    }
    if (path) backgroundManager.setBackground(BackgroundInputType.SkyBox, path);
  }

  private get isSkyBoxShown() {
    return this.view.backgroundManager.activeBackgroundType === BackgroundInputType.SkyBox;
  }

  /** A model that has opened since has replaced the sky with its own background, and that stays. */
  private restoreBackground() {
    if (this.isSkyBoxShown && this.previousBackgroundData)
      this.view.backgroundManager.setBackground(this.previousBackgroundType, this.previousBackgroundData);
  }

  /** Only a switch that was there before counts: a new page shows what the models show already. */
  private updateAspects(settings: VisualizationSettings, previous: VisualizationSettings) {
    for (const [label, { value }] of Object.entries(settings.custom?.aspects?.settings ?? {})) {
      const before = previous.custom?.aspects?.settings?.[label];
      if (!(before instanceof LUMSettingObject) || before.value === value) continue;
      const aspect = LUM_ENUM.Aspect[before.key as keyof typeof LUM_ENUM.Aspect];
      for (const model of this.modelHandler.currentModels.filter(isAspectsModel)) {
        if (value) model.showAspect(aspect);
        else model.hideAspect(aspect);
      }
    }
  }
}
