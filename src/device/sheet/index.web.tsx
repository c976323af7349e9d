/*
 * Shows a picture with SVG shapes over it and saves both as one image. On the screen they are two
 * layers, lined up by `placement`. Saving does not depend on that view: `flatten` loads the
 * picture and a copy of the shapes, and paints them on a canvas of the picture's own size.
 */
import { useEffect, useImperativeHandle, useRef } from 'react';
import Svg from 'react-native-svg';
import { element } from '@/device/browser/element';
import { formatFor } from './formatFor';
import type { SheetComponent, SheetProps } from './types';
import { viewBoxes } from './viewBoxes';

// The picture stays outside the SVG: a browser leaves foreign or unready pictures out of an SVG that it turns into pixels.
export const Sheet: SheetComponent = (props) => {
  const { pictureUri, size, area, placement, children } = props;
  const shapes = useRef<HTMLDivElement>(null);
  useImperativeHandle(props.ref, () => ({ toDataUri: () => flatten(props, shapes.current?.querySelector('svg')) }));

  // Chrome takes a quick stroke for a fling, and would spend the next tap, on "Save", to stop it.
  useEffect(() => {
    const surface = shapes.current;
    const keepFromBrowser = (event: TouchEvent) => event.preventDefault();
    // Without `passive: false` the browser may ignore `preventDefault`.
    surface?.addEventListener('touchmove', keepFromBrowser, { passive: false });
    return () => surface?.removeEventListener('touchmove', keepFromBrowser);
  }, []);

  const { x: left, y: top, scale } = placement;
  const frame = { left, top, width: size.width * scale, height: size.height * scale };
  return (
    <>
      {pictureUri ? <img alt="" src={pictureUri} style={{ position: 'absolute', ...frame }} /> : null}
      <div ref={shapes} style={{ position: 'absolute', inset: 0, pointerEvents: 'auto' }}>
        <Svg {...area} viewBox={viewBoxes.shown(props)} style={{ pointerEvents: 'none' }}>
          {children}
        </Svg>
      </div>
    </>
  );
};

async function flatten({ pictureUri, size }: SheetProps, svg?: SVGSVGElement | null) {
  const canvas = Object.assign(element('canvas', ''), size);
  const context = canvas.getContext('2d');
  if (!svg || !context) throw new Error('The sheet cannot be drawn');

  // A copy, so that the shown SVG keeps its size and view box. For a sheet of 400 by 300 the copy
  // gets "0 0 400 300", and one unit of a shape is one canvas pixel.
  const whole = svg.cloneNode(true) as SVGSVGElement;
  for (const [name, value] of Object.entries({ ...size, viewBox: viewBoxes.whole(size) }))
    whole.setAttribute(name, String(value));
  const shapesUri = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(whole))}`;
  // The layers keep this order however fast each loads, so the shapes are painted over the
  // picture. If one fails to load, the whole save fails.
  const layers = await Promise.all((pictureUri ? [pictureUri, shapesUri] : [shapesUri]).map(load));
  for (const layer of layers) context.drawImage(layer, 0, 0, size.width, size.height);

  const { type, quality } = formatFor(pictureUri);
  const uri = canvas.toDataURL(type, quality);
  // A canvas beyond the browser's limits gives "data:," instead of throwing.
  if (!uri.startsWith('data:image/')) throw new Error('The picture is too large for this browser');
  return uri;
}

async function load(src: string) {
  // `crossOrigin` must be set before `src` starts the loading. A foreign picture loaded without it
  // would taint the canvas, and `toDataURL` would throw.
  const image = Object.assign(new Image(), { crossOrigin: 'anonymous', src });
  await image.decode();
  return image;
}
