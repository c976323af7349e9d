import { MAX_WIDTH_MOBILE } from '../core/screen';
import { darkThemeVariables, lightThemeVariables } from '../core/tokens/themes';

export { darkThemeVariables, lightThemeVariables };
export type { Theme } from '../core/tokens/themes';

/** The dark set for exactly "dark", the light one for any other name. */
export const themeNamed = (name?: string) => (name === 'dark' ? darkThemeVariables : lightThemeVariables);

export const layoutVariables = {
  borderRadius: 2,
  borderWidth: 1,
  heightComponent: 48,
  heightEntity: 56,
  heightInput: 40,
  marginXS: 4,
  marginS: 8,
  marginM: 16,
  marginL: 32,
  maxWidthMobile: MAX_WIDTH_MOBILE,

  // For documents and products that build on this; nothing here reads these.
  borderRadiusCircular: '100%',
  breakpoint: 768,
  marginXL: 64,
  minWidthWidescreen: MAX_WIDTH_MOBILE + 1,
};

export const zIndexVariables = {
  zIndexSidebar: 200,
  zIndexTopbar: 300,
  zIndexModal: 450,

  // For documents and products that build on this; nothing here reads these.
  zIndex1: 50,
  zIndex2: 100,
  zIndex3: 150,
  zIndex4: 200,
  zIndex5: 250,
  zIndex6: 300,
  zIndex7: 350,
  zIndex8: 400,
  zIndex9: 450,
  zIndexDataTableColumnHeader: 100,
  zIndexDropdownListPopup: 50,
  zIndexOverlay: 250,
  zIndexFilterPanel: 300,
  zIndexDetailsPanel: 350,
  zIndexNotificationPanel: 400,
  zIndexPopup: 450,
  zIndexDialog: 450,
  zIndexOverflowButtonOverlay: 450,
  zIndexTabsOverlay: 450,
  zIndexOverflowButtonPopup: 450,
  zIndexTabsPopup: 450,
};
