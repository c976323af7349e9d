import { wireRecord } from '@test/fixtures/wireRecords';
import { OfflineItemsRecordSetVisitor } from './recordSetVisitors';

const listOf = (offlineMode: string) =>
  new OfflineItemsRecordSetVisitor({ type: 'mokt.api.dialog.RecordSet', offlineMode, records: [wireRecord('7', {})] });

test.each([
  { item: 'P1@7', way: ['P1'], isMarked: true, isKept: true },
  { item: '7', way: ['P1'], isMarked: true, isKept: true },
  { item: 'P0@P1@7', way: ['P1'], isMarked: false, isKept: true },
  { item: 'P2@7', way: ['P1'], isMarked: false, isKept: false },
  { item: 'P1@17', way: [], isMarked: false, isKept: false },
  { item: 'XP1@7', way: ['P1'], isMarked: false, isKept: false },
  { item: '8', way: [], mode: 'IMPLICIT', isMarked: undefined, isKept: true },
])('with $item picked, record 7 at $way is marked: $isMarked, kept: $isKept', ({ item, way, mode, ...expected }) => {
  const list = listOf(mode ?? 'EXPLICIT');
  list.updateBriefcaseColumnUsingSelections([item], way);
  const isMarked = list.visitRecordAtId('7')?.visitBriefcase();
  list.trimRecordsetToSelections([item], way);
  expect({ isMarked, isKept: list.recordCount() === 1 }).toEqual(expected);
});
