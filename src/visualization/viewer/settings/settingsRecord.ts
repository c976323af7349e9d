import type { ZEMLocalize } from '@/device/view3d/values';
import type { CustomSettingsTab, Setting, VisualizationSettings } from '@/visualization/controls';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { isAspectsModel, type LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import { LUMCustomSettingTab, LUMSettingObject } from './LUMSettingObject';

const { AccessProtocol, Aspect, Settings } = LUM_ENUM;

/** The visual settings in the order of their rows: the key of each label, and the name by which a host switches it on. */
const effects = {
  isAntiAliasingOn: ['ANTI_ALIASING', Settings.ANTI_ALIAS],
  isOutlineOn: ['OUTLINE', Settings.OUTLINE],
  isAmbientOcclusionOn: ['AMBIENT_OCCLUSION', Settings.AMBIENT_OCCLUSION],
  isTransparencyOn: ['TRANSPARENCY', Settings.TRANSPARENCY],
  isOptimizeNavigationOn: ['OPTIMIZE_NAVIGATION', Settings.OPTIMIZED_NAVIGATION],
  isFlyToOn: ['FLY_TO', Settings.FLY_TO],
} as const;

/** These two keep their value when the record is built anew. */
const surroundings = {
  isViewAxisOn: ['DISPLAY_AXIS', Settings.DISPLAY_AXIS],
  isGradientBackgroundOn: ['GRADIENT_BACKGROUND', Settings.GRADIENT_BACKGROUND],
} as const;

export type VisualKey = keyof typeof effects | keyof typeof surroundings;

/** A record without pages of its own and without information, in which the named settings are on. */
export function buildSettings(localizer: ZEMLocalize, namesOn: ReadonlySet<string>, current: VisualizationSettings) {
  const setting = (key: string, labelKey: string, fallback: string, value: Setting['value']) =>
    new LUMSettingObject(key, localizer.getLocaleString(labelKey, fallback), 'boolean', value, false).getObject();
  const visual = Object.entries({ ...effects, ...surroundings }).map(([key, [labelKey, name]]) => {
    const kept = key in surroundings ? current.visual?.[key]?.value : undefined;
    return [key, setting(key, labelKey, name, kept ?? namesOn.has(name))] as const;
  });
  return {
    visual: Object.fromEntries(visual),
    projection: { isOrthographic: setting('isOrthographic', 'ISORTHOGRAPHIC', 'isOrthographic', false) },
    envInformationItems: [],
  } satisfies VisualizationSettings;
}

export const isOn = (settings: VisualizationSettings, key: VisualKey) => Boolean(settings.visual?.[key]?.value);

export const isOrthographic = (settings: VisualizationSettings) => Boolean(settings.projection?.isOrthographic?.value);

export const withVisual = (
  settings: VisualizationSettings,
  key: VisualKey,
  change: Setting,
): VisualizationSettings => ({
  ...settings,
  visual: { ...settings.visual, [key]: { ...settings.visual?.[key], ...change } },
});

export const withOrthographic = (settings: VisualizationSettings, value: boolean): VisualizationSettings => ({
  ...settings,
  projection: { isOrthographic: { ...settings.projection?.isOrthographic, value } },
});

/** One switch for each aspect that the models offer; none when they offer none. */
export function aspectsPage(models: readonly LUMModelObject[], localizer: ZEMLocalize): CustomSettingsTab | undefined {
  const supported = models.filter(isAspectsModel).flatMap(({ supportedAspects }) => supportedAspects);
  if (supported.length === 0) return undefined;
  const shown = [Aspect.SIMPLE_PHYSICAL, ...models.filter(isAspectsModel).flatMap((model) => model.initialAspects)];
  const settings: Record<string, LUMSettingObject> = {};
  for (const aspect of supported) {
    const name = Aspect[aspect];
    if (!name) continue;
    const label = capitalizeWords(localizer.getLocaleString(name, name.replace('_', ' ')));
    settings[label] = new LUMSettingObject(name, label, 'boolean', shown.includes(aspect), false);
  }
  return new LUMCustomSettingTab('Aspects', '', 'ASPECTS', settings, AccessProtocol.ALL).deserialize();
}

const capitalizeWords = (text: string) => text.toLowerCase().replace(/(^| )\S/g, (start) => start.toUpperCase());
