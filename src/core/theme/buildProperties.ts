/*
 * Works out the flat list of looks from the finished colours and fonts and the top level of a
 * tenant's overrides. The selector borders are settled first, because the defaults of other
 * controls copy them. Then the long list of defaults is built and the overrides are laid over it.
 * Last, four colours of the error text and of the login and settings pages are compared with the
 * ground they end up on, and replaced where they would be hard to see.
 */
import type { ViewStyle } from 'react-native';
import type { ThemeColors } from './buildColors';
import type { ThemeFonts } from './buildFonts';
import { canBeToldFrom } from './canBeToldFrom';
import { palette } from './palette';
import { typography } from './typography';
import { sectionOf, withOverrides, type ThemeOverrides } from './withOverrides';

/** The looks of single controls and pages. Most lean on a named colour or a font, so one override reaches many. */
export function buildProperties(colors: ThemeColors, fonts: ThemeFonts, overrides: ThemeOverrides) {
  // Must come before `getDefaults`, which copies these into the date and drop-down borders. A
  // tenant's `selectorBorderRadius` thus reaches `dateTimeBorderRadius` and
  // `dropDownBorderRadius`, unless those have overrides of their own. `htmlDropDownBorderRadius`
  // stays at 4, as it copies nothing.
  const selector = withOverrides(selectorDefaults, overrides);
  // The tenant's key differs from the member it fills: `inputUnderlineColor` is read,
  // `textInputUnderlineColor` is returned. An override under the latter name has no effect, since
  // no defaults contain it.
  const { inputUnderlineColor } = withOverrides({ inputUnderlineColor: colors.controls }, overrides);
  // Names that are not among the defaults fall away here, the `colors` and `fonts` sections
  // included. For `actionIconSize`, the text "24px" counts as 24, while "large" is no number and
  // leaves the default of 20.
  const properties = withOverrides(getDefaults(colors, fonts, selector), overrides);
  // The computed members must follow `...properties`, or the unchecked colours of the same names
  // would replace them. They are judged after the merge, so a default colour is also checked
  // against a ground that the tenant chose. The two text colours change only while they equal
  // `palette.black`; another colour from the tenant stays, however faint.
  return {
    ...selector,
    ...properties,
    errorMessageColor: errorMessageColorOf(properties, fonts),
    loginFormTextColor: textColorOn(properties.loginFormPanelColor, properties.loginFormTextColor, fonts),
    loginSettingsIconColor: loginSettingsIconColorOf(properties, overrides),
    loginSettingsTextColor: textColorOn(properties.settingsBackgroundColor, properties.loginSettingsTextColor, fonts),
    textInputUnderlineColor: inputUnderlineColor,
  };
}

/** A tenant may make the pages dark and forget the reason of a refusal. */
function errorMessageColorOf(properties: ReturnType<typeof getDefaults>, fonts: ThemeFonts) {
  // These are merged values, so either side of the comparison may come from the tenant or from the
  // defaults.
  const { errorMessageColor, errorContainerBackgroundColor, pageBackgroundColor } = properties;
  // The topmost layer comes first. The error container is transparent by default and is then
  // skipped, which leaves the page to decide. If both are transparent, there is nothing to compare
  // and the message keeps its colour.
  const ground = [errorContainerBackgroundColor, pageBackgroundColor];
  // On a black page, #333333 has a luminance of about 0.033, which gives a contrast of 0.083 /
  // 0.05, or 1.7. That is below 3, so the message takes the colour of the default font, which a
  // tenant with dark pages can set in the `base` section of `fonts`.
  return canBeToldFrom(ground, errorMessageColor) ? errorMessageColor : fonts.default.color;
}

/** The same for what is typed into the login and settings pages, which is black unless the tenant says otherwise. */
const textColorOn = (ground: string, color: string, fonts: ThemeFonts) =>
  color === palette.black && !canBeToldFrom([ground], color) ? fonts.default.color : color;

