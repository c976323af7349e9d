/*
 * Lets the user choose an image file in the browser, shrinks it to the limits and returns it as
 * base64 with its type. Both ways in go through `pick` and differ only in the capture flag; the
 * file is then decoded, drawn on a canvas and encoded again where needed. Only the work on a
 * chosen file is handed to `pickedContent.prepare`, not the wait for the dialog.
 */
import { chooseFiles } from '@/device/browser/chooseFiles';
import { element } from '@/device/browser/element';
import { readBase64 } from '@/device/browser/readBase64';
import { pickedContent } from '@/device/pickedContent';
import { fitWithin } from './fitWithin';
import { defaultQuality, type PictureLimits, type Pictures } from './types';

export const pictures: Pictures = {
  pickFromLibrary: (limits) => pick(limits, false),
  takePhoto: (limits) => pick(limits, true),
};

async function pick(limits: PictureLimits, capture: boolean) {
  const [file] = await chooseFiles({ accept: 'image/*', capture });
  // Without a chosen file this gives undefined, and nothing is prepared.
  return file && pickedContent.prepare(toPicture(file, limits));
}

async function toPicture(file: File, limits: PictureLimits) {
  const scaled = await scale(file, limits).catch((cause: unknown) => {
    throw new Error(`"${file.name}" could not be read as a picture.`, { cause });
  });
  const data = await readBase64(scaled);
  return { uri: `data:${scaled.type};base64,${data}`, data, type: scaled.type };
}

async function scale(file: File, limits: PictureLimits): Promise<Blob> {
  const image = await createImageBitmap(file);
  try {
    const { width, height } = fitWithin(image, limits);
    // A JPEG cannot hold transparency, so PNG, GIF and WebP files come out as PNG.
    const type = mayBeTransparent.test(file.type) ? 'image/png' : 'image/jpeg';
    // The file's own bytes are kept only if neither size nor type changes. Within 500 by 500, a
    // JPEG of 400 by 300 passes through, but a GIF of that size is still encoded as PNG.
    if (width === image.width && height === image.height && type === file.type) return file;

    const canvas = Object.assign(element('canvas', ''), { width, height });
    const context = canvas.getContext('2d');
    if (!context) throw new Error('No canvas');
    context.imageSmoothingQuality = 'high';
    context.drawImage(image, 0, 0, width, height);
    return await new Promise((done, fail) =>
      canvas.toBlob(
        (blob) => (blob ? done(blob) : fail(new Error('No picture'))),
        type,
        limits.quality ?? defaultQuality,
      ),
    );
  } finally {
    // Frees the decoded pixels on the early return and after a failure too.
    image.close();
  }
}

const mayBeTransparent = /^image\/(png|gif|webp)$/;
