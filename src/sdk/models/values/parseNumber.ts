const NUMBER = /^[+-]?(\d+([.,]\d*)?|[.,]\d+)$/;
const EXACT_DIGITS = 15;

/**
 * Reads an ungrouped number whose decimal separator is "." or ","; nothing for any other text.
 * One with more digits than a JavaScript number holds stays a text, with a point.
 */
export function parseNumber(text: string): number | string | undefined {
  if (!NUMBER.test(text)) return undefined;
  const plain = text.replace(',', '.').replace(/^\+|\.$/g, '');
  const isExact = plain.length <= EXACT_DIGITS || String(Number(plain)) === plain;
  return isExact ? Number(plain) : plain;
}
