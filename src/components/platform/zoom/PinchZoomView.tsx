/*
 * Turns touches from React Native's responder system into callbacks for pinches and drags. When
 * the gesture is granted, two fingers start a `Pinch`; later moves go to it, at once or through a
 * timer, or to `onPan` if there is none. Release and termination both lead to `end`, which clears
 * pinch and timer. The scale outlives the pinch, so the next one carries on from the last report.
 */
import { Component, type ReactNode } from 'react';
import {
  type GestureResponderEvent,
  PanResponder,
  type PanResponderGestureState,
  View,
  type ViewStyle,
} from 'react-native';
import { browserStyle } from '@/device/browserStyle';
import { touches } from '@/device/touches';
import { type Distance, distanceOf, Pinch, type PinchSettings, type PinchState } from './Pinch';
import { ScaleIndicator } from './ScaleIndicator';

interface Props extends PinchSettings {
  /** The scale that the next pinch starts from; a pinch carries it on until another is given. */
  scale?: number;
  /** At most one report in this many milliseconds. */
  debounce?: number;
  /**
   * `true` shows the `ScaleIndicator`; a function draws its own from the scale, where 1 is 100%.
   */
  renderIndicator?: boolean | ((scale: number) => ReactNode);
  onPinchZoomStart?: (state: PinchState) => void;
  onPinchZoom?: (state: PinchState) => void;
  onPinchZoomEnd?: (state: PinchState) => void;
  panEnabled?: boolean;
  onPan?: (gesture: PanResponderGestureState, scale: number) => void;
  onPanRelease?: () => void;
  contextStyles?: { container?: ViewStyle };
  testID?: string;
  children?: ReactNode;
}

/** A finger may move this far and still tap. */
const PAN_THRESHOLD = 2;

/** Reports two-finger pinches over its children and, if asked to, one-finger drags. It scales nothing itself. */
export class PinchZoomView extends Component<Props, { shownScale?: number }> {
  /**
   * Undefined hides the indicator; it gets a value with the first report of a pinch and loses it
   * in `end`.
   */
  state: { shownScale?: number } = {};

  /**
   * A plain field and not state, since nothing drawn here depends on it.
   */
  private scale = this.props.scale ?? 1;
  private pinch?: Pinch;
  private stopFollowing?: () => void;
  private timer?: ReturnType<typeof setTimeout>;

  private readonly responder = PanResponder.create({
    onStartShouldSetPanResponder: isPinch,
    // A single finger is claimed only once it moves, so a tap still reaches the children. With the
    // threshold of 2, a `dx` of 2 is still a tap and 3 is a drag.
    onMoveShouldSetPanResponder: (event, { dx, dy }) =>
      isPinch(event) || (!!this.props.panEnabled && Math.max(Math.abs(dx), Math.abs(dy)) > PAN_THRESHOLD),
    onPanResponderGrant: (event) => this.start(event),
    onPanResponderMove: (event, gesture) => this.move(event, gesture),
    onPanResponderRelease: () => this.end(),
    onPanResponderTerminate: () => this.end(),
    // What scrolls under the two fingers while they pinch must not end the pinch.
    onPanResponderTerminationRequest: () => !this.pinch,
  });

  componentDidUpdate(previous: Props) {
    // Only a changed prop counts. A redraw with the same one, such as the indicator causes, must
    // not undo the scale that the pinch has reached.
    if (previous.scale !== this.props.scale) this.scale = this.props.scale ?? 1;
  }

  componentWillUnmount() {
    // A report still waiting would otherwise call back, and set state, after the view is gone.
    clearTimeout(this.timer);
    this.stopFollowing?.();
  }

  render() {
    const { renderIndicator, contextStyles, testID, children } = this.props;
    const { shownScale } = this.state;
    return (
      <View {...this.responder.panHandlers} testID={testID} style={[noPageZoom, contextStyles?.container]}>
        {children}
        {shownScale !== undefined &&
          (typeof renderIndicator === 'function' ? renderIndicator(shownScale) : <ScaleIndicator scale={shownScale} />)}
      </View>
    );
  }

  private start(event: GestureResponderEvent) {
    const distance = distanceOf(event.nativeEvent.touches);
    // A one-finger drag is granted here too, and starts no pinch. If a second finger joins it,
    // `move` calls this method again.
    if (!distance) return;
    this.stopFollowing = touches.follow(event);
    this.pinch = new Pinch(distance, this.scale);
    this.props.onPinchZoomStart?.(this.pinch.state);
  }

  /**
   * With `debounce` the first move sets the timer and later ones leave it alone until it fires, so
   * reports keep coming during a long pinch instead of waiting for the fingers to rest.
   */
  private move(event: GestureResponderEvent, gesture: PanResponderGestureState) {
    const distance = distanceOf(event.nativeEvent.touches);
    const { panEnabled, onPan, debounce } = this.props;
    // A pinch that loses one finger does not become a drag: `onPan` stays silent until `end` has
    // cleared the pinch.
    if (!distance) {
      if (panEnabled && !this.pinch) onPan?.(gesture, this.scale);
    } else if (!this.pinch) this.start(event);
    else if (!debounce) this.report(distance);
    else this.timer ??= setTimeout(() => this.report(distance), debounce);
  }

  private report(distance: Distance) {
    // Cleared before the move is judged, so that the next move can set a new timer even if this
    // one is not reported.
    this.timer = undefined;
    const state = this.pinch?.move(distance, this.props);
    if (!state) return;
    this.scale = state.scale;
    if (this.props.renderIndicator) this.setState({ shownScale: state.scale });
    this.props.onPinchZoom?.(state);
  }

  private end() {
    // The pinch is taken out first because `onPinchZoomEnd` needs its last state after the field
    // is cleared.
    const { pinch, props } = this;
    clearTimeout(this.timer);
    this.stopFollowing?.();
    this.timer = this.pinch = undefined;
    if (props.renderIndicator) this.setState({ shownScale: undefined });
    if (pinch) props.onPinchZoomEnd?.(pinch.state);
    // This follows a pinch as well as a drag. `ZoomableContainer` relies on that to forget the
    // offset it noted when either began.
    if (props.panEnabled) props.onPanRelease?.();
  }
}

const isPinch = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.touches.length === 2;

/** Without this a browser takes the pinch for itself and enlarges the whole page. */
const noPageZoom = browserStyle({ touchAction: 'pan-x pan-y' });
