/*
 * Renders icons and pictures and checks their size, colour, proportions and captions. The
 * proportions are tested with a mocked `Image.getSize` and layout events fired by hand, as no real
 * layout takes place here.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image, Text } from 'react-native';
import { PlatformImage } from './PlatformImage';

const source = 'https://acme.example/pump.png';

test.each([{ iconSize: 10 }, { size: '10' as never }])('an icon draws its sign alone, at %j', async (size) => {
  render(
    <PlatformImage source="icon:lens" iconProps={{ ...size, color: 'lightGrey' }}>
      <Text>Caption</Text>
    </PlatformImage>,
  );
  // The pattern matches any text and `findByText` fails on two matches, so the sign has to be the
  // only one.
  expect(await screen.findByText(/./, { includeHiddenElements: true })).toHaveStyle({
    fontSize: 10,
    color: 'lightgrey',
  });
  expect(screen.queryByText('Caption')).toBeNull();
});

test('a picture that keeps its proportions follows its width, and is measured once', () => {
  // Answers at once with 200 by 100, so the height is half the width: 200 at 400, and 400 at 800.
  const getSize = jest.spyOn(Image, 'getSize').mockImplementation((_uri, answer) => answer(200, 100));
  render(<PlatformImage source={source} adjustAspect />);
  const picture = () => screen.UNSAFE_getByType(Image);
  // No layout event has come yet, so the computed height is 0 and the picture fills its box.
  expect(picture().props.style).toMatchObject({ height: '100%' });
  for (const width of [400, 800]) {
    fireEvent(picture(), 'layout', { nativeEvent: { layout: { width } } });
    expect(picture().props.style).toMatchObject({ height: width / 2 });
  }
  expect(getSize).toHaveBeenCalledTimes(1);
});

test.each([
  { capInsets: undefined, captions: 1 },
  { capInsets: { top: 2 }, captions: 0 },
])('with the insets $capInsets a picture shows $captions captions', ({ capInsets, captions }) => {
  render(
    <PlatformImage source={source} capInsets={capInsets}>
      Caption
    </PlatformImage>,
  );
  expect(screen.queryAllByText('Caption')).toHaveLength(captions);
});