/** A tenant may give the login page a light ground and forget the icon on it. */
function loginSettingsIconColorOf(properties: ReturnType<typeof getDefaults>, overrides: ThemeOverrides) {
  // The icon's colour may stem from the top level, from the `colors` section or from the defaults.
  // The merged value no longer shows which, so the raw overrides are needed as well.
  const { loginSettingsIconColor, loginSettingsIconButtonBackgroundColor, loginBackgroundColor } = properties;
  // Both places count, because `buildColors` takes the same name from `colors` and passes it on as
  // the default here. Null also counts as chosen; only a missing member does not.
  const isChosen = [overrides, sectionOf(overrides, 'colors')].some(
    (section) => section.loginSettingsIconColor !== undefined,
  );
  // The button lies on the login page, so its own background comes first. While that is
  // transparent, as it is by default, the page behind it decides.
  const ground = [loginSettingsIconButtonBackgroundColor, loginBackgroundColor];
  // A colour that the tenant chose is kept even where it is hard to see. Otherwise a white icon
  // stays on grounds up to a luminance of about 0.3, where the contrast is 1.05 / 0.35 = 3, and
  // turns black on lighter ones. On white the contrast is 1.
  return isChosen || canBeToldFrom(ground, loginSettingsIconColor) ? loginSettingsIconColor : palette.black;
}

/**
 * Kept apart from `getDefaults` because that function needs the merged values as input. The cast
 * keeps the border style from widening to a plain string, which a React Native style would not
 * accept.
 */
const selectorDefaults = {
  selectorBorderWidth: 1,
  selectorBorderStyle: 'solid' as ViewStyle['borderStyle'],
  selectorBorderRadius: 6,
};

/**
 * The keys are the names that tenants write, so renaming one silently drops their overrides. The
 * kind of each default also matters: a number admits only values that parse to 0 up to 10,000,
 * while text or null turns a number into text, so a `drawerMenuItemFontWeight` of 700 becomes
 * "700". A default cannot follow the override of another member in this list: a new
 * `drawerBackgroundColor` leaves `drawerMenuItemBackgroundColor` alone, whereas a new `alternate1`
 * changes both.
 */
