/*
 * Gives the logic for moving about an app: the list of view names, the view shown by default, the
 * buttons of a top bar and a sidebar that slides. Clicks are passed to the owner's callbacks, and
 * no state is kept here. For the sidebar, sidebarLook works out the styles for one end of the
 * movement, which are then animated or written straight to the panel.
 */
import { animateElement, PANEL_DURATION } from '../animation';
import type { CoreContext } from '../context';

const idAccessor = 'viewName';

export const pavMasterCore = {
  idAccessor,
  getIdAccessor: () => idAccessor,
  // Each name becomes an object whose key is the one idAccessor holds, so the id can be found
  // again: 'home' gives an object with viewName 'home'.
  getItems: ({ props }: CoreContext<{ viewNames: readonly string[] }>) =>
    (props?.viewNames ?? []).map((viewName) => ({ viewName })),
};

type MasterDetail = CoreContext<{ isScreenWide: boolean; views: object }>;

export const pavMasterDetailCore = {
  // Takes the first key in object order, so the order of views matters; undefined when there are
  // none.
  getDefaultViewName: ({ props }: MasterDetail) => Object.keys(props?.views ?? {})[0],

  // For documents and products that build on this; nothing here calls it.
  getClassMap: ({ props }: MasterDetail) => ({ 'pav-master-detail--widescreen': !!props?.isScreenWide }),
};

type Topbar = CoreContext<{
  isSearching: boolean;
  showBackButton: boolean;
  showMenuButton: boolean;
  onBackPress: () => void;
  onMenuPress: () => void;
  onSearchPress: () => void;
}>;

export const pavTopbarCore = {
  // Searching hides both buttons, and the back button displaces the menu button when both are
  // asked for.
  getIsMenuButtonVisible: ({ props }: Topbar) => !!props?.showMenuButton && !props.showBackButton && !props.isSearching,
  getIsBackButtonVisible: ({ props }: Topbar) => !!props?.showBackButton && !props.isSearching,
  handleMenuButtonClick: ({ props }: Topbar) => props?.onMenuPress?.(),
  handleBackButtonClick: ({ props }: Topbar) => props?.onBackPress?.(),

  // For documents and products that build on this; nothing here calls these.
  getWrapperClassMap: ({ props }: Topbar) => ({ 'pav-topbar__wrapper--is-searching': !!props?.isSearching }),
  getActionSearchIcon: ({ props }: Topbar) => (props?.isSearching ? 'close' : 'search'),
  handleActionSearchClick: ({ props }: Topbar) => props?.onSearchPress?.(),
};

type Sidebar = CoreContext<{
  areIconsAlwaysVisible: boolean;
  isOnRight: boolean;
  isOpen: boolean;
  onIsOpenChange: (isOpen: boolean) => void;
}>;

type SidebarPanel = Sidebar & { panelEl: HTMLElement; isScreenWide?: boolean; duration?: number };

const sidebarStyles = {
  panelMarginLeftClosed: '-256px',
  panelMarginLeftOpen: '0',
  panelMarginRightClosed: '-256px',
  panelMarginRightOpen: '0',
  panelWidthClosed: '56px',
  panelWidthOpen: '256px',
};

export const pavSidebarCore = {
  animateElement,
  styles: sidebarStyles,
  handleOverlayClick: ({ props }: Sidebar) => props?.onIsOpenChange?.(false),

  // For documents and products that build on this; nothing here calls these.
  getClassMap: ({ props }: Sidebar) => ({
    'pav-sidebar--icons-always-visible': !!props?.areIconsAlwaysVisible,
    'pav-sidebar--open': !!props?.isOpen,
    'pav-sidebar--position-right': !!props?.isOnRight,
  }),
  runOpenAnimation: (context: SidebarPanel) => slideSidebar(context, 'Open'),
  runCloseAnimation: (context: SidebarPanel) => slideSidebar(context, 'Closed'),
  setOpenStyles: (context: SidebarPanel) => void Object.assign(context.panelEl.style, sidebarLook(context, 'Open')),
  setClosedStyles: (context: SidebarPanel) => void Object.assign(context.panelEl.style, sidebarLook(context, 'Closed')),
};

function slideSidebar(context: SidebarPanel, end: 'Open' | 'Closed'): void {
  const { panelEl: element, duration = PANEL_DURATION } = context;
  pavSidebarCore.animateElement({ element, duration, easing: 'easeInOutQuad', styles: sidebarLook(context, end) });
}

function sidebarLook({ props, isScreenWide }: SidebarPanel, end: 'Open' | 'Closed') {
  // Each return starts from all three cleared, so a margin or width left from another mode or side
  // does not linger.
  const cleared = { marginLeft: '', marginRight: '', width: '' };
  // With icons kept on a wide screen the panel narrows to 56px instead of leaving, whichever side
  // it is on; otherwise closing pushes it out by a margin of -256px on its own side.
  if (props?.areIconsAlwaysVisible && isScreenWide) return { ...cleared, width: sidebarStyles[`panelWidth${end}`] };
  if (props?.isOnRight) return { ...cleared, marginRight: sidebarStyles[`panelMarginRight${end}`] };
  return { ...cleared, marginLeft: sidebarStyles[`panelMarginLeft${end}`] };
}
