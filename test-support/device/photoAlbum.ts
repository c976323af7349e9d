/*
 * Plays an album that accepts each picture and keeps none.
 */
import type { PhotoAlbum } from '@/device/photoAlbum/types';

export const photoAlbum = {
  add: jest.fn(async (_name: string, _data: string): Promise<boolean> => true),
} satisfies PhotoAlbum;
