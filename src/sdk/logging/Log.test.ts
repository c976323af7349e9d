import { LogLevel } from '@/sdk/enums';
import { Log } from './Log';

const silence = Log.output;
let lines: unknown[][];

beforeEach(() => {
  lines = [];
  Log.output = (...items) => lines.push(items);
  Log.logLevel(LogLevel.INFO);
});

test('writes the levels up to the current one, styled when a style ends several items', () => {
  Log.debug('hidden');
  Log.warn('plain', 1);
  Log.setLevelByName('debug');
  Log.debug('styled', Log.blue);
  Log.loggerForLevel(7)(Log.blue);
  expect(lines).toEqual([
    ['WARN>>', 'plain', 1],
    ['%c DEBUG>>', 'color: blue', 'styled'],
    ['ERROR>>', Log.blue],
  ]);
});

test.each(['loud', '2'])('refuses the level %s and keeps its own', (name) => {
  expect(() => Log.setLevelByName(name)).toThrow(`Invalid Logging Level: ${name}`);
  expect([Log.isEnabled(LogLevel.INFO), Log.isEnabled(LogLevel.DEBUG)]).toEqual([true, false]);
});

test.each(
  [
    { userId: 'ann', changePasswordFields: { newPassword: 's3cret' } },
    [{ login: { permissionToken: 's3cret', proofKey: 's3cret' } }],
    { properties: [{ name: 'P_PASSWORD', value: 's3cret' }] },
    JSON.stringify({ properties: [{ name: 'P_PASSWORD', value: 's3cret' }] }),
    'Failed: {"password":"a \\" s3cret"}',
    'Opening https://ann:s3cret@example.com/s3cret?key=s3cret',
    'app://signin?oauthToken=s3cret',
    new Error('Cannot reach https://example.com/sessions/s3cret'),
  ].map((item) => ({ item })),
)('keeps the secret in $item out of the line', ({ item }) => {
  const before = JSON.stringify(item);
  Log.info(item);
  expect(JSON.stringify(lines)).toContain('***');
  expect(JSON.stringify(lines)).not.toContain('s3cret');
  expect(JSON.stringify(item)).toBe(before);
});

test('copes with circles, and reads no item while lines go nowhere', () => {
  const read = jest.fn();
  const item = {
    get member() {
      return read() ?? this;
    },
  };
  Log.info(item);
  expect(lines).toEqual([['INFO>>', { member: '[circular]' }]]);

  read.mockClear();
  Log.output = silence;
  Log.info(item);
  expect(read).not.toHaveBeenCalled();
});

test('a filter tests the texts alone, and an empty pattern leaves it in place', () => {
  Log.setRegExFilter('abc|12', 'gi');
  Log.setRegExFilter('', 'i');
  for (const item of [12, 'other', 'ABC', 'abc']) Log.info(item);
  expect(lines).toEqual([
    ['INFO>>', 'ABC'],
    ['INFO>>', 'abc'],
  ]);
});
