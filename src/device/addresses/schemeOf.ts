import { UnopenableAddress } from './UnopenableAddress';

const forbidden = ['javascript', 'data', 'vbscript', 'file', 'blob', 'about', 'content', 'intent'];

/**
 * The scheme as a browser reads it: in any case, after blanks and control characters, and with breaks and tabs left out.
 * With a blank before the colon, as in "tel :555", it has none: the browser would lead away from the app.
 */
export const schemeOf = (address: string) =>
  /^([a-z][a-z\d+.-]*):/.exec(address.replace(/^[\0- ]+|[\t\n\r]/g, '').toLowerCase())?.[1];

export function isSafeAddress(address: string) {
  const scheme = schemeOf(address);
  return scheme !== undefined && !forbidden.includes(scheme);
}

export const isWebAddress = (address: string) => /^https?$/.test(schemeOf(address) ?? '');

export const refusal = () => new UnopenableAddress();
