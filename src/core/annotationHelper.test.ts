/*
 * Checks how the annotations of a record and a property merge over a base style, and which
 * override text is shown.
 */
import { annotationHelper } from './annotationHelper';

test('the property wins for colours, and a flag holds when either has it', () => {
  const record = { foregroundColor: 'red', backgroundColor: 'yellow', isBoldText: true };
  // The lone "#" must beat the record's red and come out as "#000", while the false isBoldText
  // must not undo the record's true.
  const property = { foregroundColor: '#', isBoldText: false, isItalicText: true, isUnderline: true };
  // Frozen, so a helper that wrote into the base instead of a copy would throw.
  const base = Object.freeze({ color: 'grey', margin: 2 });

  expect(annotationHelper.getAsStyle(record, property, base)).toEqual({
    color: '#000',
    margin: 2,
    fontWeight: 'bold',
    fontStyle: 'italic',
    textDecorationLine: 'underline',
  });
  expect(annotationHelper.getBackgroundAsStyle(record, property, base)).toEqual({ ...base, backgroundColor: 'yellow' });
  expect(annotationHelper.getBackgroundColor({ backgroundColor: 'LightGrey' })).toBe('lightgrey');
  expect(annotationHelper.getAsStyle(null, undefined, base)).toStrictEqual(base);
  expect(annotationHelper.getBackgroundAsStyle()).toStrictEqual({});
});

// Null and undefined fall through to the next source; the empty text does not.
test.each([
  { ofRecord: 'record', ofProperty: '', text: '' },
  { ofRecord: 'record', ofProperty: null, text: 'record' },
  { ofRecord: undefined, ofProperty: undefined, text: 'value' },
])('the overrides $ofRecord and $ofProperty show "$text"', ({ ofRecord, ofProperty, text }) => {
  expect(annotationHelper.getOverrideText({ overrideText: ofRecord }, { overrideText: ofProperty }, 'value')).toBe(
    text,
  );
});
