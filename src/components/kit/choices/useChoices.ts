import { useEffect, useRef, useState } from 'react';
import { showFailure } from '@/components/kit/overlays/showFailure';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { presses } from '@/device/strayPress/presses';
import type { ChoiceSource } from './Choice';

/** After so long a wait for the values, the user may be on the way to "Cancel" or to the next field. */
const PATIENCE_MILLIS = 500;

/**
 * The items of a menu that has just opened; nothing while they load. With `close`, a failure closes it and is told to the
 * user. Call `pick` with what a press on an item does: one that was meant for what had stood there does nothing.
 */
export function useChoices<Item>({ items = [], itemsResolver }: ChoiceSource<Item>, close?: () => void) {
  const [resolved, setResolved] = useState<Item[]>();
  const [openedAt] = useState(Date.now);
  const lateAt = useRef(0);
  const take = useLatestCallback((found: Item[] | undefined) => {
    if (Date.now() - openedAt > PATIENCE_MILLIS) lateAt.current = Date.now();
    setResolved(found);
  });
  const resolve = useLatestCallback(async () => itemsResolver && ((await itemsResolver()) ?? []));
  const fail = useLatestCallback((error: unknown) => {
    if (!close) return;
    close();
    showFailure('The values could not be loaded', error);
  });
  useEffect(() => {
    let isWanted = true;
    resolve().then(take, (error: unknown) => isWanted && fail(error));
    return () => {
      isWanted = false;
    };
  }, [resolve, take, fail]);
  const pick = (act: () => void) => {
    if (!presses.isMeantForFormer(lateAt.current, true)) act();
  };
  return { items: itemsResolver ? resolved : items, pick };
}
