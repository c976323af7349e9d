import { isObject } from '@/core/objectHelpers/isObject';
import type { ExtendedStyle, Style } from './PlatformProps';

/** The named member of an extended style, if it is a style. */
export function subStyle(xStyle: ExtendedStyle | undefined, name: string): Style | undefined {
  const member = xStyle?.[name];
  return isObject(member) ? member : undefined;
}
