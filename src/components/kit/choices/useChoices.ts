import { useEffect, useState } from 'react';
import { showFailure } from '@/components/kit/overlays/showFailure';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { ChoiceSource } from './Choice';

/** The items of a menu that has just opened; nothing while they load. With `close`, a failure closes it and is told to the user. */
export function useChoices<Item>({ items = [], itemsResolver }: ChoiceSource<Item>, close?: () => void) {
  const [resolved, setResolved] = useState<Item[]>();
  const resolve = useLatestCallback(async () => itemsResolver && ((await itemsResolver()) ?? []));
  const fail = useLatestCallback((error: unknown) => {
    if (!close) return;
    close();
    showFailure('The values could not be loaded', error);
  });
  useEffect(() => {
    let isWanted = true;
    resolve().then(setResolved, (error: unknown) => isWanted && fail(error));
    return () => {
      isWanted = false;
    };
  }, [resolve, fail]);
  return itemsResolver ? resolved : items;
}
