const SERVER_URL = /^(https?):\/\/([^\s/\\?#@:[\]]+|\[[\da-f:.]+\])(?::\d+)?(?:\/[^\s\\?#]*)?$/i;
const LOOPBACK = /^(localhost|127(\.\d{1,3}){3}|\[::1\])$/i;

/** Passwords travel to this address: it must be https, except on this machine and in development builds. */
export function isAllowedServerUrl(url: string, isDevelopment: boolean = __DEV__) {
  const [, scheme, host] = SERVER_URL.exec(url.trim()) ?? [];
  if (!scheme || !host) return false;
  return scheme.toLowerCase() === 'https' || isDevelopment || LOOPBACK.test(host);
}

export const serverHostOf = (url: string) => SERVER_URL.exec(url.trim())?.[2];
