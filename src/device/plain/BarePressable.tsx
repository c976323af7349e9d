import { Component, type KeyboardEvent, type MouseEvent, type PointerEvent, type SyntheticEvent } from 'react';
import { attributesOver } from './attributesOver';
import { bareStyles } from './bareStyles';
import { Press } from './Press';
import type { PlainPressableProps } from './types';

const RIGHT_BUTTON = 2;
const attributesOf = attributesOver([bareStyles.view$raw, bareStyles.pressable]);

/** One element, which listens to nothing of its own until a finger is on it. */
export class BarePressable extends Component<PlainPressableProps, { pressed: boolean }> {
  state = { pressed: false };

  private press?: Press;

  componentWillUnmount() {
    this.press?.end();
  }

  render() {
    const { props, state } = this;
    const { top, children } = props;
    const handlers = props.isInert ? undefined : this.handlers;
    const { className, style } = attributesOf(state.pressed ? [props.style, props.pressedStyle] : props.style);
    return (
      <div
        role={props.role}
        data-item={props.item}
        aria-label={props['aria-label']}
        aria-selected={props['aria-selected']}
        aria-expanded={props['aria-expanded']}
        tabIndex={props.isInert ? -1 : 0}
        className={className}
        style={top === undefined ? style : { ...style, top }}
        {...handlers}
      >
        {typeof children === 'function' ? children(state) : children}
      </div>
    );
  }

  private readonly begin = (event: PointerEvent) => {
    this.press?.end();
    this.press = undefined;
    if (!isOwn(event) || !event.isPrimary || event.button !== 0) return;
    this.press = new Press(event.nativeEvent, {
      onShow: (pressed) => this.setState({ pressed }),
      onHold: this.props.onLongPress && (() => this.props.onLongPress?.()),
    });
  };

  private readonly click = (event: MouseEvent) => {
    // A screen reader clicks without a pointer, so an earlier press says nothing about it.
    if (isOwn(event) && (event.detail === 0 || !this.press?.isSpent)) this.props.onPress();
  };

  private readonly pressKey = (event: KeyboardEvent) => {
    const isPress = event.key === 'Enter' || (event.key === ' ' && this.props.role === 'button');
    if (!isPress || event.target !== event.currentTarget) return;
    event.preventDefault();
    if (!event.repeat) this.props.onPress();
  };

  /** A held finger raises this event too, around the time of its long press. */
  private readonly offerMenu = (event: MouseEvent) => {
    const { onLongPress } = this.props;
    if (!onLongPress || !isInside(event) || (event.target as Element).closest('input, textarea')) return;
    event.preventDefault();
    if (event.button === RIGHT_BUTTON) onLongPress();
  };

  /** A browser turns the lifted finger into a click, which would land on the menu that the long press has opened. */
  private readonly liftFinger = (event: SyntheticEvent) => {
    if (this.press?.isSpent && isOwn(event) && event.cancelable) event.preventDefault();
  };

  private readonly handlers = {
    onPointerDown: this.begin,
    onClick: this.click,
    onKeyDown: this.pressKey,
    onContextMenu: this.offerMenu,
    onTouchEnd: this.liftFinger,
  };
}

const isOwn = ({ target, currentTarget }: SyntheticEvent) =>
  (target as Element).closest('[tabindex], a, button, input, select, textarea') === currentTarget;

/** React also brings the events of a window that something inside has opened. */
const isInside = ({ target, currentTarget }: SyntheticEvent) => currentTarget.contains(target as Node);
