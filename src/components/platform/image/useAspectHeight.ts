import { useEffect, useState } from 'react';
import { type LayoutChangeEvent } from 'react-native';
import { pictureSize } from '@/device/pictureSize';

/** The height that keeps a picture's proportions at its laid-out width; 0 until both are known. */
export function useAspectHeight(source: string | undefined) {
  const [width, setWidth] = useState(0);
  const [heightPerWidth, setHeightPerWidth] = useState(0);

  useEffect(() => {
    if (!source) return;
    let isCurrent = true;
    pictureSize.measure(
      source,
      (ownWidth, ownHeight) => isCurrent && setHeightPerWidth(ownWidth ? ownHeight / ownWidth : 0),
      // A picture that cannot be measured goes on filling its box.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [source]);

  return {
    height: width * heightPerWidth,
    onLayout: source ? ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width) : undefined,
  };
}
