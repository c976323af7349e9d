/**
 * The one argument of a core's function. A component is such a record itself, so it hands in `this` where nothing
 * else is asked for. Any prop, and any entry of the state, may be missing.
 */
export interface CoreContext<Props = object, State = object> {
  props?: Partial<Props>;
  state?: Partial<State>;
}

/** What cores use of a press, a click, a key or a change in a field. */
export interface CoreEvent {
  preventDefault(): void;
  stopPropagation(): void;
  keyCode?: number;
}

/** The context of a handler that an event has called. */
export interface WithEvent<Event = CoreEvent> {
  e?: Event;
}

/** An entry of a menu. */
export interface NamedAction {
  text?: string;
  action?(...args: unknown[]): void;
}

/** The height of a row in a menu or among choices. */
export const ROW_HEIGHT = 48;

export const keyCodes = { enter: 13, escape: 27, left: 37, up: 38, right: 39, down: 40 };

export function stopEvent(e?: CoreEvent) {
  e?.preventDefault();
  e?.stopPropagation();
}

/** The chevron of something that folds. */
export const chevronOf = (isOpen?: boolean) => (isOpen ? 'chevron-up' : 'chevron-down');

/** The style of a body that stays in the page while it is folded. */
export const foldStyleOf = (isOpen?: boolean) => ({ height: isOpen ? 'auto' : '0' });
