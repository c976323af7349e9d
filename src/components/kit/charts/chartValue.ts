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
