import { AppVersion, Base64, ObjUtil } from '.';

test.each([
  ['1.3.447', true],
  ['1.3.446', false],
  ['1.3', false],
  ['1.4', true],
  ['1.10.0', true],
  ['2.0', true],
  ['1.x.500', false],
])('version 1.3.447 is reached by %s: %s', (text, isReached) => {
  expect(new AppVersion(1, 3, 447).isLessThanOrEqualTo(AppVersion.getAppVersion(text))).toBe(isReached);
});

test('URL-safe Base64 replaces every plus and slash and keeps the padding', () => {
  const text = '\xfb\xef\xff\xfb\xef\xff!';
  expect(Base64.encodeUrlSafeString(text)).toBe('--__--__IQ==');
  expect(Base64.decodeUrlSafeString('--__--__IQ==')).toBe(text);
});

test.each([
  ['addAllProps', (source: object) => ObjUtil.addAllProps(source, {})],
  ['cloneOwnProps', (source: object) => ObjUtil.cloneOwnProps(source)],
  ['copyNonNullFieldsOnly', (source: object) => ObjUtil.copyNonNullFieldsOnly(source, {})],
])('%s lets outside JSON reach no prototype', (_, copy) => {
  const result = copy(JSON.parse('{"__proto__":{"admin":true},"constructor":1,"prototype":1,"name":"a"}'));
  expect(Object.keys(result)).toEqual(['name']);
  expect('admin' in result).toBe(false);
});

test('a clone shares nothing with its source and keeps lists as lists', () => {
  const source = { rows: [{ id: 1 }], none: null };
  const clone = ObjUtil.cloneOwnProps(source);
  expect(clone).toStrictEqual(source);
  expect(clone.rows[0]).not.toBe(source.rows[0]);
});

test('only fields that are set and pass the filter are copied', () => {
  const source = { zero: 0, no: false, empty: '', run() {}, refused: 1, kept: 2 };
  expect(ObjUtil.copyNonNullFieldsOnly(source, {}, (name) => name !== 'refused')).toEqual({ kept: 2 });
});
