import { UnopenableAddress } from './UnopenableAddress';

const forbidden = ['javascript', 'data', 'vbscript', 'file', 'blob', 'about', 'content', 'intent'];

/** The scheme as a browser reads it: in any case, and with blanks and control characters left out. */
export const schemeOf = (address: string) =>
  /^([a-z][a-z\d+.-]*):/.exec(address.replace(/[\p{Cc}\s]/gu, '').toLowerCase())?.[1];

export function isSafeAddress(address: string) {
  const scheme = schemeOf(address);
  return scheme !== undefined && !forbidden.includes(scheme);
}

export const isWebAddress = (address: string) => /^https?$/.test(schemeOf(address) ?? '');

export const refusal = () => new UnopenableAddress();
