/*
 * Pins down what the phones' `styleValues` makes of a document's style: texts become numbers,
 * unusable members vanish, and sub-styles are treated likewise.
 */
import { styleValues } from '.';

// An image's radius of 50% becomes half of the shorter side: 20 for 40 by 60. Without both sides
// it becomes 9999, and 10% is dropped, as nothing tells how many points it is. A line height of
// "1.5" goes too, since it is a factor and not a size.
test.each([
  [
    { opacity: '0.5', borderTopWidth: '1px', text: { fontSize: '14' } },
    { opacity: 0.5, borderTopWidth: 1, text: { fontSize: 14 } },
  ],
  [
    { fontSize: 0, elevation: NaN, text: { fontSize: -1 } },
    { fontSize: 0.01, text: {} },
  ],
  [{ fontSize: 'large', zIndex: 'auto', borderWidth: '' }, {}],
  [
    { marginLeft: '-4px', maxWidth: '300' },
    { marginLeft: -4, maxWidth: 300 },
  ],
  [{ lineHeight: '1.5', text: { lineHeight: '20px' } }, { text: { lineHeight: 20 } }],
  [{ pointerEvents: 'all', mixBlendMode: 'odd', overflow: 1, transform: 5, fontVariant: null }, {}],
  [
    { transform: 'translateX(-50%) scale(1, 2) rotate(9deg)' },
    { transform: [{ translateX: '-50%' }, { scaleX: 1 }, { scaleY: 2 }, { rotate: '9deg' }] },
  ],
  [{ boxShadow: [{ offsetX: 1, offsetY: '2px', inset: 'true' }] }, {}],
  // Only a plain view takes a radius in per cent.
  [{ borderRadius: '50%' }, { borderRadius: '50%' }],
  [{ container: { borderRadius: '10%' } }, { container: { borderRadius: '10%' } }],
  [{ image: { borderRadius: '50%', width: '40', height: 60 } }, { image: { borderRadius: 20, width: 40, height: 60 } }],
  [{ image: { borderTopLeftRadius: '50%', borderRadius: '10%' } }, { image: { borderTopLeftRadius: 9999 } }],
])('a phone is given %j as %j', (style, native) => {
  expect(styleValues.adapt(style)).toEqual(native);
});

// "50%" and "auto" are lengths that pass as they are, so no member changes and no copy is made,
// neither of the style nor of its `text`.
test('a sound style stays the same object', () => {
  const style = { width: '50%', margin: 'auto', text: { fontWeight: '600', fontSize: 14 } };
  expect(styleValues.adapt(style)).toBe(style);
});
