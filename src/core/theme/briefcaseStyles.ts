/*
 * Builds one record of style objects, keyed by the part of the page that each one dresses. Some
 * colours come from the current theme and so follow a tenant's overrides; the others come from the
 * fixed palette or are written out here. Shapes that occur more than once are made first, as
 * shared objects or as small functions where a size or colour differs, and the returned record
 * puts them together.
 */
import { rootStore } from '@/core/stores/rootStore';
import { fontFamily } from '@/device/fontFamily';
import { palette } from './palette';
import { typography } from './typography';

/** The looks of the briefcase manager and the product's pages in the current theme. Call it at each drawing. */
export function briefcaseStyles() {
  // The store swaps in a whole new theme when the tenant or its branding changes, so a result kept
  // from an earlier call would go on showing the old colours.
  const theme = rootStore.themeStore.getSanitizedTheme();
  // These do not change with the theme.
  const { white, transparent, fennickPallet7BlueLightest: blue, fennickPallet27GreyDarkest: darkGrey } = palette;
  const bare = { backgroundColor: transparent, borderWidth: 0 };
  // The literal types matter here: without them the direction would be a plain string, which style
  // types do not accept. Both containers below get this same object, so changing one in place
  // would change the other.
  const centredRow = { flexDirection: 'row', justifyContent: 'center', alignItems: 'center' } as const;
  const framed = { borderWidth: 2, borderColor: darkGrey, margin: 16, padding: 16 };

  // The size is all that differs: 45 for the action in a list, 25 for the download status.
  const rowButton = (fontSize: number) => ({
    buttonType: 'secondary',
    button: { ...bare, padding: 0 },
    icon: { fontSize, color: blue },
  });
  // The border and icon colours tell the online button from the offline one.
  const toggleButton = (borderColor: string, color: string) =>
    ({
      buttonType: 'secondary',
      button: { borderColor, backgroundColor: theme.briefcaseOnlineButtonBackgroundColor },
      buttonText: { fontWeight: 'normal' },
      icon: { fontSize: 20, color },
    }) as const;
  // The border is made invisible through its colour, with no width set, so it can still take up
  // room, unlike the zero width of the bare buttons.
  const toolButton = {
    buttonType: 'secondary',
    button: { backgroundColor: transparent, borderColor: transparent },
    icon: { fontSize: 20 },
  };

  // The constant type makes the record read-only for the compiler, but nothing is frozen at run
  // time. The error text is a copy of the theme's font, so that extending it leaves the theme
  // alone.
  return {
    renderHeaderLogo: false,
    renderFooterLogo: true,
    listActionButton: rowButton(45),
    downloadStatusButton: rowButton(25),
    headerSeparator: { width: '100%', height: 1, backgroundColor: darkGrey },
    subHeaderPanel: { width: '100%', paddingHorizontal: 13, paddingVertical: 6, backgroundColor: darkGrey },
    subHeaderText: { fontWeight: 'bold', color: white },
    onlineButton: toggleButton(theme.briefcaseOnlineButtonBorderColor, theme.goingOnlineImageColor),
    offlineButton: toggleButton(theme.briefcaseOfflineButtonBorderColor, theme.goingOfflineImageColor),
    settingsButton: toolButton,
    deleteAllButton: toolButton,
    breifcaseOnOffHeaderContainer: { panelHeaderStyle: { backgroundColor: theme.briefcaseOnOffPanelBackgroundColor } },
    briefcaseButtonContainer: centredRow,
    downloadInfoContainer: centredRow,
    downloadDateLabel: { color: 'grey', fontWeight: 'normal', fontSize: 14 },
    briefcaseOfflineInfoPrompt: {
      outerView: { flex: 1 },
      innerView: { width: '100%', maxWidth: 480, alignSelf: 'center' },
      instructionBox: framed,
      instructionText: { fontSize: 18 },
      errorText: { ...theme.fonts.error },
    },
    notFoundDialogs: { container: framed, infoText: { fontSize: 18 } },
    deleteOfflineTransactionButton: { button: bare, icon: { fontSize: 24, color: 'red' } },
    getImageButton: {
      buttonType: 'secondary',
      button: {
        backgroundColor: transparent,
        borderRadius: 15,
        borderWidth: 1,
        borderColor: palette.fennickPallet27GreyLight,
        width: 150,
        alignSelf: 'center',
      },
      buttonText: {
        color: blue,
        fontWeight: 'bold',
        textAlign: 'center',
        fontFamily: fontFamily.withFallback(typography.baseFontFamily),
        fontSize: typography.baseFontSize,
      },
      icon: { color: blue },
    },
    panelHeaderStyle: { backgroundColor: palette.fennickPallet17GreenDarkest },
    columnHeading: { fontWeight: 'bold', color: white },
    inlineHeading: { fontWeight: 'bold', marginRight: 5 },
    workPackageColumn: { fontWeight: 'bold', color: blue },
    tabbedFooter: { width: '100%', flexDirection: 'row', backgroundColor: '#cdcfd0' },
  } as const;
}
