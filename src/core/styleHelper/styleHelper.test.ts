/*
 * Checks that the native and the web split sort the same style by different name lists, and that a
 * missing style gives two empty parts.
 */
import { styleHelper } from '.';

test('splits a style into its text part and its container part', () => {
  const style = { color: 'red', 'text-align-last': 'left', textAlignLast: 'left', backgroundColor: 'blue' };
  // Both spellings of this name are text on the web only; the native list has neither, so they
  // land in the container.
  const { color, backgroundColor, ...webOnly } = style;
  expect(styleHelper.categorizeNativeStyles(style)).toEqual({
    text: { color },
    container: { backgroundColor, ...webOnly },
  });
  expect(styleHelper.categorizeWebStyles(style)).toEqual({
    text: { color, ...webOnly },
    container: { backgroundColor },
  });
  expect(styleHelper.categorizeNativeStyles(undefined)).toEqual({ text: {}, container: {} });
});
