import type { MaterialDesignIconsIconName as GlyphName } from '@react-native-vector-icons/material-design-icons';
import glyphs from '@react-native-vector-icons/material-design-icons/glyphmaps/MaterialDesignIcons.json';

/** Names that screens and stored documents use, and what the icon font calls them today. */
const renamed = new Map<string, GlyphName>([
  ['add', 'plus'],
  ['arrow-drop-down', 'menu-down'],
  ['arrow-drop-up', 'menu-up'],
  ['edit', 'pencil'],
  ['error', 'alert-circle'],
  ['info', 'information'],
  ['lens', 'circle'],
  ['search', 'magnify'],
  ['settings', 'cog'],
  ['settings-outline', 'cog-outline'],
  ['unlock', 'lock-open'],
  ['warning', 'alert'],
]);

const isGlyphName = (name: string): name is GlyphName => Object.hasOwn(glyphs, name);

/** The icon font's name for an icon; a question mark for one that it does not have. */
export function resolveIconName(name: string): GlyphName {
  if (isGlyphName(name)) return name;
  const hyphenated = String(name).replaceAll('_', '-');
  return renamed.get(hyphenated) ?? (isGlyphName(hyphenated) ? hyphenated : 'help');
}
