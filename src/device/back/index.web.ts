import type { Back } from './types';

let handlers: { handle: () => boolean }[] = [];
let isGuarding = false;

/** A guard entry lies on top of the browser's history. "Back" takes it off; a handled press puts it on again. */
export const back: Back = {
  listen(handle) {
    if (!isGuarding) startGuarding();
    const handler = { handle };
    handlers = [handler, ...handlers];
    return () => {
      handlers = handlers.filter((other) => other !== handler);
    };
  },
};

function startGuarding() {
  isGuarding = true;
  guard();
  // A user who tried to leave where there is no earlier page, or who comes back, goes on working here.
  for (const event of ['pageshow', 'pointerdown']) addEventListener(event, guard, { capture: true });
  addEventListener('popstate', () => {
    if (isGuarded()) return;
    if (handlers.some(({ handle }) => handle())) guard();
    else history.back();
  });
}

const isGuarded = () => history.state?.isGuard === true;

function guard() {
  if (!isGuarded()) history.pushState({ isGuard: true }, '');
}
