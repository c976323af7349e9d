/*
 * Builds the text styles of a theme from its finished colours and the tenant's `fonts` section.
 * Sizes and family are settled first, then a base font that uses them, and then each named style
 * as a copy of that base. Later layers win: the base, the tenant's `base` section, the style's own
 * members, and last the tenant's section for that style.
 */
import type { TextStyle } from 'react-native';
import { fontFamily } from '@/device/fontFamily';
import type { ThemeColors } from './buildColors';
import { typography } from './typography';
import { sectionOf, withOverrides, type ThemeOverrides } from './withOverrides';

/**
 * These seven members are all that a tenant's font section can set, since `withOverrides` drops
 * names that the base font lacks. A member added here must also be added to `isWholeFont`, where
 * the compiler does not ask for it.
 */
export interface Font extends Required<
  Pick<TextStyle, 'fontStyle' | 'fontWeight' | 'textAlign' | 'textDecorationLine'>
> {
  color: string;
  fontSize: number;
  fontFamily: string;
}

export type ThemeFonts = ReturnType<typeof buildFonts>;

/** The font sizes, the family and the font styles. Every style is `default` with a few members of its own. */
export function buildFonts(colors: ThemeColors, themeOverrides: ThemeOverrides) {
  const overrides = sectionOf(themeOverrides, 'fonts');
  // A size above the maximum is dropped, not cut down: with 120 for `fontSizeLarge`, the default
  // stays.
  const sizes = withOverrides(defaultSizes, overrides, MAX_FONT_SIZE);
  const family = withOverrides({ fontFamily: typography.baseFontFamily }, overrides).fontFamily;
  // The family is stored here without its fallback, so that `font` can add it once, after a
  // style's own family is known.
  const base = mergeFonts(
    {
      color: colors.fontDefault,
      fontSize: sizes.fontSizeNormal,
      fontStyle: 'normal',
      fontWeight: 'normal',
      textAlign: 'auto',
      textDecorationLine: 'none',
      fontFamily: family,
    },
    sectionOf(overrides, 'base'),
  );
  const font = (name: string, own: Partial<Font> = {}): Font => {
    // With a `base` colour of navy, `actionButtonLabel` turns navy, but `buttonPrimary` keeps
    // `fontSecondary`, because its own member lies over the base. Only a `buttonPrimary` section
    // changes that one.
    const merged = mergeFonts(mergeFonts(base, own), sectionOf(overrides, name));
    return { ...merged, fontFamily: fontFamily.withFallback(merged.fontFamily) };
  };

  // The name given to `font` is the key of the tenant's section and must match the member. The
  // exception is `default`, which reads `base`; laying that section on twice gives the same font.
  return {
    ...sizes,
    fontFamily: fontFamily.withFallback(family),
    default: font('base'),
    aboutLicenseHeader: font('aboutLicenseHeader', { fontSize: sizes.fontSizeMidLarge, fontWeight: 'bold' }),
    aboutLicenseDetail: font('aboutLicenseDetail'),
    actionButtonLabel: font('actionButtonLabel'),
    buttonPrimary: font('buttonPrimary', { color: colors.fontSecondary, fontWeight: 'bold' }),
    buttonSecondary: font('buttonSecondary', { color: colors.buttons, fontWeight: 'bold' }),
    compactListCol0: font('compactListCol0', { fontSize: sizes.fontSizeMidLarge }),
    compactListColN: font('compactListColN'),
    compactListColNLabel: font('compactListColNLabel', { color: colors.primary }),
    copyrightCompany: font('copyrightCompany', { color: colors.fontSecondary, textAlign: 'center' }),
    copyrightVersion: font('copyrightVersion', {
      color: colors.alternate3,
      fontSize: sizes.fontSizeMidSmall,
      textAlign: 'center',
    }),
    dataTableHeading: font('dataTableHeading', { fontWeight: 'bold', fontSize: 12, color: colors.fontSecondary }),
    dataTableRow: font('dataTableRow', { fontSize: 12 }),
    detailsAttribute: font('detailsAttribute', { fontSize: 12 }),
    detailsLabel: font('detailsLabel', { color: colors.primary, fontSize: 12 }),
    error: font('error', { color: colors.error, fontWeight: 'bold' }),
    listLoading: font('listLoading'),
    loadingStatusMajor: font('loadingStatusMajor', { color: colors.fontDefault }),
    loadingStatusMinor: font('loadingStatusMinor', { color: colors.fontDefault }),
    logoutPrompt: font('logoutPrompt', { color: colors.alternate1, fontWeight: 'normal' }),
    menu: font('menu', { color: colors.fontSecondary }),
    menuTextSeparator: font('menuTextSeparator', {
      color: colors.alternate3,
      fontSize: sizes.fontSizeMidSmall,
      fontWeight: '200',
    }),
    meta: font('meta', { color: colors.alternate2, fontWeight: 'bold' }),
    navigationBarHeader: font('navigationBarHeader', { color: colors.fontSecondary, fontWeight: 'bold' }),
    panelTitle: font('panelTitle', { fontSize: sizes.fontSizeLarge }),
    radioButton: font('radioButton', { color: colors.controls }),
    workbenchLauncher: font('workbenchLauncher', { color: colors.fontSecondary }),
    changeView: font('changeView', { fontSize: 12 }),
  };
}

/** Larger texts would push the fields off the login and settings pages. */
const MAX_FONT_SIZE = 100;

/**
 * Overrides of these count as text sizes because `fontSize` is in their names, which
 * `withOverrides` tests.
 */
const defaultSizes = {
  fontSizeSmall: typography.baseMetaSize,
  fontSizeMidSmall: 13,
  fontSizeMedium: 15,
  fontSizeNormal: typography.baseFontSize,
  fontSizeMidLarge: 20,
  fontSizeLarge: typography.baseMegaSize,
};

/** An empty member, such as a size of 0, leaves the font as it is. */
const mergeFonts = (font: Font, members: ThemeOverrides) =>
  withOverrides(font, Object.fromEntries(Object.entries(members).filter(([, value]) => value)), MAX_FONT_SIZE);
