/*
 * Checks expressions from the outside: what a form resolves to, what an expression can see of the
 * stores, and which edits `$setProp` makes. The first tests need only a scope with references. The
 * later ones open dialogs of a sample server and evaluate over their stores. Where edits matter, a
 * test saves or finishes them before it looks at the requests that the server received.
 */
import { autorun } from 'mobx';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { QuarlStore } from '@/core/stores/QuarlStore';
import { rootStore } from '@/core/stores/rootStore';
import { Globals } from '@/quarl/engine/Globals';
import { Brisvane, type DialogRedirection } from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { logIn, startApp } from '@test/app/startApp';
import { meter, meterList } from '@test/fixtures/meterDialogs';
import { settle } from '@test/time/settle';
import { travelTo } from '@test/time/travelTo';
import { code, details, field } from '../../../sample-server/declare';
import { tag } from '../../../sample-server/tag';
import { ExpressionUtils } from './ExpressionUtils';
import { ScopeManager } from './ScopeManager';
import { holdFormsOf } from './substitute';

/**
 * The references go in with their forms unresolved. `holdFormsOf` then registers these forms with
 * the scope, as `resolve` does for those in its parameter.
 */
function scopeWith(refs: Record<string, unknown>) {
  const scope = new ScopeManager();
  for (const [name, value] of Object.entries(refs)) scope.setGlobalRef(name, value);
  holdFormsOf(refs, scope);
  return scope;
}

/**
 * Both members are the same object, so each level adds one small record but doubles the paths
 * through it.
 */
const twice = (value: unknown) => ({ one: value, other: value });

/**
 * `head` needs a second step to `colors`, and `loop` leads back to itself. From `fork0` there are
 * 2^20 = 1,048,576 paths to `fork20`, which is not defined, though only twenty records exist.
 */
const refs = {
  x: 'pump',
  colors: { dark: '#222' },
  head: { color: "$ref('colors').dark", size: 18 },
  loop: { $ref: 'loop' },
  // Each leads to the next one twice.
  ...Object.fromEntries([...Array(20).keys()].map((at) => [`fork${at}`, twice({ $ref: `fork${at + 1}` })])),
};

/**
 * The default is made anew at each call, so a reference set in one case is unknown to the next.
 */
function resolve(param: unknown, scopeManager = scopeWith(refs)) {
  holdFormsOf(param, scopeManager);
  return ExpressionUtils.getValueForSubstitution({ param, scopeManager });
}

// Quotes around a whole expression fall away, so `'1 + 1'` gives 2. But `'a' & 'b'` also starts
// and ends with a quote and must stay whole to give `ab`. In a record the later member wins: a
// `size` of 10 before the `$ref` yields to the 18 of `head`, and after it the 10 stands. A missing
// reference adds nothing to a text, and `constructor`, which every object inherits, counts as
// missing.
test.each([
  ['flex-start', 'flex-start'],
  ["$ref('colors').dark", '#222'],
  ['$expr(1 + 1)', 2],
  ["$expr('1 + 1')", 2],
  ["$expr('No. ' & $string(3))", 'No. 3'],
  ["$expr('a' & 'b')", 'ab'],
  ["$expr($join([0, -1234, 1234].$formatNumber($, '0.0e0'), ' '))", '0.0e0 -1.2e3 1.2e3'],
  ["$expr($formatNumber(0, '00.0e0') & $formatNumber(-2, '0.0e0;0.00e0'))", '00.0e02.00e0'],
  ["$expr($formatNumber(-1234.5, '#,##0.00'))", '-1,234.50'],
  ["$expr('$ref('x')')", 'pump'],
  ['$expr(ref.x)', 'pump'],
  ["$expr($or($ref('none'), 'spare'))", 'spare'],
  ["$ref('constructor')", undefined],
  ["$ref('head').color", '#222'],
  [`$expr(true ? "$ref('x')" : '')`, 'pump'],
  ["$expr({'$expr': 'ref.colors'})", { dark: '#222' }],
  ["$expr('No. ' & $ref('none') & [1, 2] & null)", 'No. [1,2]null'],
  [
    { size: 10, $ref: 'head' },
    { size: 18, color: '#222' },
  ],
  [
    { $ref: 'head', size: 10 },
    { size: 10, color: '#222' },
  ],
  [
    [{ $ref: 'none' }, { $expr: "{'top': 2 * 3}" }],
    [{}, { top: 6 }],
  ],
])('%j resolves to %j', (param, value) => expect(resolve(param)).toEqual(value));

