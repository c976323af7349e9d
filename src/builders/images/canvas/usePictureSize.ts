/*
 * Measures a picture in an effect and renders the component again with the answer.
 */
import { useEffect, useState } from 'react';
import { pictureSize } from '@/device/pictureSize';
import type { Size } from '@/device/sheet/types';

/** The size of a picture in its own pixels; nothing until it is known. */
export function usePictureSize(uri?: string | null) {
  // The address is kept beside the size, so that the size of an earlier picture is not taken for
  // that of the present one.
  const [measured, setMeasured] = useState<{ uri: string; size: Size | 'unreadable' }>();
  useEffect(() => {
    if (!uri) return;
    // Turned off by the cleanup below, so that an answer which comes after a change of address or
    // an unmount is dropped.
    let isWanted = true;
    const report = (size: Size | 'unreadable') => isWanted && setMeasured({ uri, size });
    // A width or height of 0 counts as unreadable.
    pictureSize.measure(
      uri,
      (width, height) => report(width && height ? { width, height } : 'unreadable'),
      () => report('unreadable'),
    );
    return () => {
      isWanted = false;
    };
  }, [uri]);
  return measured?.uri === uri ? measured?.size : undefined;
}
