import { useImperativeHandle, useRef, useState } from 'react';
import { PixelRatio, Platform } from 'react-native';
import Svg, { Image } from 'react-native-svg';
import type { SheetComponent, Size } from './types';
import { viewBoxes } from './viewBoxes';

export const Sheet: SheetComponent = (props) => {
  const { pictureUri, size, area, children } = props;
  const svg = useRef<Svg>(null);
  const [isSaving, setIsSaving] = useState(false);

  useImperativeHandle(props.ref, () => ({
    async toDataUri() {
      // A phone saves what the view box holds, so the native view must have the whole sheet in it first.
      setIsSaving(true);
      try {
        await new Promise((done) => setTimeout(done, REDRAW_MILLIS));
        return `data:image/png;base64,${await capture(svg.current, size)}`;
      } finally {
        setIsSaving(false);
      }
    },
  }));

  return (
    <Svg ref={svg} {...area} viewBox={isSaving ? viewBoxes.whole(size) : viewBoxes.shown(props)}>
      {pictureUri ? <Image href={{ uri: pictureUri }} {...size} preserveAspectRatio="none" /> : null}
      {children}
    </Svg>
  );
};

const REDRAW_MILLIS = 150;
/** The native side has no way to tell of a failure but silence. */
const PATIENCE_MILLIS = 20_000;

function capture(svg: Svg | null, { width, height }: Size) {
  // iOS counts in points, Android in pixels.
  const density = Platform.OS === 'ios' ? PixelRatio.get() : 1;
  return new Promise<string>((done, fail) => {
    if (!svg) return fail(new Error('The sheet is not shown'));
    const timer = setTimeout(() => fail(new Error('The sheet was not drawn in time')), PATIENCE_MILLIS);
    svg.toDataURL(
      (base64) => {
        clearTimeout(timer);
        if (base64) done(base64.replace(/\s/g, ''));
        else fail(new Error('The sheet gave no picture'));
      },
      { width: width / density, height: height / density },
    );
  });
}