// Not all of these are endless. The reduction doubles its list twenty times, and the last case
// doubles what `x` holds 25 times, to more than 33 million parts that share a few small records.
// The limits must therefore stop work that is merely far too large.
test.each([
  ['$expr(1 +)', "Invalid quarl expr: '1 +' :: Unexpected end"],
  [{ $ref: 'loop' }, "Invalid quarl expr: 'loop' :: "],
  ['$expr(($go := function($n) { $n < 1e5 ? $go($n + 1) : $n }; $go(0)))', 'It has not ended after 3 seconds'],
  [{ $ref: 'fork0' }, 'It has not ended after 3 seconds'],
  ['$expr($reduce([1..20], function($list, $n) { [[$list], [$list]] }, [0]))', 'It has not ended after 3 seconds'],
  ["$expr($map([1..25], function($n) { $setRef('x', {'a': $ref('x'), 'b': $ref('x')}) }))", 'too many parts'],
])('%j fails', (param, message) => {
  let now = 0;
  // Each look at the clock moves it on by a millisecond. Three seconds thus pass after about 3000
  // looks, without a real wait and however fast the machine is.
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now++);
  expect(() => resolve(param)).toThrow(message);
  clock.mockRestore();
});

test('a reader wakes for the references it read, when their content changes', () => {
  const scope = scopeWith(refs);
  const seen: unknown[] = [];
  // The reader resolves in an inner scope with a local reference, while the changes below are made
  // in the outer one.
  const stop = autorun(() => seen.push(resolve("$ref('colors').dark", scope.newScopeWithLocal('row', 1))));
  // Neither this nor the next line may wake the reader. It has not read `x`, and the new `colors`
  // is another object with equal content.
  scope.setGlobalRef('x', 'valve');
  scope.setGlobalRef('colors', { dark: '#222' });
  resolve("$expr($setRef('colors', {'dark': '#000'}))", scope);
  stop();
  expect(seen).toEqual(['#222', '#000']);
});

test('patterns select names in either order, and an invalid one selects none', () => {
  const [patterns, names] = [
    ['/name/', '(', 'date'],
    ['due_date', 'name', 'id'],
  ];
  // This result follows the order of the names, the next one that of the patterns. `date` needs to
  // match only a part of `due_date`, and the lone bracket, which is no valid regular expression,
  // is passed over without an error.
  expect(ExpressionUtils.getMatchesByTarget(patterns, names)).toEqual(['due_date', 'name']);
  expect(ExpressionUtils.getMatchesByPattern(patterns, names)).toEqual(['name', 'due_date']);
});

