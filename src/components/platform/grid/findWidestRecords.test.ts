/*
 * Checks which records are picked for measuring a column. The helper `record` gives each record
 * its text as id too, so an expected list reads as the texts of the chosen records, in the order
 * in which they are returned.
 */
import { Property, Record } from '@/sdk';
import { findWidestRecords } from './findWidestRecords';

type Annotation = Record['annotations'][number];
const bold: Annotation = { name: 'BOLD_TEXT', value: 'true' };
const picture: Annotation = { name: 'IMAGE_NAME', value: 'icon:pump' };
const record = (text: string, ofProperty: Annotation[] = [], ofRecord: Annotation[] = []) =>
  new Record(text, [new Property('name', text, null, ofProperty)], ofRecord);

// Of 'bbb' and 'ccc' the earlier one stays, because only a longer text replaces the longest so
// far.
test.each([
  { records: [], widest: [] },
  { records: [record('a'), record('bbb'), record('ccc')], widest: ['a', 'bbb'] },
  { records: [record('aaaa'), record('b', [bold]), record('cc', [], [bold])], widest: ['aaaa', 'cc'] },
  { records: [record('aaaa'), record('', [picture]), record('ccc')], widest: ['aaaa', ''] },
  { records: [record('aa'), record('b', [{ name: 'OVRD_TEXT', value: 'Longer' }])], widest: ['aa', 'b'] },
])('the records to measure are $widest', ({ records, widest }) => {
  expect(findWidestRecords(records, 'name').map(({ id }) => id)).toEqual(widest);
});
