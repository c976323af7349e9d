import { Dimensions, type StyleProp, type ViewStyle } from 'react-native';
import { isPlainObject } from '@/device/basics';
import { pavScreenOrientation } from '../core/screen';

type LayerName =
  | 'common'
  | 'phone'
  | 'tablet'
  | 'portrait'
  | 'landscape'
  | `${'phone' | 'tablet'}${'Portrait' | 'Landscape'}`;

type Layers = { [Name in LayerName]?: object } & {
  /** Goes into the entry `base`, last. A list does not merge with a record: it takes its place. */
  overrides?: StyleProp<ViewStyle>;
};

/** The style sheet for the window as it is now: the layers that fit it, the more special over the more common. */
export function createStyleSheet<const Given extends Layers>(layers: Given) {
  const sheets = [...fittingLayers().map((name) => layers[name]), { base: layers.overrides ?? {} }];
  return sheets.reduce<unknown>(merge, {}) as Sheet<Given[keyof Given & LayerName]>;
}

type Sheet<Layer> = { base: ViewStyle } & { [Name in Exclude<NamesOf<Layer>, 'base'>]: EntryOf<Layer, Name> };
type NamesOf<Layer> = Layer extends object ? keyof Layer : never;
type EntryOf<Layer, Name> = Layer extends object ? Layer[Name & keyof Layer] : never;

function fittingLayers(): LayerName[] {
  const isLandscape = pavScreenOrientation.isLandscape();
  const device = Dimensions.get('window').width < (isLandscape ? 1024 : 600) ? 'phone' : 'tablet';
  return isLandscape
    ? ['common', device, 'landscape', `${device}Landscape`]
    : ['common', device, 'portrait', `${device}Portrait`];
}

/** Copies plain records and lists, the latter place by place. Anything else, such as an animated value, is kept as it is. */
function merge(earlier: unknown, later: unknown): unknown {
  if (later === undefined) return earlier;
  if (Array.isArray(later)) {
    const list = Array.isArray(earlier) ? earlier : [];
    return [...later.map((value, index) => merge(list[index], value)), ...list.slice(later.length)];
  }
  if (!isPlainObject(later)) return later;
  const merged = isPlainObject(earlier) ? { ...earlier } : {};
  for (const name in later) merged[name] = merge(merged[name], later[name]);
  return merged;
}