test('an expression can search all that it sees, and finds data but no secret', async () => {
  const server = await startApp();
  server.addLauncher(
    'Meter',
    details({
      name: 'Meter',
      title: 'Main inlet',
      fields: { name: field.text('Name'), tag: field.text('Tag', { isReadOnly: true }) },
      row: { id: 'M-1' },
      dialog: { domainClassName: 'Gauge' } as object,
    }),
  );
  await logIn();
  const { sessionStore, uiStore } = rootStore;
  const action = sessionStore.workbenches.flatMap(({ actions }) => actions).find(({ name }) => name === 'Meter')!;
  const { dialogId } = (await Brisvane.performWorkbenchAction(action)) as DialogRedirection;
  const page = await sessionStore.openOrRefreshDialogStore(dialogId);
  const quarlStore = new QuarlStore(page, uiStore, new Globals(sessionStore, uiStore));
  // The page's first child is the launched dialog, which the expressions run against.
  const evaluate = (expr: string) =>
    ExpressionUtils.evaluateExpression(expr, page.childDialogStores[0], new ScopeManager(), quarlStore);

  expect(evaluate('[$dialog.isReadMode, _.view.title, globals.session.userId]')).toEqual([true, 'Main inlet', 'ann']);
  expect(evaluate("[_.domainClassName, $propDef('name').isReadOnly, $propDef('tag').isReadOnly]")).toEqual([
    'Gauge',
    false,
    true,
  ]);
  // A member added to `globals` fails this check until the number is changed too.
  expect(evaluate('$count($keys(globals))')).toBe(7);
  // `$` is the whole input and `**` everything below it, so whatever an expression can reach ends
  // up in this text.
  const everything = JSON.stringify(evaluate('[$, **]'));
  // Without this, the two checks below would also pass if the search had found nothing at all.
  expect(everything).toContain('Main inlet');
  expect(everything).not.toContain('Secret-1');
  expect(everything).not.toContain(JSON.stringify(sessionStore.session?.id));
});

// Each view has an address beside its token. The address must be found, which shows that the token
// is left out by itself and not along with its view.
test.each([
  { type: tag('PowerBI'), embedUrl: 'https://a.test', accessToken: 'Secret-2' },
  { type: tag('Viz'), url: 'https://a.test', authorizationToken: 'Secret-2' },
])('the token of the view $type is no data', async (view) => {
  const { store } = await openDialog(details({ name: 'Keys', fields: {}, row: { id: 'K' }, view }));
  const everything = JSON.stringify(evaluateIn(store, '[$, **, $dialog.view]'));
  expect(everything).toContain('https://a.test');
  expect(everything).not.toContain('Secret-2');
});

/**
 * Each call gets a new scope unless one is passed, so references do not carry over between
 * expressions.
 */
const evaluateIn = (store: DialogStore, expr: string, scope = new ScopeManager()) =>
  ExpressionUtils.evaluateExpression(expr, store, scope);

