import { isObject } from '@/core/objectHelpers';
import type { ThemeOverrides } from './withOverrides';

/** The overrides that a tenant's branding asks for. Throws when the text is not JSON. */
export function readBranding(json: string, mapping: Record<string, string>): ThemeOverrides {
  const branding: unknown = JSON.parse(json);
  if (!isObject(branding)) return {};
  const given = Object.entries(mapping).filter(([member]) => Object.hasOwn(branding, member));
  return Object.fromEntries(given.map(([member, themeKey]) => [themeKey, branding[member]]));
}
