/*
 * Shows a dialog over a dimmed parent, either filling it or as a centred box. The owner holds
 * `isOpen`; one animated flag follows it and drives both the dimming and the window's vertical
 * slide. Styles are worked out once for each render, from the props and the current window, and
 * handed to the methods that draw header, content and actions. The buttons and the layer's own way
 * of closing end in `handleCancel` or `handleSubmit`, which leave the rest to the shared core.
 */
import type { ReactNode } from 'react';
import { Animated, Dimensions, Keyboard, ScrollView, View, type ViewProps } from 'react-native';
import { Layer } from '@/device/layers/Layer';
import { outOfReachIf } from '@/device/layers/outOfReachIf';
import { PANEL_DURATION } from '../../core/animation';
import { calculateMarginTop, createModalCore, modalEnds } from '../../core/logic/modal';
import { PavButton } from '../actions/PavButton';
import { PavIconButton } from '../actions/PavIconButton';
import { AnimatedFlag, easingOf, hasNativeDriver } from '../base/motion';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { centered, clipped, fillParent, row, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables, themeNamed, zIndexVariables } from '../themes';
import { PavTextTitle } from '../Typography';
import {
  getExtraProps,
  getIOSElevation,
  includeIf,
  pavScreenOrientation,
  showIf,
  type Declared,
  type WithExtra,
} from '../utilities';
import { PavToolbar } from './PavToolbar';

interface Props extends Styled {
  cancelText: string;
  children: ReactNode;
  className?: string;
  isContentPadded: boolean;
  isOpen: boolean;
  /** A centred box with a row of actions. Otherwise the window fills its parent and has its buttons in the header. */
  isScreenWide: boolean;
  isScrollDisabled: boolean;
  onCancel?: () => void;
  onSubmit?: () => void;
  /**
   * Has an effect only with `isScreenWide`, as the other form has no row of actions.
   */
  showActions: boolean;
  /** Without it the narrow header has only a back arrow, which submits. */
  showCancelButton: boolean;
  /**
   * Hiding it in the form that fills its parent also removes that form's buttons, and leaves just
   * the layer's `onClose`.
   */
  showHeader: boolean;
  submitText: string;
  titleText?: string;
}

/**
 * `as const` makes this a tuple of four numbers instead of an array of any length.
 */
const animationBezierCurve = [0.25, 0.46, 0.45, 0.94] as const;

/** Not the `pavModalCore` that the core package exports: this one has another curve, and other names for it. */
const pavModalCore = createModalCore(animationBezierCurve, {
  styles: { ...modalEnds, animationBezierCurve, animationDuration: PANEL_DURATION },
  calculateWindowMarginTopClosed: calculateMarginTop,
});

/** A window over its dimmed parent. It stays mounted while closed, and never closes itself. */
export class PavModal extends ResponsiveComponent<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = {
    cancelText: 'Cancel',
    children: [],
    className: undefined,
    isContentPadded: false,
    isOpen: false,
    isScreenWide: false,
    isScrollDisabled: false,
    onCancel: undefined,
    onSubmit: undefined,
    showActions: true,
    showCancelButton: true,
    showHeader: true,
    style: undefined,
    submitText: 'Ok',
    titleText: undefined,
  };

  /**
   * Has to stay above `opening`, whose initializer reads it: class fields are set in the order
   * they are written.
   */
  readonly core = pavModalCore;

  private readonly opening = new AnimatedFlag(this.props.isOpen, {
    duration: this.core.styles.animationDuration,
    easing: easingOf(this.core.styles.animationBezierCurve),
    useNativeDriver: hasNativeDriver,
  });

  /**
   * Compares with the props before, so the keyboard goes only at the step from open to closed. A
   * closed modal that renders again must not take the keyboard from a field elsewhere.
   */
  componentDidUpdate(before: Props) {
    this.opening.follow(this.props.isOpen);
    // A field in it stays mounted, so on a phone it would keep the focus and go on taking keys.
    if (before.isOpen && !this.props.isOpen) Keyboard.dismiss();
  }

  render() {
    const { isOpen, isScreenWide, showActions, showCancelButton, showHeader, style, titleText } = this.props;
    // Read at each render, so the limits of the box and the start of the slide fit a window that
    // has been resized or turned.
    const { width: screenWidth, height: screenHeight } = Dimensions.get('window');
    const state = { isLandscape: pavScreenOrientation.isLandscape() };
    const styles = getPavModalStyles({ props: this.props, state, screenWidth, screenHeight });
    const { overlayOpacityClosed, overlayOpacityOpen, windowMarginTopOpen } = this.core.styles;
    const overlayOpacity = this.opening.between(overlayOpacityClosed, overlayOpacityOpen);
    // The closed end depends on the height of the screen. Despite its name, the value goes into
    // `translateY`, because the native driver can run transforms but not margins.
    const windowMarginTop = this.opening.between(
      this.core.calculateWindowMarginTopClosed({ screenHeight }),
      windowMarginTopOpen,
    );
    // The order of the layer's props matters: `isOpen`, `onClose` and what puts a closed modal out
    // of reach come after the extra props, so a caller cannot replace them. Without a cancel
    // button the layer's `onClose` submits, just as the back arrow does. The overlay stands before
    // the window and is therefore drawn beneath it.
    return (
      <Layer
        style={[styles.base, style]}
        {...getExtraProps(this)}
        {...outOfReachIf(!isOpen)}
        isOpen={isOpen}
        onClose={showCancelButton ? this.handleCancel : this.handleSubmit}
      >
        <Animated.View style={[styles.overlay, { opacity: overlayOpacity }]} />
        <Animated.View
          role="dialog"
          aria-label={titleText}
          style={[styles.window, { transform: [{ translateY: windowMarginTop }] }]}
        >
          {showIf(showHeader)(() => this.renderHeader(styles))}
          {this.renderContent(styles)}
          {showIf(showActions && isScreenWide)(() => this.renderActions(styles))}
        </Animated.View>
      </Layer>
    );
  }

  /**
   * Three forms come from two props. A box has the title alone, since its buttons are in the
   * actions. A filling window with cancel has a close icon, the title and the submit button;
   * without cancel it has the back arrow and the title.
   */
  private renderHeader(styles: Styles) {
    const { isScreenWide, showCancelButton, submitText, titleText } = this.props;
    // `showIf` gives back a function, so one condition can serve both the close icon and the
    // submit button, which have to appear together.
    const ifCancelable = showIf(!isScreenWide && showCancelButton);
    return (
      <PavToolbar position="top" style={styles.header}>
        {showIf(!isScreenWide && !showCancelButton)(
          <PavIconButton iconName="arrow-left" onPress={this.handleSubmit} style={styles.headerBackButton} />,
        )}
        {ifCancelable(<PavIconButton iconName="close" onPress={this.handleCancel} style={styles.headerCloseButton} />)}
        <PavTextTitle numberOfLines={1} style={styles.title}>
          {titleText}
        </PavTextTitle>
        {ifCancelable(
          <PavButton
            appearance="text"
            text={submitText}
            onPress={this.handleSubmit}
            style={styles.headerButtonSubmit}
          />,
        )}
      </PavToolbar>
    );
  }

  /**
   * Content that scrolls by itself needs `isScrollDisabled`, which gives it a plain view of
   * limited height. That branch also goes without the `scrolled` padding, which belongs to the
   * scrolled content and moves with it. With "handled", a tap on a button inside works at once
   * while the keyboard is up, instead of just closing the keyboard.
   */
  private renderContent(styles: Styles) {
    const { children, isScrollDisabled } = this.props;
    if (isScrollDisabled) return <View style={styles.content}>{children}</View>;
    return (
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        style={styles.content}
        contentContainerStyle={styles.scrolled}
      >
        {children}
      </ScrollView>
    );
  }

  /**
   * Drawn for the box alone. Without `showCancelButton`, submitting is the one action left.
   */
  private renderActions(styles: Styles) {
    const { cancelText, showCancelButton, submitText } = this.props;
    return (
      <PavToolbar style={styles.actions}>
        <View style={styles.actionsButtons}>
          {showIf(showCancelButton)(<PavButton appearance="text" text={cancelText} onPress={this.handleCancel} />)}
          <PavButton appearance="text" isPrimary text={submitText} onPress={this.handleSubmit} />
        </View>
      </PavToolbar>
    );
  }

  /**
   * Fields rather than methods, so they keep `this` and stay the same functions from one render to
   * the next.
   */
  readonly handleCancel = () => this.core.handleCancel(this);
  readonly handleSubmit = () => this.core.handleSubmit(this);
}

