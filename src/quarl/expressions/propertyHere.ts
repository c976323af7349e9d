import type { Property, Record as DataRecord } from '@/sdk';
import { type ExpressionInput, observedStore } from './ExpressionInput';

/** What the stores that hold records have in common, each as far as it has it. */
interface RecordHolder {
  record?: DataRecord | null;
  records?: readonly DataRecord[];
  getProperty?(...where: [name: string] | [record: DataRecord, name: string]): Property | undefined;
  setPropertyValue?(name: string, value: unknown, record?: DataRecord): void;
}

type Place = Pick<ExpressionInput, 'modelStore' | 'scopeManager'>;

export const holderOf = (place: Place) => observedStore(place) as RecordHolder | undefined;

/** The property that a name means at some place in a document: the row's or the record's, as the user has edited it. */
export function propertyHere(place: Place, name: string) {
  const store = holderOf(place);
  if (!store?.records) return store?.getProperty?.(name);
  const row = place.scopeManager.scopedRecord;
  return row && store.getProperty?.(row, name);
}
