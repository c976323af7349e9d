import { useEffect, useRef, useState } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { LargeProperty } from '@/sdk';
import type { ImageSrc } from './ImageSrc';
import type { PropertyImageProps } from './PropertyImageProps';

export type ReadLargeProperty = () => Promise<LargeProperty | undefined>;

/** Kept for as long as the value lives, so that a row which is scrolled back to shows its picture at once. */
const sources = new WeakMap<LargeProperty, ImageSrc>();

/** What to show for a value. Reads go one at a time, so a row that flies through many records skips most of them. */
export function useLargeImage(
  value?: LargeProperty,
  asyncDataCallback?: ReadLargeProperty,
  subject?: string,
): PropertyImageProps {
  const [lastRead, setLastRead] = useState<{ value: LargeProperty }>();
  const callPending = useRef(false);
  const read = useLatestCallback(async () => asyncDataCallback?.());
  const imageSrc = value && sourceOf(value);
  const wanted = imageSrc || value === lastRead?.value ? undefined : value;

  useEffect(() => {
    if (!wanted || callPending.current) return;
    callPending.current = true;
    read()
      .then((content) => sources.set(wanted, { uri: content?.toUrl() }))
      // The placeholder tells of the failure: a message for each picture would bury a list that has lost its connection.
      .catch(() => {})
      .finally(() => {
        callPending.current = false;
        setLastRead({ value: wanted });
      });
  }, [wanted, lastRead, read]);

  // Each reading of the record brings a new value. Were the picture to blink, its menu would change under the finger.
  const [earlier, setEarlier] = useState<{ subject?: string; imageSrc?: ImageSrc }>({});
  const stored = subject && !value?.isLoaded ? imageSrc : undefined;
  if (!wanted && stored !== earlier.imageSrc) setEarlier({ subject, imageSrc: stored });
  if (wanted && earlier.imageSrc && earlier.subject === subject) return { imageSrc: earlier.imageSrc };

  if (!value) return {};
  return { imageSrc, showLoadingIndicator: Boolean(wanted), showPlaceholder: !imageSrc };
}

function sourceOf(value: LargeProperty) {
  if (value.isLoaded && !sources.has(value)) sources.set(value, { uri: value.toUrl() });
  return sources.get(value);
}