describe('over a record', () => {
  async function openOrder() {
    const fields = {
      state: field.code('State', { choices: [] }),
      due: field.date('Due'),
      next: field.date('Next'),
      at: field.time('At'),
      seen: field.dateTime('Seen'),
      total: field.decimal('Total'),
      note: field.text('Note'),
      serial: field.decimal('Serial'),
    };
    const times = { due: '2024-04-03', next: null, at: '14:05:00', seen: '2024-04-03T00:30:00' };
    // The serial number stays a text because a double is exact only up to 2^53, a number of 16
    // digits, and this one has 17.
    const others = { total: null, note: null, serial: '12345678901234567' };
    const row = { id: 'O-1', state: code('OPEN', 'Open'), ...others, ...times };
    const opened = await openDialog<DetailsDialogStore>(details({ name: 'Order', mode: 'WRITE', fields, row }));
    await opened.store.readRecord();
    return opened;
  }

  // In doubles 1.1 * 3 is 3.3000000000000003, which must come out as 3.3, while the 16 digits of
  // the next number must all survive. The day `due` counts from its midnight and so lies before
  // `seen`, half an hour later. Empty values make a function or a sort give undefined instead of a
  // failure. The serial number cannot be compared as a number but still reads in full as a text.
  // `$comparable` gives nothing for a dialog or a record, so only `OPEN` is left.
  test.each([
    ["'In ' & $prop('state').value", 'In OPEN'],
    ["[$prop('state').value.$string(), $prop('state').value.description]", ['OPEN', 'Open']],
    ["$prop('due').value & ' ' & $prop('at').value", '2024-04-03 14:05:00'],
    ["$string($prop('seen').value)", '2024-04-03T00:30:00'],
    ["$comparable($prop('due').value, $propDef('due')) < $comparable($prop('seen').value, $propDef('seen'))", true],
    ["$prop('total').value > 10 ? 'large' : 'small'", 'small'],
    ['1.1 * 3', 3.3],
    ['12345678901234.56', 12345678901234.56],
    ["$record.properties[name = 'total'].value * 2", undefined],
    ["[$prop('next').value = null, $not($prop('note').value)]", [true, true]],
    ["'Next: ' & $prop('next').value & $prop('note').value", 'Next: '],
    ["$toMillis($prop('next').value & 'T00:00:00Z')", undefined],
    ["$uppercase($prop('note').value)", undefined],
    ["$sort($record.properties[name in ['due', 'next']].value)", undefined],
    ["$prop('serial').value > 10 ? 'large' : 'small'", undefined],
    ["'No. ' & $prop('serial').value", 'No. 12345678901234567'],
    ["[$comparable($prop('state').value), $comparable($dialog), $comparable([$record])]", ['OPEN']],
  ])('%s is %j', async (expr, value) => {
    const { store } = await openOrder();
    // `JSON.stringify` gives undefined for undefined, so the cases without a value compare too,
    // and null or an empty list would not pass for one.
    expect(JSON.stringify(evaluateIn(store, expr))).toBe(JSON.stringify(value));
  });

  test('a fault of the expression is told beside an empty value', async () => {
    const { store } = await openOrder();
    // The empty `next` excuses only a failure at a value. Calling something that is no function is
    // a mistake of the expression itself.
    expect(() => evaluateIn(store, "$prop('next').value = null and $nothing()")).toThrow('non-function');
  });

  test('$setProp takes no model but that of a value, and what it refuses does not harm a save', async () => {
    const { store, server } = await openOrder();
    const refusal = '"note" can hold a value, but no dialog, record or function';
    // A model is refused inside a list or record too, as in the third value.
    for (const value of ['$dialog', '$record', "[{'of': $prop('due')}]", '$sum'])
      expect(() => evaluateIn(store, `$setProp('note', ${value})`)).toThrow(refusal);
    evaluateIn(store, "$setProp('note', $prop('state').value)");
    await store.writeRecord();
    // The lists must be of equal length to match, so the refused values have left no edit behind.
    // A code is a model as well, but one that stands for a value, and it is sent with its
    // description.
    const properties = [{ name: 'note', value: { code: 'OPEN', description: 'Open' } }];
    expect(server.requests('PUT record')).toMatchObject([{ body: { properties } }]);
  });

  test('$setProp makes edits, which the next save sends', async () => {
    const { store, server } = await openOrder();
    evaluateIn(store, "($setProp('total', 1.1 * 3); $setProp('next', $prop('due').value); $setProp('none', 1))");
    expect(evaluateIn(store, "$prop('total').value & ' ' & $prop('next').value")).toBe('3.3 2024-04-03');
    await store.writeRecord();
    // There is no property `none`, so its edit is passed over and only two are sent.
    const properties = [
      { name: 'total', value: 3.3 },
      { name: 'next', value: '2024-04-03' },
    ];
    expect(server.requests('PUT record')).toMatchObject([{ body: { properties } }]);
  });

  // The moment below is 02:30 UTC on 4 April, since months count from zero. New York is then four
  // hours behind, which gives 22:30 on the day before, and Tokyo nine hours ahead, which gives
  // 11:30 on the same day.
  test.each([
    { zone: 'America/New_York', day: '2024-04-03', time: '22:30:00' },
    { zone: 'Asia/Tokyo', day: '2024-04-04', time: '11:30:00' },
  ])('now is $day in $zone, whatever the day in UTC', async ({ zone, day, time }) => {
    const { store, server } = await openOrder();
    travelTo(zone);
    jest.useFakeTimers({ now: Date.UTC(2024, 3, 4, 2, 30) });
    const today = "$now('[Y0001]-[M01]-[D01]')";
    // One `$now()` becomes a day, a time or both, as each property requires. The note gets a text
    // in the given pattern instead.
    evaluateIn(
      store,
      `($setProp('next', $now()); $setProp('at', $now()); $setProp('seen', $now()); $setProp('note', ${today}))`,
    );
    const aDayLater = "$fromMillis($toMillis($prop('due').value) + 86400000)";
    evaluateIn(store, `$setProp('due', ${aDayLater})`);
    expect(evaluateIn(store, '$toMillis($now()) = $millis()')).toBe(true);
    const tomorrow = "$comparable($fromMillis($millis() + 86400000), $propDef('due'))";
    // Against the definition of a day the time is dropped: the moment a day from now compares as
    // the local midnight that starts tomorrow.
    expect(evaluateIn(store, tomorrow)).toBe(new Date(`${day}T00:00`).getTime() + 86_400_000);
    // The real timers return before the save, since anything in it that waited for a timer would
    // stand still under the fake ones.
    jest.useRealTimers();
    await store.writeRecord();
    // These stand in the order of the edits: `next`, `at`, `seen`, `note` and `due`.
    const values = [day, time, `${day}T${time}`, day, '2024-04-04'].map((value) => ({ value }));
    expect(server.requests('PUT record')).toMatchObject([{ body: { properties: values } }]);
  });
});

