import { annotationHelper } from '@/core/annotationHelper';
import { uiHelper } from '@/core/uiHelper';
import type { Record, RecordDef } from '@/sdk';

const SAMPLE_SIZE = 100;

/** The first record, and those with a column's longest text, longest text with a picture, and longest bold text. */
export function findWidestRecords(records: readonly Record[], name: string, recordDef?: RecordDef) {
  const definition = recordDef?.propDefAtName(name);
  const longest = new Map<'any' | 'pictured' | 'bold', { record: Record; length: number }>();

  for (const record of sampleOf(records)) {
    const property = record.propAtName(name);
    const text = uiHelper.formatPropertyForRead(property, definition);
    const length = annotationHelper.getOverrideText(record, property, text)?.length ?? 0;
    const enter = (kind: 'any' | 'pictured' | 'bold') => {
      if (length > (longest.get(kind)?.length ?? -1)) longest.set(kind, { record, length });
    };
    enter('any');
    if (property?.imageName || record.imageName) enter('pictured');
    if (property?.isBoldText || record.isBoldText) enter('bold');
  }
  return [...new Set([...records.slice(0, 1), ...[...longest.values()].map(({ record }) => record)])];
}

/** Formatting thousands of records takes seconds: the first ones all count, and of the rest an even choice. */
function sampleOf(records: readonly Record[]) {
  const step = Math.ceil(records.length / SAMPLE_SIZE);
  return records.filter((_, index) => index < SAMPLE_SIZE || (records.length - 1 - index) % step === 0);
}
