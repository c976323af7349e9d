import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { Image as Picture, PixelRatio, Platform } from 'react-native';
import Svg, { Image } from 'react-native-svg';
import { pause } from '@/device/basics';
import { formatFor } from './formatFor';
import type { SheetComponent, SheetProps, Size } from './types';
import { viewBoxes } from './viewBoxes';

export const Sheet: SheetComponent = (props) => {
  const pictureUri = useUpright(props.pictureUri);
  return pictureUri === 'turning' ? null : <UprightSheet {...props} pictureUri={pictureUri} />;
};

/**
 * A camera may store a picture on its side, with a note how to turn it. Drawn on a sheet, iOS overlooks the note, and the
 * picture would be saved that way, squeezed. Nothing shows until it is turned.
 */
function useUpright(uri?: string | null) {
  const mayLie = Platform.OS === 'ios' && uri && PHOTO.test(uri);
  const [turned, setTurned] = useState<{ from: string; uri: string }>();
  useEffect(() => {
    if (!mayLie) return;
    let isWanted = true;
    const take = (upright: string) => isWanted && setTurned({ from: uri, uri: upright });
    turnUpright(uri).then(take, () => take(uri));
    return () => {
      isWanted = false;
    };
  }, [uri, mayLie]);
  if (!mayLie) return uri;
  return turned?.from === uri ? turned.uri : 'turning';
}

/** The first letters of a JPEG or an HEIC, whatever type its address names. */
const PHOTO = /^data:[^,]*,(\/9j\/|AAAA)/;

async function turnUpright(uri: string) {
  const upright = await ImageManipulator.manipulate(uri).renderAsync();
  const { base64 } = await upright.saveAsync({ format: SaveFormat.JPEG, compress: 1, base64: true });
  return base64 ? `data:image/jpeg;base64,${base64}` : uri;
}

const UprightSheet: SheetComponent = (props) => {
  const { pictureUri, size, area, children } = props;
  const svg = useRef<Svg>(null);
  const [isSaving, setIsSaving] = useState(false);
  const picture = useMemo(() => new PictureLoading(pictureUri), [pictureUri]);

  useImperativeHandle(props.ref, () => ({
    async toDataUri() {
      await picture.ended();
      // A phone saves what the view box holds, so the native view must have the whole sheet in it first.
      setIsSaving(true);
      try {
        await pause(REDRAW_MILLIS);
        await untilInMemory(pictureUri);
        return await finish(await capture(svg.current, size), size, pictureUri);
      } finally {
        setIsSaving(false);
      }
    },
  }));

  return (
    <Svg ref={svg} {...(isSaving ? frameForSaving(props) : { ...area, viewBox: viewBoxes.shown(props) })}>
      {pictureUri ? (
        <Image href={{ uri: pictureUri }} {...size} preserveAspectRatio="none" onLoad={picture.onLoad} />
      ) : null}
      {children}
    </Svg>
  );
};

const REDRAW_MILLIS = 150;
/** The native side has no way to tell of a failure but silence. */
const PATIENCE_MILLIS = 20_000;
/** Android tells nothing of a picture that it still has in memory. */
const LOADING_MILLIS = 5_000;

/** A phone reads the picture on the side, and saves the sheet without it until then. */
class PictureLoading {
  private endsAt: number;

  constructor(uri?: string | null) {
    this.endsAt = uri ? Date.now() + LOADING_MILLIS : 0;
  }

  readonly onLoad = () => void (this.endsAt = 0);

  async ended() {
    while (Date.now() < this.endsAt) await pause(REDRAW_MILLIS);
    if (this.endsAt && Platform.OS === 'ios') throw new Error('The picture was not read in time');
  }
}

/** Android leaves out a picture that is not in its memory, be it slow, broken or too large. Only the marks would be saved. */
async function untilInMemory(uri?: string | null) {
  if (!uri || Platform.OS !== 'android') return;
  const end = Date.now() + LOADING_MILLIS;
  while ((await Picture.queryCache?.([uri]))?.[uri] !== 'memory') {
    if (Date.now() > end) throw new Error('The picture was not read in time');
    await pause(REDRAW_MILLIS);
  }
}

/** iOS counts in whole points, Android in pixels. */
function captureSizeOf({ width, height }: Size) {
  const density = Platform.OS === 'ios' ? PixelRatio.get() : 1;
  return { width: Math.ceil(width / density), height: Math.ceil(height / density) };
}

/** iOS draws into a capture at the view's own size, whatever size was asked for. */
const frameForSaving = ({ size, area }: SheetProps) => ({
  ...(Platform.OS === 'ios' ? captureSizeOf(size) : area),
  viewBox: viewBoxes.whole(size),
  preserveAspectRatio: Platform.OS === 'ios' ? 'none' : undefined,
});

function capture(svg: Svg | null, size: Size) {
  return new Promise<string>((done, fail) => {
    if (!svg) return fail(new Error('The sheet is not shown'));
    const timer = setTimeout(() => fail(new Error('The sheet was not drawn in time')), PATIENCE_MILLIS);
    svg.toDataURL((base64) => {
      clearTimeout(timer);
      if (base64) done(base64.replace(/\s/g, ''));
      else fail(new Error('The sheet gave no picture'));
    }, captureSizeOf(size));
  });
}

/** The capture is a PNG, and on iOS of whole points, which need not come to the sheet's pixels. */
async function finish(png: string, size: Size, pictureUri?: string | null) {
  const { type, quality } = formatFor(pictureUri);
  const picture = await ImageManipulator.manipulate(`data:image/png;base64,${png}`).resize(size).renderAsync();
  const format = type === 'image/jpeg' ? SaveFormat.JPEG : SaveFormat.PNG;
  const { base64 } = await picture.saveAsync({ format, compress: quality, base64: true });
  if (!base64) throw new Error('The sheet gave no picture');
  return `data:${type};base64,${base64}`;
}
