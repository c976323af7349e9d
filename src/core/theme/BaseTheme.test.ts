/*
 * Builds a theme from each set of overrides and compares a few of its members with what is
 * expected. The rows cover how one colour spreads to the members derived from it, which override
 * wins when two compete, how sizes given as text are read, and what becomes of values of the wrong
 * type. The logos and the app name come from static members of the class, which the test body
 * fills before it constructs the theme.
 */
import { BaseTheme } from './BaseTheme';

// A size of 0 becomes 0.01 for icons and fonts but stays 0 for a border width, while -1 and 1e9
// fall back to the defaults 1 and 16. A null image size is kept, whereas an object in its place
// gives 40. The login icon turns black on the light background #eaf6ef and white on a navy button,
// unless its own colour is given.
test.each([
  {
    overrides: {},
    theme: { buttonPrimaryBackgroundColor: '#004E72', avatarLineHeight: 50, navigationBarLineHeight: 22 },
  },
  {
    overrides: { colors: { primary: 'red' } },
    theme: {
      colors: { controls: 'red', buttons: 'red', info: '#004E72' },
      fonts: { buttonSecondary: { color: 'red' } },
      buttonIconSecondaryColor: 'red',
      loginBackgroundColor: 'red',
      workbenchLauncherTileBackgroundColor: '#004E72',
    },
  },
  {
    overrides: { colors: { primary: 'Navy' }, fonts: { fontFamily: 'Lato', error: { color: 'DarkRed' } } },
    theme: { navigationBarBackgroundColor: 'navy', fonts: { fontFamily: 'Lato', error: { color: 'darkred' } } },
  },
  {
    overrides: { inputUnderlineColor: 'red', textInputUnderlineColor: 'blue' },
    theme: { textInputUnderlineColor: 'red' },
  },
  {
    overrides: { listAlternatingColors: 'red', colors: { listAlternatingColors: 'blue' } },
    theme: { compactListAlternatingColors: 'red' },
  },
  {
    overrides: { selectorBorderWidth: 0, imageSizeList: null },
    theme: { dropDownBorderWidth: 0, imageSizeList: null },
  },
  {
    overrides: { fonts: { fontSizeNormal: 18, base: { color: 'red' }, error: { fontSize: 0, fontStyle: 'italic' } } },
    theme: { fonts: { listLoading: { color: 'red' }, error: { color: '#CC3524', fontSize: 18, fontStyle: 'italic' } } },
  },
  {
    overrides: {
      selectorBorderWidth: '2px',
      imageSizeList: 'big',
      fonts: { fontSizeNormal: '14px', error: { fontSize: '9' } },
    },
    theme: { dropDownBorderWidth: 2, imageSizeList: 40, fonts: { default: { fontSize: 14 }, error: { fontSize: 9 } } },
  },
  { overrides: { loginBackgroundColor: '#eaf6ef' }, theme: { loginSettingsIconColor: '#000000' } },
  {
    overrides: { loginBackgroundColor: '#eaf6ef', loginSettingsIconButtonBackgroundColor: 'navy' },
    theme: { loginSettingsIconColor: '#ffffff' },
  },
  {
    overrides: { loginBackgroundColor: '#eaf6ef', colors: { loginSettingsIconColor: 'yellow' } },
    theme: { loginSettingsIconColor: 'yellow' },
  },
  {
    overrides: { loginFormPanelColor: 'white', colors: { panel: '#14181d', fontDefault: '#f2f2f2' } },
    theme: { loginFormTextColor: '#000000', loginSettingsTextColor: '#f2f2f2' },
  },
  {
    overrides: { colors: 'red', fonts: null },
    theme: { colors: { primary: '#004E72' }, fonts: { fontSizeLarge: 25 } },
  },
  {
    overrides: { buttonIconSize: 0, drawerMenuItemTextSize: '0px', fonts: { fontSizeNormal: 0 } },
    theme: { buttonIconSize: 0.01, drawerMenuItemTextSize: 0.01, fonts: { default: { fontSize: 0.01 } } },
  },
  {
    overrides: { buttonIconSize: 1e9, selectorBorderWidth: -1, fonts: { fontSizeNormal: 5000 } },
    theme: { buttonIconSize: 16, dropDownBorderWidth: 1, fonts: { default: { fontSize: 16 } } },
  },
  {
    overrides: { appLogo: 'https://a/logo.png', bannerLogo: { uri: 'https://a/bar.png' }, appTopLogo: 7, appName: [] },
    theme: { appLogo: 'https://a/logo.png', bannerLogo: 2, appTopLogo: null, appName: 'Joro' },
  },
  {
    overrides: {
      loginBackgroundImage: {},
      loginFormTextColor: ['red'],
      drawerMenuItemFontWeight: 700,
      listAlternatingColors: 112233,
      imageSizeList: {},
    },
    theme: {
      loginBackgroundImage: null,
      loginFormTextColor: '#000000',
      drawerMenuItemFontWeight: '700',
      compactListAlternatingColors: '112233',
      imageSizeList: 40,
    },
  },
])('the overrides $overrides', ({ overrides, theme }) => {
  // As on a phone.
  Object.assign(BaseTheme, { appLogo: 1, bannerLogo: 2, appName: 'Joro' });
  // The constructor reads the static members at each call, so they must be set by now. Only the
  // listed members are compared. The top logo was not set above, so the unusable 7 leaves it null.
  expect(new BaseTheme(overrides)).toMatchObject(theme);
});
