import { autorun } from 'mobx';
import { QuarlStore } from '@/core/stores/QuarlStore';
import { rootStore } from '@/core/stores/rootStore';
import { Globals } from '@/quarl/engine/Globals';
import { Brisvane, type DialogRedirection } from '@/sdk';
import { logIn, startApp } from '@test/app/startApp';
import { details, field } from '../../../sample-server/declare';
import { ExpressionUtils } from './ExpressionUtils';
import { ScopeManager } from './ScopeManager';

function scopeWith(refs: Record<string, unknown>) {
  const scope = new ScopeManager();
  for (const [name, value] of Object.entries(refs)) scope.setGlobalRef(name, value);
  return scope;
}

const refs = {
  x: 'pump',
  colors: { dark: '#222' },
  head: { color: "$ref('colors').dark", size: 18 },
  loop: { $ref: 'loop' },
};
const resolve = (param: unknown, scopeManager = scopeWith(refs)) =>
  ExpressionUtils.getValueForSubstitution({ param, scopeManager });

test.each([
  ['flex-start', 'flex-start'],
  ["$ref('colors').dark", '#222'],
  ['$expr(1 + 1)', 2],
  ["$expr('1 + 1')", 2],
  ["$expr('No. ' & $string(3))", 'No. 3'],
  ["$expr('a' & 'b')", 'ab'],
  ["$expr('$ref('x')')", 'pump'],
  ['$expr(ref.x)', 'pump'],
  ["$expr($or($ref('none'), 'spare'))", 'spare'],
  ["$ref('constructor')", undefined],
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

test.each([
  ['$expr(1 +)', "Invalid quarl expr: '1 +' :: Unexpected end"],
  [{ $ref: 'loop' }, "Invalid quarl expr: 'loop' :: "],
])('%j fails', (param, message) => expect(() => resolve(param)).toThrow(message));

test('a reader wakes for the references it read, when their content changes', () => {
  const scope = scopeWith(refs);
  const seen: unknown[] = [];
  const stop = autorun(() => seen.push(resolve("$ref('colors').dark", scope.newScopeWithLocal('row', 1))));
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
  const evaluate = (expr: string) =>
    ExpressionUtils.evaluateExpression(expr, page.childDialogStores[0], new ScopeManager(), quarlStore);

  expect(evaluate('[$dialog.isReadMode, _.view.title, globals.session.userId]')).toEqual([true, 'Main inlet', 'ann']);
  expect(evaluate("[_.domainClassName, $propDef('name').isReadOnly, $propDef('tag').isReadOnly]")).toEqual([
    'Gauge',
    false,
    true,
  ]);
  expect(evaluate('$count($keys(globals))')).toBe(7);
  const everything = JSON.stringify(evaluate('[$, **]'));
  expect(everything).toContain('Main inlet');
  expect(everything).not.toContain('Secret-1');
  expect(everything).not.toContain(JSON.stringify(sessionStore.session?.id));
});