test('$setProp has the server work out what follows, once for each new value', async () => {
  const { store, server } = await openDialog<DetailsDialogStore>(meter({ mode: 'WRITE' }));
  await store.readRecord();
  // The second round sets the 3 that is already there, as an expression does when its node draws
  // again. It must cause no further request.
  for (let drawing = 0; drawing < 2; drawing++) {
    evaluateIn(store, "$setProp('reading', 3)");
    await store.finishEdits();
  }
  expect(store.getProperty('cost')?.value).toBe(6);
  expect(server.requests('POST sideEffects')).toHaveLength(1);
});

test('$setProp leaves nothing unsaved where it is evaluated at each drawing, also during a save', async () => {
  const { store, server } = await openDialog<DetailsDialogStore>(meter({ mode: 'WRITE' }));
  await store.readRecord();
  // Writing back the value that a property already has is no edit.
  evaluateIn(store, "$setProp('reading', $prop('reading').value)");
  expect(store.hasUnsavedChanges).toBe(false);

  const draw = () => evaluateIn(store, "$setProp('reading', 3)");
  draw();
  // The answer to the save is held back so that the drawing below falls in the middle of it.
  const release = server.faults.hold('PUT record');
  const saving = store.writeRecord();
  await settle();
  // The value is the one being saved. If it counted as a new edit, the record would still be
  // unsaved after the answer.
  draw();
  release();
  await saving;
  expect(store.hasUnsavedChanges).toBe(false);
});

test('over a list, $setProp edits the row, and the selection and the sort order show as they are now', async () => {
  const { store } = await openDialog<ListDialogStore>(meterList(2, { isEditable: true }));
  await store.resetList();
  // The local reference tells `$setProp` which row it is in, so only the second record changes.
  const row = new ScopeManager().newScopeWithLocal(ScopeManager.SCOPED_RECORD_REF_NAME, store.records[1]);
  evaluateIn(store, "$setProp('reading', 9)", row);
  expect(store.records.map((record) => store.getProperty(record, 'reading')?.value)).toEqual([0, 9]);

  // The second round shows that the selection is read anew: `M-0` must be gone from the answer,
  // not joined by `M-1`.
  for (const id of ['M-0', 'M-1']) {
    store.deselectAllRecord();
    store.setRecordSelectionState(id, true);
    expect(evaluateIn(store, '$keys(modelStore.selectedRecords)')).toBe(id);
  }
  await store.getOrOpenSearchDialogFormStore();
  await store.searchDialogStore!.readRecord();
  store.searchDialogStore!.setDescending('reading', 0);
  expect(evaluateIn(store, 'modelStore.searchDialogStore.sortValues.name')).toBe('reading');
  // Other stores and methods are not data, so naming them yields nothing instead of failing.
  expect(evaluateIn(store, 'modelStore.[sessionStore, parentDialogStore, resetList]')).toEqual([]);
  expect(JSON.stringify(evaluateIn(store, 'modelStore.**'))).not.toContain('Secret-1');
});