const getDefaults = (colors: ThemeColors, fonts: ThemeFonts, selector: typeof selectorDefaults) => ({
  actionButtonBackgroundColor: palette.transparent,
  actionIconColor: colors.alternate2,
  actionIconSize: 20,
  actionSeparatorColor: colors.alternate2,
  actionSeparatorTextBackgroundColor: palette.transparent,
  actionSeparatorTopBorderWidth: 2,

  annotationPageButtonBackgroundColor: palette.transparent,
  annotationPageButtonBorderColor: colors.controls,
  annotationPageButtonIconColor: colors.controls,
  annotationPageButtonSelectedBackgroundColor: colors.alternate3,

  appointmentBackgroundColor: palette.fennickPallet7BlueDarkest,
  appointmentTextColor: colors.fontSecondary,

  briefcaseOfflineButtonBorderColor: colors.alternate2,
  briefcaseOnlineButtonBackgroundColor: colors.alternate3,
  briefcaseOnlineButtonBorderColor: colors.alternate2,
  briefcaseOnOffPanelBackgroundColor: colors.panel,

  buttonIconPrimaryColor: fonts.buttonPrimary.color,
  buttonIconSecondaryColor: fonts.buttonSecondary.color,
  buttonIconSize: fonts.fontSizeNormal,
  buttonPrimaryBackgroundColor: colors.buttons,
  buttonPrimaryBorderColor: colors.buttons,
  buttonSecondaryBackgroundColor: palette.transparent,
  buttonSecondaryBorderColor: colors.buttons,

  calendarBackgroundColor: palette.white,
  calendarTextColor: palette.black,
  checkBoxButtonColor: colors.controls,
  checkBoxCheckedBackgroundColor: colors.controls,
  checkBoxUnCheckedBackgroundColor: colors.alternate3,

  compactListAlternatingColors: colors.listAlternatingColors,
  compactListDiscloseAnimationDuration: 250,
  compactListDiscloseIconColor: colors.alternate2,
  compactListDiscloseIconSize: 40,
  compactListDiscloseImage: 'chevron-right',

  copyRightBackgroundColor: colors.alternate1,
  dataTableFrozenColumnSeparatorBackgroundColor: colors.alternate1,
  dataTableGridBorderColor: colors.alternate1,
  dataTableHeadingBackgroundColor: colors.alternate2,
  dataTableHeadingIconColor: colors.fontSecondary,
  dataTableListAlternatingColors: colors.listAlternatingColors,
  dataTablePreLoadBackgroundColor: colors.panel,

  dateTimeBorderColor: colors.controls,
  dateTimeBorderRadius: selector.selectorBorderRadius,
  dateTimeBorderStyle: selector.selectorBorderStyle,
  dateTimeBorderWidth: selector.selectorBorderWidth,

  drawerBackgroundColor: colors.alternate1,
  drawerExpandIconFontSize: fonts.fontSizeLarge,
  drawerLogoutButtonBackgroundColor: colors.alternate1,
  drawerLogoutButtonTextColor: colors.fontSecondary,
  drawerMenuBorderWidth: 0,
  drawerMenuItemActiveBackgroundColor: colors.alternate2,
  drawerMenuItemActiveTextColor: colors.fontSecondary,
  drawerMenuItemBackgroundColor: colors.alternate1,
  drawerMenuItemBorderColor: colors.alternate3,
  drawerMenuItemFontFamily: fonts.fontFamily,
  drawerMenuItemFontWeight: 'normal' as const,
  drawerMenuItemPadding: 10,
  drawerMenuItemTextColor: colors.alternate3,
  drawerMenuItemTextSize: fonts.fontSizeMedium,
  drawerMenuSeparatorLineColor: colors.alternate3,

  dropDownBorderColor: colors.controls,
  dropDownBorderRadius: selector.selectorBorderRadius,
  dropDownBorderStyle: selector.selectorBorderStyle,
  dropDownBorderWidth: selector.selectorBorderWidth,
  dropDownMenuBackgroundColor: colors.alternate1,
  dropDownMenuTextColor: colors.alternate3,

  errorContainerBackgroundColor: palette.transparent,
  errorIconColor: colors.error,
  errorMessageColor: colors.alternate1,
  errorMessageSeparatorColor: colors.alternate3,
  errorStacktraceColor: colors.alternate2,
  errorTitleContentSeparatorColor: colors.alternate3,
  errorTitleIconColor: colors.error,

  externalLink: palette.fennickPallet7BlueLightest,
  goingOfflineImageColor: palette.fennickPallet25RedDark,
  goingOnlineImageColor: palette.fennickPallet17GreenDark,

  imageBrokenPlaceholderIcon: 'image-broken',
  imagePlaceholderColor: colors.controls,
  imagePlaceholderIcon: 'file-image',
  imageSizeDetail: 175,
  imageSizeList: 40,

  infoIconColor: colors.info,
  inputBackgroundColor: colors.panel,
  licenseBackground: colors.panel,

  listEmptyLabelColor: colors.alternate1,
  listSelectedUnderlayColor: palette.fennickPallet5BlueLightes,
  listTapUnderlayColor: palette.fennickPallet5BlueLightes,
  listUnderlayColor: palette.transparent,

  loginBackgroundColor: colors.primary,
  loginBackgroundImage: null as string | null,
  loginFormPanelColor: colors.panel,
  loginFormTextColor: palette.black,
  loginSettingsIconButtonBackgroundColor: palette.transparent,
  loginSettingsIconColor: colors.loginSettingsIconColor,
  loginSettingsTextColor: palette.black,

  menuActiveItemBackgroundColor: colors.alternate2,
  menuBackgroundColor: colors.alternate1,
  menuIconColor: fonts.menu.color,
  menuIconSize: fonts.fontSizeLarge,

  modalBackgroundColor: colors.alternate1,
  modalShadowColor: palette.black,

  navigationBarBackgroundColor: colors.primary,
  navigationBarLineHeight: typography.baseLineHeight,
  navigationBarMenuIconColor: colors.fontSecondary,
  navigationBarTintColor: colors.fontSecondary,

  onlineOfflineProgressColor: palette.fennickPallet7BlueDarkest,
  onlineOfflineProgressUnfilledColor: palette.fennickPallet7BlueLightest,
  pageBackgroundColor: colors.panel,
  pageBackgroundImage: null as string | null,
  pageLoadingIndicatorColor: colors.loading,
  pageLoadingIndicatorSize: 'large' as 'small' | 'large',

  panelBackgroundColor: palette.transparent,
  panelIconColor: colors.alternate1,

  searchSortPopupBackgroundColor: colors.panel,

  settingsBackgroundColor: colors.panel,
  statusLoadingBackgroundColor: colors.panel,
  statusLoadingIndicatorColor: colors.loading,

  transitionToOfflineBackgroundColor: palette.transparent,
  transitionToOnlineBackgroundColor: palette.transparent,
  warningIconColor: colors.warning,

  workbenchLauncherBackgroundColor: colors.alternate3,
  workbenchLauncherIconBackgroundColor: palette.transparent,
  workbenchLauncherTextBackgroundColor: palette.transparent,
  workbenchLauncherTileBackgroundColor: colors.workbenchLauncherTileColor,
  workbenchLauncherTileBorderColor: colors.workbenchLauncherTileColor,
  workbenchLauncherTileBorderRadius: 10,
  workbenchSearchBackgroundColor: colors.primary,

  // For documents and tenants' themes; nothing here reads these.
  appBarButtonBackgroundColor: palette.transparent,
  appBarButtonBorderRadius: '3px',
  appBarButtonHooverBackgroundColor: palette.transparent,
  appBarButtonMargin: '1px',
  appBarButtonMinWidth: '10px',
  appBarButtonPadding: '2px',
  appBarButtonWidth: '16px',
  avatarFontAlign: 'center' as const,
  avatarFontAlignVertical: 'center' as const,
  avatarFontFamily: fonts.fontFamily,
  avatarFontSize: typography.baseMetaSize + 23,
  avatarFontWeight: 'normal' as const,
  avatarLineHeight: typography.calcLineHeight(typography.baseMetaSize + 26),
  briefcaseDeleteButtonBackgroundColor: colors.remove,
  briefcaseDeleteButtonBorderColor: colors.remove,
  briefcaseDeleteButtonTextColor: colors.fontSecondary,
  briefcaseHeaderLabelBackgroundColor: colors.primary,
  briefcaseOfflineButtonTextColor: colors.alternate1,
  briefcaseOnlineButtonTextColor: colors.alternate1,
  briefcaseOnlineOfflinePanelColor: colors.panel,
  buttonTextAlignment: 'center' as const,
  buttonUnderlayColor: colors.alternate3,
  dataTableHeadingBackgroundFilteredColor: colors.alternate3,
  detailColumnVerticalAlignment: 'top',
  detailRowVerticalAlignment: 'top',
  detailSectionBackgroundColor: palette.white,
  drawerAvatarBackgroundColor: palette.fennickPallet22OrangeDarkest,
  drawerAvatarHighlightColor: colors.alternate2,
  drawerAvatarTextColor: colors.fontSecondary,
  drawerExpandButtonFontSize: fonts.fontSizeLarge,
  drawerMenuItemLineHeight: 0,
  formActionBarBackgroundColor: palette.white,
  htmlDateTimeBorderColor: palette.fennickPallet27GreyLightest,
  htmlDateTimeBorderRadius: 0,
  htmlDateTimeBorderStyle: selector.selectorBorderStyle,
  htmlDateTimeBorderWidth: selector.selectorBorderWidth,
  htmlDropDownBorderColor: palette.fennickPallet27GreyLightest,
  htmlDropDownBorderRadius: 4,
  htmlDropDownBorderStyle: selector.selectorBorderStyle,
  htmlDropDownBorderWidth: selector.selectorBorderWidth,
  htmlDropDownMenuBackgroundColor: colors.alternate1,
  htmlDropDownMenuTextColor: colors.alternate3,
  listHeaderSeparatorColor: colors.alternate1,
  listLoadingIndicatorColor: colors.loading,
  menuBorderColor: colors.alternate1,
  modalTransparency: '85',
  navigationBarMenuIconSize: 45,
  radioButtonSelectorBorderWidth: 2,
  radioButtonSelectorColorInner: colors.controls,
  radioButtonSelectorColorOuter: colors.controls,
  radioButtonSize: 24,
  searchSortRemoveToolColor: colors.remove,
  searchSortRemoveToolFontSize: 35,
  workbenchLauncherTitleColor: colors.alternate2,
  workbenchLauncherTitleFontSize: fonts.fontSizeLarge,
});
