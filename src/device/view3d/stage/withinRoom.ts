import type { Texture } from 'three';

/** What the pictures of a small file may come to. So many points take a gigabyte. */
const MANY_POINTS = 200_000_000;
const POINTS_FOR_BYTE = 20;
/** Only a picture that has been read tells its size, so the others wait. */
const READ_AT_ONCE = 16;

/** A file of a few kilobytes can hold one large picture under so many names that they take all memory. */
export function withinRoom<Name extends unknown[]>(load: (...name: Name) => Promise<Texture | null>, fileSize: number) {
  const mostPoints = Math.max(MANY_POINTS, fileSize * POINTS_FOR_BYTE);
  const begun: Promise<unknown>[] = [];
  /** A graphics card holds a picture once for each way of repeating and smoothing it. */
  const held = new Set<string>();
  let points = 0;

  async function read(former: unknown, name: Name) {
    await former;
    const texture = points <= mostPoints && (await load(...name));
    if (!texture) throw new Error('There is no picture, or no room for it');
    const { source, wrapS, wrapT, magFilter, minFilter } = texture;
    const { width, height } = texture.image as { width: number; height: number };
    const copy = [source.uuid, wrapS, wrapT, magFilter, minFilter].join();
    if (!held.has(copy)) points += width * height;
    held.add(copy);
    if (points > mostPoints) throw new Error('There is no room for the picture');
    return texture;
  }

  return (...name: Name) => {
    const texture = read(begun.at(-READ_AT_ONCE), name);
    begun.push(texture.catch(() => {}));
    return texture;
  };
}
