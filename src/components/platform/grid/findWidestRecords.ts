import { annotationHelper } from '@/core/annotationHelper';
import { uiHelper } from '@/core/uiHelper';
import type { Record, RecordDef } from '@/sdk';

/** Formatting thousands of records takes seconds: a first page counts whole, and of the rest an even choice. */
const sample = { first: 50, ofTheRest: 10 };

type Kind = 'any' | 'pictured' | 'bold';

/** The first record, and those with a column's longest text, longest text with a picture, and longest bold text. */
export function findWidestRecords(records: readonly Record[], name: string, recordDef?: RecordDef) {
  const definition = recordDef?.propDefAtName(name);
  const longest = new Map<Kind, { record: Record; length: number }>();
  const enter = (kind: Kind, record: Record, text = '') => {
    if (text.length > (longest.get(kind)?.length ?? -1)) longest.set(kind, { record, length: text.length });
  };

  for (const record of sampleOf(records)) {
    const property = record.propAtName(name);
    let text: string | undefined = uiHelper.formatPropertyForRead(property, definition);
    if (record.annotations.length > 0 || property?.annotations.length) {
      text = annotationHelper.getOverrideText(record, property, text);
      if (property?.imageName || record.imageName) enter('pictured', record, text);
      if (property?.isBoldText || record.isBoldText) enter('bold', record, text);
    }
    enter('any', record, text);
  }
  return [...new Set([...records.slice(0, 1), ...[...longest.values()].map(({ record }) => record)])];
}

function sampleOf(records: readonly Record[]) {
  const chosen = records.slice(0, sample.first);
  const step = Math.ceil((records.length - sample.first) / sample.ofTheRest);
  for (let index = records.length - 1; index >= sample.first; index -= step) chosen.push(records[index]!);
  return chosen;
}
