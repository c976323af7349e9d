import type { ExtendedStyle } from '@/quarl/platform/PlatformProps';

/** The named member of an extended style, if it is a text. */
export function textIn(xStyle: ExtendedStyle | undefined, name: string) {
  const member = xStyle?.[name];
  return typeof member === 'string' ? member : undefined;
}
