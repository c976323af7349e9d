import { CodeRef, DefaultModelUtil, type Dialog, Menu, type Record, type Redirection, type Session } from '@/sdk';
import { tag, wireRecord } from '@test/fixtures/wireRecords';

const { jsonToModel } = DefaultModelUtil;

test.each([[undefined], [null], [''], [[1, { a: null }]], [{ type: 'constructor', deep: { type: tag('Unheard') } }]])(
  '%j passes through',
  (json) => {
    expect(jsonToModel(json)).toEqual(json);
  },
);

test('models are found inside objects that have none', () => {
  const json = { type: tag('ArrayResult'), items: [{ type: tag('CodeRef'), code: 'R', description: 'Red' }] };
  expect(jsonToModel(json)).toStrictEqual({ ...json, items: [new CodeRef('R', 'Red')] });
});

test('members of an answer replace neither prototype nor operations, and the answer stays as it was', () => {
  const text = `{"type":"${tag('EditorDialog')}","__proto__":{"id":"x"},"destroy":1,"isWriteMode":true,"description":null,"view":{"type":"${tag('Viz')}","tibClientId":"7"}}`;
  const json = JSON.parse(text);
  expect(jsonToModel(json)).toMatchObject({
    id: '',
    destroy: expect.any(Function),
    isWriteMode: false,
    description: '',
    view: { tibClientId: '7' },
  });
  expect(JSON.stringify(json)).toBe(text);
});

test('a session without an app window has no workbenches', () => {
  expect((jsonToModel({ type: tag('Session'), appWindow: null }) as Session).appWindow.workbenches).toEqual([]);
});

test.each([
  [undefined, false],
  [{ dialogMode: 'READ' }, false],
  [{ sourceDestroyed: true }, true],
  [{ dialogMode: 'DESTROYED', sourceDestroyed: false }, true],
])('a redirection from %j: source destroyed %p', (referringObject, isDestroyed) => {
  const redirection = jsonToModel({ type: tag('NullRedirection'), referringObject }) as Redirection;
  expect(redirection.referringObject.sourceDestroyed).toBe(isDestroyed);
});

test.each([3, 40])('a record of %d properties finds them by name, and its last annotation wins', (count) => {
  const values = Object.fromEntries(Array.from({ length: count }, (_, index) => [`p${index}`, index]));
  const annotations = ['#f00', '#0f0'].map((value) => ({ name: 'FGND_COLOR', value }));
  const record = jsonToModel({ ...wireRecord('1', values), annotations }) as Record;
  expect([record.propAtName('p2')?.value, record.propAtName('constructor'), record.foregroundColor]).toEqual([
    2,
    undefined,
    '#0f0',
  ]);
});

test('a view tells its labels and menus', () => {
  const label = (value: string) => ({ values: [{ type: tag('LabelCellValue'), value }] });
  const field = (propertyName: string) => ({ values: [{ type: tag('AttributeCellValue'), propertyName }] });
  const contextMenu = { id: 'CONTEXT_MENU', children: [{ actionId: 'open', modes: ['READ'] }] };
  const dialog = jsonToModel({
    type: tag('EditorDialog'),
    view: {
      type: tag('Details'),
      rows: [
        [label('Heading')],
        [field('note')],
        [label('Zip'), field('zip'), field('city'), label('Land'), field('land')],
      ],
      menu: { id: 'ACTION_BAR', children: [contextMenu, { actionId: 'print' }] },
    },
  }) as Dialog;
  const { view } = dialog;

  expect(view.propertyNames.map((name) => view.getLabelForProperty(name)?.value)).toEqual([
    undefined,
    'Zip',
    undefined,
    'Land',
  ]);
  expect(view.menu?.findActionBarMenu()?.children).toMatchObject([{ actionId: 'print' }]);
  expect(view.menu?.findContextMenu()?.children).toMatchObject([{ actionId: 'open' }]);
  expect(['open', 'print'].map((id) => Menu.isWrite(dialog.findMenuAt(id) ?? {}))).toEqual([false, true]);
});
