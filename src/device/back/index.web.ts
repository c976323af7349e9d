import { openLayers } from '@/device/layers/openLayers';
import { backHandlers } from './handlers';
import type { Back } from './types';

let isGuarding = false;

/** A guard entry lies on top of the browser's history. "Back" takes it off; a handled press puts it on again. */
export const back: Back = {
  listen(handle) {
    if (!isGuarding) startGuarding();
    return backHandlers.listen(handle);
  },
};

function startGuarding() {
  isGuarding = true;
  guard();
  // A user who tried to leave where there is no earlier page, or who comes back, goes on working here.
  for (const event of ['pageshow', 'pointerdown']) addEventListener(event, guard, { capture: true });
  addEventListener('popstate', () => {
    if (isGuarded()) return;
    if (backHandlers.press()) guard();
    else history.back();
  });
  // Text fields stop the event on its way up.
  addEventListener('keydown', closeOnEscape, { capture: true });
}

/** The key also ends a composition of characters, which comes first. */
function closeOnEscape(event: KeyboardEvent) {
  if (event.key === 'Escape' && !event.isComposing && !event.repeat && openLayers.closeTop()) event.preventDefault();
}

const isGuarded = () => history.state?.isGuard === true;

function guard() {
  if (!isGuarded()) history.pushState({ isGuard: true }, '');
}
