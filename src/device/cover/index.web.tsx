/*
 * Makes covered content inert, but lets a text field that has the focus keep it. `cover` shuts the
 * area at once if no such field is in use. Otherwise it listens until the focus lands on something
 * else inside, and meanwhile swallows clicks beside text fields. What it returns is the effect's
 * cleanup, which opens the area again.
 */
import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { elementOf } from '@/device/browser/elementOf';
import { heldFocus } from '@/device/focus/heldFocus';
import type { CoverableComponent } from './types';

export const Coverable: CoverableComponent = ({ isCovered, children }) => {
  const area = useRef<View>(null);
  useLayoutEffect(() => (isCovered ? cover(elementOf(area.current)) : undefined), [isCovered]);
  return (
    <View ref={area} style={{ flex: 1 }}>
      {children}
    </View>
  );
};

function cover(area: HTMLElement) {
  const listeners = new AbortController();
  const shut = () => {
    // The focus has to be held before `inert` is set, since that takes it from any element inside.
    listeners.abort();
    heldFocus.holdIn(area);
    area.inert = true;
  };
  if (area.contains(document.activeElement) && isTypedInto(document.activeElement)) {
    // An inert field would lose the focus.
    const options = { capture: true, signal: listeners.signal };
    area.addEventListener('focusin', ({ target }) => isTypedInto(target) || shut(), options);
    area.addEventListener('click', (event) => isTypedInto(event.target) || swallow(event), options);
  } else shut();
  return () => {
    // This also runs if the area was never shut. `inert` goes first, because nothing in an inert
    // area can take the focus.
    listeners.abort();
    area.inert = false;
    heldFocus.giveBack();
  };
}

const isTypedInto = (target: EventTarget | null) =>
  target instanceof HTMLElement && target.matches('input:not([type="checkbox"], [readonly]), textarea:not([readonly])');

function swallow(event: Event) {
  event.stopPropagation();
  event.preventDefault();
}
