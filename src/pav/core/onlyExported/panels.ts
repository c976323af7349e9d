/*
 * Holds the logic of popups and sliding panels: their classes, their open and closed looks, and
 * the animation between the two. A popup is placed by `snap` and asks to be closed through
 * `onIsOpenChange`; it does not change `isOpen` itself. The overlay, cover, push and icon panels
 * all come from `createPanelCore` and differ in the look they give for each end. Each animated
 * core carries `animateElement` as a member and calls it from there, so it can be replaced on that
 * core alone.
 */
import type { ElementAnimation } from '@/device/pageElements/types';
import { animateElement, PANEL_DURATION } from '../animation';
import { stopEvent, type CoreContext, type WithEvent } from '../context';
import { snap, type Anchors } from './placement';

type Popup = CoreContext<
  Anchors & {
    areClicksOutsideBlocked: boolean;
    fitTargetWidth: boolean;
    isAnimationEnabled: boolean;
    isOpen: boolean;
    target: HTMLElement;
    /** A click closes the popup, not the mouse button's going down. */
    useClickEvent: boolean;
    onIsOpenChange: (isOpen: boolean) => void;
  }
> &
  WithEvent;

type PopupElement = Popup & { popupEl: HTMLElement };

const popupStyles = {
  popupOpacityClosed: '0',
  popupOpacityOpen: '1',
  popupMarginTopClosed: '-16px',
  popupMarginTopOpen: '0',
};
const openPopup = { marginTop: popupStyles.popupMarginTopOpen, opacity: popupStyles.popupOpacityOpen };
const closedPopup = { marginTop: popupStyles.popupMarginTopClosed, opacity: popupStyles.popupOpacityClosed };

/**
 * The empty text means no width of its own, which lets the popup keep its natural size.
 */
const getPopupWidth = ({ props }: Popup) => (props?.fitTargetWidth && props.target ? props.target.offsetWidth : '');

export const pavPopupCore = {
  animateElement,
  styles: popupStyles,
  getClassMap: ({ props }: Popup) => ({
    'pav-popup--clicks-outside-blocked': !!props?.areClicksOutsideBlocked,
    'pav-popup--open': !!props?.isOpen,
  }),
  getPopupWidth,
  // This and `handleMouseDown` test the same flag in opposite ways, so both can be bound and one
  // press closes the popup once.
  handleClick(context: Popup) {
    if (context.props?.useClickEvent) dismissPopup(context);
  },
  handleMouseDown(context: Popup) {
    if (!context.props?.useClickEvent) dismissPopup(context);
  },
  runOpenAnimation: (context: PopupElement) => movePopup(context, openPopup),
  runCloseAnimation: (context: PopupElement) => movePopup(context, closedPopup),
  // Writes the end look at once, without an animation; `setClosedStyles` does the same for the
  // other end.
  setOpenStyles: ({ popupEl }: PopupElement) => void Object.assign(popupEl.style, openPopup),
  setClosedStyles: ({ popupEl }: PopupElement) => void Object.assign(popupEl.style, closedPopup),
  updatePopupLocation({ props, popupEl }: PopupElement) {
    // Without a target the popup's styles stay as they are.
    if (!props?.target) return;
    // The defaults join the top right corners, while `snap` by itself would join the top left
    // ones. With a target from 100 to 180 and a popup 30 wide, the left edge comes to 150.
    snap({
      desiredWidth: getPopupWidth({ props }),
      popupEl,
      popupHorizontal: props.popupHorizontal ?? 'right',
      popupVertical: props.popupVertical ?? 'top',
      targetEl: props.target,
      targetHorizontal: props.targetHorizontal ?? 'right',
      targetVertical: props.targetVertical ?? 'top',
    });
  },
};

function dismissPopup({ props, e }: Popup) {
  stopEvent(e);
  props?.onIsOpenChange?.(false);
}

