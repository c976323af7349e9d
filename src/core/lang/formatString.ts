/** Puts the n-th value in the place of each `{n}`. A placeholder without a value is left out. */
export function formatString(text: string, ...values: (string | number | null | undefined)[]) {
  return text.replace(/\{(\d+)\}/g, (_placeholder, position: string) => String(values[Number(position)] ?? ''));
}
