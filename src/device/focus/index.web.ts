import { elementOf } from '@/device/browser/elementOf';
import { tabStopsIn } from '@/device/browser/tabStops';
import { openLayers } from '@/device/layers/openLayers';
import { heldFocus } from './heldFocus';
import type { Focus } from './types';

type Find = () => HTMLElement | undefined;

/** Where the focus came from, layer by layer, the latest first. An opener may go with the menu that held it. */
let trail: Find[] = [];
let returning: ReturnType<typeof setTimeout> | undefined;
let lastLeft: Element | null = null;
let lastFocused: Element | null = null;

const PATIENCE_MILLIS = 10_000;

export const focus: Focus = {
  moveInto(view) {
    if (!view) return () => {};
    const area = elementOf(view);
    const activeElement = heldFocus.element;
    // A field inside may have taken the focus already. What was pressed may be busy, and have lost it.
    const left = hasMovedOn() || lastFocused?.isConnected ? activeElement : lastFocused;
    const origin = area.contains(activeElement) ? lastLeft : left;
    clearTimeout(returning);
    const before = trail;
    const origins = [finderOf(origin), ...before];
    trail = origins;
    if (!area.contains(activeElement)) firstPlaceIn(area).focus({ preventScroll: true });
    return () => {
      // What the layer has covered can take the focus once the page has been drawn again.
      returning = setTimeout(() => {
        trail = openLayers.top ? before : [];
        // When the answer has led back a page, that page's row is looked for. Its "Back" is not the one that was pressed.
        const isBack = () => origins.some(takesFocus);
        if (!endSearch && !hasMovedOn(area) && !isBack()) searchUntil(isBack);
      });
    };
  },

  remember() {
    // What is busy may have lost the focus, and the menu that led away will be closed.
    const origins = [finderOf(hasMovedOn() ? heldFocus.element : lastFocused), ...trail];
    return () =>
      searchUntil(() => {
        const isFound = origins.some(takesFocus);
        // A page that is drawn anew begins at its top.
        if (isFound) heldFocus.element!.scrollIntoView({ block: 'nearest' });
        return isFound;
      });
  },

  goOnFrom(view) {
    if (view && !hasMovedOn()) heldFocus.give(elementOf(view));
  },

  moveTo(view) {
    if (view) heldFocus.give(elementOf(view), { preventScroll: false });
  },
};

/** A field that comes first can be typed into at once. On a button, a key that is still held would press it. */
function firstPlaceIn(area: HTMLElement) {
  const [first] = tabStopsIn(area);
  return first?.matches('input, textarea') ? first : area;
}

const inputs = ['keydown', 'pointerdown'];
/** Set while what the focus belongs on is not yet drawn: its page was left, or it is busy. */
let endSearch: (() => void) | undefined;

/** The user may be quicker. */
function searchUntil(isFound: () => boolean) {
  endSearch?.();
  const left = hasMovedOn() ? heldFocus.element! : undefined;
  const deadline = Date.now() + PATIENCE_MILLIS;
  const search = setInterval(() => {
    const isOver = hasMovedOn(left) || isFound() || Date.now() > deadline;
    if (isOver) end();
  }, 50);
  const end = () => {
    clearInterval(search);
    for (const type of inputs) removeEventListener(type, end, true);
    endSearch = undefined;
  };
  for (const type of inputs) addEventListener(type, end, true);
  endSearch = end;
}

/** Something beside the area that is being left has the focus. */
const hasMovedOn = (area?: Element) => {
  const { element } = heldFocus;
  return element !== document.body && element !== null && !area?.contains(element);
};

const takesFocus = (find: Find) => {
  const element = find();
  if (element) heldFocus.give(element);
  return element !== undefined && heldFocus.element === element;
};

/** What has been drawn anew meanwhile is known by its role and its item or name. */
function finderOf(element: Element | null): Find {
  if (!(element instanceof HTMLElement) || element === document.body) return () => undefined;
  const role = element.getAttribute('role');
  const name = nameOf(element);
  const findAlike = () =>
    [...document.querySelectorAll<HTMLElement>(role ? `[role="${role}"]` : element.localName)].filter(
      (other) => nameOf(other) === name,
    );
  const place = Math.max(0, findAlike().indexOf(element));
  return () => (element.isConnected ? element : findAlike()[place]);
}

/** Without the signs of icons: a tile that is busy shows none. */
const nameOf = ({ dataset, ariaLabel, textContent }: HTMLElement) =>
  dataset.item ?? ariaLabel ?? textContent.replace(/\p{Co}/gu, '');

function keepInside(event: KeyboardEvent) {
  const area = openLayers.top?.area?.current;
  if (event.key !== 'Tab' || !area) return;
  const element = elementOf(area);
  const stops = tabStopsIn(element);
  const [first, last] = [stops[0], stops.at(-1)];
  const { activeElement } = document;
  const isAtEnd = event.shiftKey ? activeElement === first || activeElement === element : activeElement === last;
  if (element.contains(activeElement) && !isAtEnd) return;
  event.preventDefault();
  (event.shiftKey ? last : first)?.focus();
}

// Text fields stop the event on its way up.
addEventListener('keydown', keepInside, true);
addEventListener('focusin', noteFocus, true);

function noteFocus({ target, relatedTarget }: FocusEvent) {
  lastLeft = relatedTarget as Element | null;
  lastFocused = target as Element;
}
