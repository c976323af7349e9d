import type { QueryParams } from '@/sdk/DialogClient';
import { isAllowedServerUrl } from './isAllowedServerUrl';

const UNSAFE_IN_PATH = /[^!-~]+|[?#\\]|%(?![\da-f]{2})/gi;
const DOT_PART = /^(\.|%2e){1,2}$/i;

/** The address of a server's resource. The ids in a path come from outside: none may lead to another resource. */
export function buildAddress(baseUrl: string, path: string, query?: QueryParams | null) {
  if (!isAllowedServerUrl(baseUrl)) throw new Error('The server address must be a valid https address');
  if (path.split('/').some((part) => DOT_PART.test(part))) throw new Error('The request holds an invalid id');

  const address = `${baseUrl}/${path.replace(UNSAFE_IN_PATH, encodeURIComponent)}`;
  const pairs = Object.entries(query ?? {}).map((pair) => pair.map(encodeURIComponent).join('='));
  return pairs.length > 0 ? `${address}?${pairs.join('&')}` : address;
}
