import { openLayers } from '@/device/layers/openLayers';
import { backHandlers } from './handlers';
import type { Back } from './types';

const GUARDS = 2;
let isGuarding = false;

/**
 * Guard entries lie on top of the browser's history. "Back" takes one off; a handled press puts it on again. The browser
 * counts a quick second press before the page has answered the first, so there are two.
 */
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
    if (countGuards() === GUARDS) return;
    if (backHandlers.press()) guard();
    else history.go(-1 - countGuards());
  });
  // Text fields stop the event on its way up.
  addEventListener('keydown', closeOnEscape, { capture: true });
}

/** The key also ends a composition of characters, which comes first. */
function closeOnEscape(event: KeyboardEvent) {
  if (event.key === 'Escape' && !event.isComposing && !event.repeat && openLayers.closeTop()) event.preventDefault();
}

/** Those that lie on top of the page's own entry. */
const countGuards = (): number => history.state?.guards ?? 0;

function guard() {
  while (countGuards() < GUARDS) history.pushState({ guards: countGuards() + 1 }, '');
}
