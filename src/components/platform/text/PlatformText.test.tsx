/*
 * Checks how one style is divided between a text and the view around it, and what is drawn for
 * content that is not a plain string.
 */
import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { PlatformText } from './PlatformText';

test('the font reaches the text and the margin the view around it; the extended style wins', () => {
  // Typed as `object` so that `numberOfLines` can be a string, which the component must turn into
  // the number 2.
  const style: object = { fontSize: 20, color: 'red', margin: 4, numberOfLines: '2' };
  render(
    <PlatformText style={style} xStyle={{ text: { color: 'blue' }, container: { padding: 1 } }}>
      Pump
    </PlatformText>,
  );
  const text = screen.getByText('Pump');
  expect(text).toHaveStyle({ fontSize: 20, color: 'blue' });
  expect(text).toHaveProp('numberOfLines', 2);
  expect(text).not.toHaveStyle({ margin: 4 });
  expect(screen.root).toHaveStyle({ margin: 4, padding: 1 });
});

// Zero is falsy but must still be drawn. A record vanishes, alone or within a list, and its
// neighbours stay.
test.each<[unknown, string]>([
  [0, '0'],
  [{ code: 'A' }, ''],
  [['No. ', { code: 'A' }, 3], 'No. 3'],
])('%j is drawn as %j', (content, shown) => {
  render(<PlatformText>{content as ReactNode}</PlatformText>);
  expect(screen.root).toHaveTextContent(shown);
});
