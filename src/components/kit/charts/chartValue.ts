/** Numbers of a record may arrive as texts, or be missing. */
export type ChartValue = number | string | null | undefined;

export function numberOf(value: ChartValue) {
  const number = parseFloat(String(value));
  return Number.isFinite(number) ? number : undefined;
}

/** The format with the value in place of "${0}" to "${9}", or the bare value. A missing value gives no text. */
export function formatValue(value: ChartValue, format?: string) {
  const text = String(value ?? '');
  return text && format ? format.replace(/\$\{\d\}/g, () => text) : text;
}

/** Where a value lies between two others, from 0 to 1. */
export const shareOf = (value: number, from: number, to: number) =>
  from === to ? 0 : Math.min(Math.max((value - from) / (to - from), 0), 1);

/** A step of a scale without the noise of binary fractions: 0.3, not 0.30000000000000004. */
export const tidy = (value: number) => Number(value.toPrecision(12));
