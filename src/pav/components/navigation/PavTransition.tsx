import { Component, Fragment, type ReactNode } from 'react';
import { Animated, View, type LayoutChangeEvent, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';
import { FocusPlace } from '@/device/focus/FocusPlace';
import { pavTransitionCore } from '../../core/logic/transitions';
import { easingOf, hasNativeDriver } from '../base/motion';
import { clipped, fillParent, type Styled } from '../base/styling';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';

/** What a page is made from. Any entry of a payload may be missing: going somewhere without one gives the empty one. */
export interface PageRequest<Payload> {
  payload: Partial<Payload>;
  goBack: (payload?: Partial<Payload>) => void;
  goForward: (payload?: Partial<Payload>) => void;
  reset: () => void;
}

interface Props<Payload> extends Styled {
  className?: string;
  /** Not read: every slide takes the core's time. */
  duration?: number;
  getPage?: (request: PageRequest<Payload>) => ReactNode;
  /** Not read. */
  getStyle?: () => object;
  /** Read at mount and by `reset`. */
  initialPayload: Partial<Payload>;
  pageStyle: StyleProp<ViewStyle>;
}

type Direction = 'forward' | 'back';

interface State<Payload> {
  payload: Partial<Payload>;
  /** Counts the pages shown, so that one never inherits the state of another of its type. */
  visit: number;
  slide?: { direction: Direction; prevPage: ReactNode; nextPage: ReactNode };
}

/** Shows one page at a time, and slides the next one in over it or the present one out. */
export class PavTransition<Payload extends object = Record<string, unknown>> extends Component<
  WithExtra<Props<Payload>, ViewProps>,
  State<Payload>
> {
  static defaultProps: Declared<Props<object>> = {
    className: undefined,
    duration: undefined,
    getPage: undefined,
    getStyle: undefined,
    initialPayload: {},
    pageStyle: {},
    style: {},
  };

  readonly core = pavTransitionCore;
  state: State<Payload> = { payload: this.props.initialPayload, visit: 0 };

  private readonly currentPage = new PagePlacement(1);
  private readonly nextPage = new PagePlacement(0);
  private width = 0;
  private startTimer?: ReturnType<typeof setTimeout>;

  componentDidUpdate(_props: unknown, before: State<Payload>) {
    const { slide } = this.state;
    if (slide === before.slide) return;
    clearTimeout(this.startTimer);
    // Placing a page also stops the run of an older slide.
    this.currentPage.place(1, 0);
    this.nextPage.place(slide ? 1 : 0, 0);
    if (slide?.direction === 'forward') this.animateSlideHorizontalForward();
    if (slide?.direction === 'back') this.animateSlideHorizontalBack();
    // A phone moves a placed view without drawing it anew, and would measure presses against where the slide left it.
    if (!slide) this.forceUpdate();
  }

  componentWillUnmount() {
    clearTimeout(this.startTimer);
  }

  render() {
    const { pageStyle, style } = this.props;
    const { payload, slide, visit } = this.state;
    const styles = getPavTransitionStyles();
    const isForward = slide?.direction === 'forward';
    const isTransitioning = !!slide;
    const blocker = showIf(isTransitioning)(
      <View style={styles.mouseBlocker} onStartShouldSetResponder={() => true} />,
    );
    return (
      <View style={[styles.base, style]} {...getExtraProps(this)} onLayout={this.handleLayout}>
        <FocusPlace content={isTransitioning ? visit - 1 : visit} />
        <Animated.View
          pointerEvents="box-none"
          style={[styles.currentPage, pageStyle, this.currentPage.style, { zIndex: isForward ? 1 : 2 }]}
        >
          <Fragment key={isTransitioning ? visit - 1 : visit}>
            {slide ? slide.prevPage : this.getPage(payload)}
          </Fragment>
          {blocker}
        </Animated.View>
        <Animated.View
          pointerEvents="box-none"
          style={[styles.nextPage, pageStyle, this.nextPage.style, { zIndex: isForward ? 2 : 1 }]}
        >
          <Fragment key={visit}>{slide?.nextPage}</Fragment>
          {blocker}
        </Animated.View>
      </View>
    );
  }

  readonly goForward = (payload: Partial<Payload> = {}) => this.handlePageTransition('forward', payload);
  readonly goBack = (payload: Partial<Payload> = {}) => this.handlePageTransition('back', payload);

  readonly reset = () =>
    this.setState(({ visit }, { initialPayload }) => ({ payload: initialPayload, slide: undefined, visit: visit + 1 }));

  private getPage(payload: Partial<Payload>) {
    const { goBack, goForward, reset } = this;
    return this.props.getPage?.({ goBack, goForward, reset, payload });
  }

  private handlePageTransition(direction: Direction, payload: Partial<Payload>) {
    this.setState((state) => ({
      payload,
      slide: { direction, prevPage: this.getPage(state.payload), nextPage: this.getPage(payload) },
      visit: state.visit + 1,
    }));
  }

  private animateSlideHorizontalForward() {
    this.nextPage.place(this.core.styles.opacityFadeOut, this.width);
    this.runSoon(this.nextPage.moveTo(this.core.styles.opacityFadeIn, 0));
  }

  private animateSlideHorizontalBack() {
    this.runSoon(this.currentPage.moveTo(this.core.styles.opacityFadeOut, this.width));
  }

  /** Waits a turn, so that drawing the new page does not eat the first frames. */
  private runSoon(animation: Animated.CompositeAnimation) {
    const { slide } = this.state;
    const end = () => this.setState((state) => (state.slide === slide ? { slide: undefined } : null));
    this.startTimer = setTimeout(() => animation.start(end));
  }

  private readonly handleLayout = (event: LayoutChangeEvent) => {
    this.width = event.nativeEvent.layout.width;
    this.props.onLayout?.(event);
  };
}

/** Where one of the two page views is, and how bright. */
class PagePlacement {
  private readonly opacity: Animated.Value;
  private readonly positionX = new Animated.Value(0);

  constructor(opacity: number) {
    this.opacity = new Animated.Value(opacity);
  }

  get style() {
    return { opacity: this.opacity, transform: [{ translateX: this.positionX }] };
  }

  place(opacity: number, positionX: number) {
    this.opacity.setValue(opacity);
    this.positionX.setValue(positionX);
  }

  moveTo(opacity: number, positionX: number) {
    const { duration, easing } = pavTransitionCore.styles;
    const timing = { duration, easing: easingOf(easing), useNativeDriver: hasNativeDriver };
    return Animated.parallel([
      Animated.timing(this.opacity, { ...timing, toValue: opacity }),
      Animated.timing(this.positionX, { ...timing, toValue: positionX }),
    ]);
  }
}

const getPavTransitionStyles = () => ({
  base: { flex: 1, ...clipped },
  currentPage: { flex: 1 },
  nextPage: fillParent,
  mouseBlocker: { ...fillParent, zIndex: 9999 },
});
