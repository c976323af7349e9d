import type { ChartFilterItem } from './ChartFilter';

/** The checked filter item of a coded value. */
export const getCodeRefFilterDP = (
  { code, description }: { code?: string; description?: string },
  format?: string,
): ChartFilterItem => ({ code: code ?? '', description: description ?? '', checked: true, type: format });
