/*
 * Checks the visitors through the SDK's public entry: what they refuse, how they change the given
 * object in place, how record sets merge and cut their records, and how dialog redirections and
 * dialogs derive or pass on ids. Most tests build small wire objects, act through a visitor and
 * then compare the plain JSON.
 */
import {
  ActionParametersVisitor,
  DialogRedirectionVisitor,
  DialogVisitor,
  RecordSetVisitor,
  RecordVisitor,
} from '@/sdk';
import { tag, valuesOf, wireRecord } from '@test/fixtures/wireRecords';

const setOf = (...records: object[]) => new RecordSetVisitor({ type: tag('RecordSet'), records });
const idsIn = (set: RecordSetVisitor) => [...set.visitRecords()].map((record) => record.visitRecordId());

// An empty text is falsy and never reaches `JSON.parse`, while the text "null" is parsed to null;
// both end in the same error. Tags are compared with case, so "record" is not "Record".
test.each([
  [RecordVisitor, '', 'RecordVisitor -- null value exception'],
  [DialogRedirectionVisitor, 'null', 'DialogRedirectionVisitor -- null value exception'],
  [RecordVisitor, { type: tag('record') }, 'Object passed to RecordVisitor is not a Record'],
  [ActionParametersVisitor, {}, 'Object passed to ActionParametersVisitor is not an ActionParameters'],
  [RecordVisitor, { type: tag('Record') }, 'Invalid record -- missing properties field'],
  [RecordSetVisitor, { type: tag('RecordSet'), records: {} }, 'Invalid record set -- records field is not an array'],
])('%p refuses %j', (Visitor, value, message) => {
  expect(() => new Visitor(value)).toThrow(message);
});

test('a visitor changes the object that it was given, and is stored as that object alone', () => {
  const record = wireRecord('1', { a: 1 });
  const visitor = new RecordVisitor(record);
  visitor.visitAndSetPropertyValueAt('a', 2);
  visitor.visitAndSetPropertyValueAt('b', 3);
  expect(record.properties).toMatchObject([{ value: 2 }, { name: 'b', value: 3, type: tag('Property') }]);
  // A further field on a visitor would show up in this JSON, and so in what the offline queue
  // stores.
  expect(JSON.parse(JSON.stringify(visitor))).toEqual({ _enclosedJsonObject: record });
});

test('merged records keep their place and their set of fields; new ones are copied to the end', () => {
  const added = wireRecord('c');
  const set = setOf({ ...wireRecord('a', { n: 1 }), dialogName: 'Old' }, wireRecord('b'));
  // Record "a" takes n = 2 but not `dialogAlias`, which it did not have before; its `dialogName`
  // becomes undefined and so drops out of the JSON. The second "c" finds the copy just added,
  // which leaves three records, not four.
  set.addOrUpdateAllRecords(setOf(added, { ...wireRecord('a', { n: 2 }), dialogAlias: 'New' }, added));
  expect(set.copyAsJsonObject().records).toEqual([wireRecord('a', { n: 2 }), wireRecord('b'), added]);
  expect(set.enclosedJsonObject().records[2]).not.toBe(added);
});

test('merged properties leave out empty values and unknown records', () => {
  const set = setOf(wireRecord('a', { x: 1, y: 1, z: 1 }));
  // Only x changes: y and z come with empty values, and w is not among the stored properties.
  set.addOrUpdateRecordProperties(new RecordVisitor(wireRecord('a', { x: 2, y: '', z: 0, w: 5 })));
  set.addOrUpdateRecordProperties(new RecordVisitor(wireRecord('b', { x: 3 })));
  expect(set.enclosedJsonObject().records.map(valuesOf)).toEqual([{ x: 2, y: 1, z: 1 }]);
});

// The given record itself is dropped too, so the last one, "b", leaves nothing. Without an id the
// set stays whole.
test.each([
  ['a', ['b']],
  ['b', []],
  ['unknown', []],
  [undefined, ['a', 'b']],
])('from record %p the set keeps %j', (recordId, kept) => {
  const set = setOf(wireRecord('a'), wireRecord('b'));
  set.fromRecordId(recordId);
  expect(idsIn(set)).toEqual(kept);
});

// The record id follows "@" in Base64 with "_" and "-" in place of "/" and "+". An empty id and
// the text "null" add nothing. A referring dialog's id is replaced by its name, but a workbench's
// stays "3".
test.each([
  ['ReferringDialog', '???>>>', 'Pump@Pz8_Pj4-', 'Plants'],
  ['ReferringDialog', 'null', 'Pump', 'Plants'],
  ['ReferringDialog', '', 'Pump', 'Plants'],
  ['ReferringWorkbench', '7', 'Pump', '3'],
])('a redirection from a %s with the record id %p gets the id %p', (kind, recordId, id, sourceId) => {
  const json = {
    dialogName: 'Pump',
    recordId,
    referringObject: { type: tag(kind), dialogId: '3', dialogName: 'Plants' },
  };
  new DialogRedirectionVisitor(json).deriveDialogIdsFromDialogNameAndRecordId();
  expect(json).toMatchObject({ id, dialogId: id, referringObject: { dialogId: sourceId } });
});

test('a suffix follows the dialog name, without which there is no id', () => {
  const visitor = new DialogRedirectionVisitor('{"dialogName":"Pump"}');
  visitor.deriveDialogIdsFromDialogNameAndSuffix('2');
  expect(visitor.visitDialogId()).toBe('Pump$2');
  expect(() => new DialogRedirectionVisitor({}).deriveDialogIdsFromDialogNameAndSuffix()).toThrow(
    'dialog name not found',
  );
});

test('a dialog hands tenant and session down to its children', () => {
  // Two levels deep, so that handing down to direct children alone would fail.
  const json = { children: [{ children: [{}] }] };
  new DialogVisitor(json).propagateTenantIdAndSessionId('acme', 's2');
  expect(json.children[0]?.children).toEqual([{ tenantId: 'acme', sessionId: 's2' }]);
});
