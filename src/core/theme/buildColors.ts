/*
 * Lays a tenant's `colors` section over the default colours, then derives two more in a chain.
 * `controls` falls back to the merged `primary` and `buttons` to the merged `controls`, so the
 * order of the calls matters.
 */
import { palette } from './palette';
import { sectionOf, withOverrides, type ThemeOverrides } from './withOverrides';

export type ThemeColors = ReturnType<typeof buildColors>;

/** The named colours, on which most other values of a theme lean. */
export function buildColors(themeOverrides: ThemeOverrides) {
  const overrides = sectionOf(themeOverrides, 'colors');
  const colors = withOverrides(defaults, overrides);
  // A tenant who sets only `primary` changes all three colours; one who sets only `controls`
  // changes the buttons too but keeps `primary`.
  const { controls } = withOverrides({ controls: colors.primary }, overrides);
  const { buttons } = withOverrides({ buttons: controls }, overrides);
  // Tenants give this one at the top level, not under `colors`.
  const { listAlternatingColors } = withOverrides(
    { listAlternatingColors: `${palette.white}, ${palette.fennickPallet27GreyLightest}` },
    themeOverrides,
  );
  // `transparent` is among no defaults, so a tenant's value of that name is dropped.
  return { ...colors, controls, buttons, listAlternatingColors, transparent: palette.transparent };
}

const defaults = {
  primary: palette.fennickPallet7BlueDarkest,
  alternate1: palette.fennickPallet27GreyDarkest,
  alternate2: palette.fennickPallet27GreyLight,
  alternate3: palette.fennickPallet27GreyLightest,
  panel: palette.white,
  loading: palette.fennickPallet7BlueLight,
  error: palette.fennickPallet25RedDark,
  info: palette.fennickPallet7BlueDarkest,
  warning: palette.fennickPallet19YellowLightest,
  remove: palette.fennickPallet25RedDark,
  loginSettingsIconColor: palette.white,
  workbenchLauncherTileColor: palette.fennickPallet7BlueDarkest,
  fontDefault: palette.black,
  fontSecondary: palette.white,
};
