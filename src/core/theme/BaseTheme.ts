/* oxlint-disable typescript/no-unsafe-declaration-merging -- the constructor assigns every member of the interface */
import type { ImageSourcePropType } from 'react-native';
import { buildColors, type ThemeColors } from './buildColors';
import { buildFonts, type ThemeFonts } from './buildFonts';
import { buildProperties } from './buildProperties';
import type { ThemeOverrides } from './withOverrides';

/** A picture of the app, or the address of a tenant's. */
export type Logo = ImageSourcePropType | string | null;

export interface BaseTheme extends Readonly<ReturnType<typeof buildProperties>> {
  readonly appLogo: Logo;
  readonly appTopLogo: Logo;
  readonly bannerLogo: Logo;
  readonly appName: string;
}

/** Every colour, font, size and logo of the app. A theme never changes: new overrides make a new theme. */
export class BaseTheme {
  static appLogo: Logo = null;
  static appTopLogo: Logo = null;
  static bannerLogo: Logo = null;
  static appName = '';

  readonly colors: ThemeColors;
  readonly fonts: ThemeFonts;

  constructor(overrides: ThemeOverrides = {}) {
    const { appLogo, appTopLogo, bannerLogo, appName } = BaseTheme;
    this.colors = buildColors(overrides);
    this.fonts = buildFonts(this.colors, overrides);
    Object.assign(
      this,
      withTexts({ appLogo, appTopLogo, bannerLogo, appName }, overrides),
      buildProperties(this.colors, this.fonts, overrides),
    );
  }
}

/** A tenant's logo is an address. The app's own is a number on phones, which tells nothing of what may replace it. */
function withTexts<Values extends object>(own: Values, overrides: ThemeOverrides): Values {
  const given = Object.entries(overrides).filter(
    ([name, value]) => Object.hasOwn(own, name) && typeof value === 'string',
  );
  return { ...own, ...Object.fromEntries(given) };
}
