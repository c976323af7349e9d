import { styleValues } from '.';

test.each([
  [
    { opacity: '0.5', borderTopWidth: '1px', text: { fontSize: '14' } },
    { opacity: 0.5, borderTopWidth: 1, text: { fontSize: 14 } },
  ],
  [{ fontSize: 'large', zIndex: 'auto', borderWidth: '' }, {}],
  [
    { marginLeft: '-4px', maxWidth: '300' },
    { marginLeft: -4, maxWidth: 300 },
  ],
])('a phone is given %j as %j', (style, native) => {
  expect(styleValues.adapt(style)).toEqual(native);
});

test('a sound style stays the same object', () => {
  const style = { width: '50%', margin: 'auto', text: { fontWeight: '600', fontSize: 14 } };
  expect(styleValues.adapt(style)).toBe(style);
});