type Context = StyleContext<Props> & { state?: { isLandscape: boolean }; screenWidth?: number; screenHeight?: number };
type Styles = ReturnType<typeof getPavModalStyles>;

/**
 * The defaults let it be called with nothing: an infinite height makes `minHeight` 240. Otherwise
 * that is 0.9 of the height less two bars, once this falls below 240, so the content fits in the
 * box's limit of 90%. A box is as high as its content and shrinks at that limit, while a filling
 * window gives its content all the space that is left.
 */
function getPavModalStyles({ props = {}, state, screenWidth = 420, screenHeight = Infinity, themeName }: Context = {}) {
  const { isContentPadded, isOpen, isScreenWide } = props;
  const { borderRadius, heightEntity, marginL, marginM, marginS, maxWidthMobile } = layoutVariables;
  const { backgroundColor } = themeNamed(themeName);
  // The least width is 280 unless the window is narrower than 0.9 × 280 = 252: a window 250 wide
  // gives 0.9 × 250 = 225.
  const box = {
    flexShrink: 1,
    borderRadius,
    maxHeight: '90%',
    maxWidth: screenWidth > 0.9 * maxWidthMobile ? 0.9 * screenWidth : maxWidthMobile,
    minWidth: screenWidth < 0.9 * 280 ? 0.9 * screenWidth : 280,
  } as const;
  // On a phone that lies on its side, the content gives way to the box's two bars.
  const minHeight = Math.min(240, 0.9 * screenHeight - 2 * heightEntity);
  return {
    base: [
      { ...fillParent, ...centered, flexDirection: 'row', zIndex: zIndexVariables.zIndexModal, elevation: 4 } as const,
      clipped,
      // A browser would draw the shadow round the parent of a closed modal.
      includeIf(isOpen)(getIOSElevation(4)),
    ],
    overlay: [fillParent, { backgroundColor: 'black' }],
    window: [{ backgroundColor, overflow: 'hidden' } as const, isScreenWide ? box : fillParent],
    header: [{ backgroundColor }],
    headerBackButton: [{ marginRight: marginS }],
    headerCloseButton: [{ marginRight: marginS }],
    headerButtonSubmit: [{ marginLeft: 'auto' } as const],
    title: [{ flexShrink: 1 }],
    content: [
      { minHeight, width: '100%' } as const,
      isScreenWide ? { flexShrink: 1 } : { flex: 1 },
      includeIf(isScreenWide && isContentPadded)({
        paddingVertical: marginM,
        paddingHorizontal: state?.isLandscape ? 24 : marginM,
      }),
    ],
    scrolled: [includeIf(isContentPadded)({ paddingBottom: marginL })],
    actions: [{ backgroundColor, paddingHorizontal: marginS }],
    actionsButtons: [row, { marginLeft: 'auto' } as const],
  };
}