function movePopup({ props, popupEl }: PopupElement, styles: Look): void {
  // Animation is on unless the prop is exactly false; a missing prop still animates. A duration of
  // 0 goes through the same call, so the end styles are set in one place.
  const duration = props?.isAnimationEnabled === false ? 0 : PANEL_DURATION;
  pavPopupCore.animateElement({ element: popupEl, duration, easing: 'easeInOutQuad', styles });
}

export const pavPopupInputCore = {
  handlePopupIsOpenChange: ({
    props,
    isOpen = false,
  }: CoreContext<{ onIsPopupOpenChange: (isOpen: boolean) => void }> & { isOpen?: boolean }) =>
    props?.onIsPopupOpenChange?.(isOpen),
};

type Panel = CoreContext<{
  isInternalScrollEnabled: boolean;
  isOnRight: boolean;
  isOpen: boolean;
  onIsOpenChange: (isOpen: boolean) => void;
}>;

type Look = ElementAnimation['styles'];
type End = 'Open' | 'Closed';

/**
 * The keys end in `Open` or `Closed` because the looks are found by joining a name with an `End`.
 * Renaming a key breaks that lookup; the same holds for `margins` and `widths`.
 */
const overlayStyles = { opacityClosed: 0, opacityOpen: 0.5 };

export const pavOverlayCore = createPanelCore((end) => ({ opacity: overlayStyles[`opacity${end}`] }), {
  styles: overlayStyles,
  getClassMap: ({ props }: Panel) => ({ 'pav-overlay--open': !!props?.isOpen }),
});

const margins = { marginLeftClosed: -256, marginLeftOpen: 0, marginRightClosed: -256, marginRightOpen: 0 };

/**
 * The margin of the other side is cleared, so a panel that changes sides keeps no offset from the
 * old one. A closed panel on the right gets `marginRight` -256 and an empty `marginLeft`.
 */
const marginsAt = (end: End, { props }: Panel) =>
  props?.isOnRight
    ? { marginLeft: '', marginRight: margins[`marginRight${end}`] }
    : { marginLeft: margins[`marginLeft${end}`], marginRight: '' };

export const pavCoverPanelCore = createPanelCore(marginsAt, {
  styles: margins,
  getClassMap: ({ props }: Panel) => ({
    'pav-cover-panel--on-right': !!props?.isOnRight,
    'pav-cover-panel--open': !!props?.isOpen,
  }),
});

export const pavPushPanelCore = createPanelCore(marginsAt, { styles: margins });

const widths = { widthClosed: 56, widthOpen: 256 };

export const pavIconPanelCore = createPanelCore((end) => ({ width: widths[`width${end}`] }), { styles: widths });

/**
 * Asks without looking at `isOpen`, so a change of screen size reports false for a closed panel
 * too.
 */
const askToClose = ({ props }: Panel) => props?.onIsOpenChange?.(false);

export const pavDetailsPanelCore = {
  getClassMap: ({ props }: Panel) => ({
    'pav-details-panel--no-scroll': props?.isInternalScrollEnabled === false,
    'pav-details-panel--open': !!props?.isOpen,
  }),
  handleCloseButtonClick: askToClose,
  handleScreenSizeChange: askToClose,
};

/** The core of something that moves one element between two looks. */
function createPanelCore<Members extends object>(lookAt: (end: End, context: Panel) => Look, ownMembers: Members) {
  // `core` is declared further down, which works because it is read when an animation runs, not
  // while the core is being built.
  const runTo =
    (end: End) =>
    ({ props, el, duration = PANEL_DURATION }: Panel & { el: HTMLElement; duration?: number }): void =>
      core.animateElement({ element: el, duration, easing: 'easeInOutQuad', styles: lookAt(end, { props }) });
  // The own members are spread first, so one named like an animation member would be overwritten.
  const core = { ...ownMembers, animateElement, runOpenAnimation: runTo('Open'), runCloseAnimation: runTo('Closed') };
  return core;
}
