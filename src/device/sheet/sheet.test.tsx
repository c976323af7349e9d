/*
 * Checks which picture an iPhone's sheet draws in the end: the turned JPEG for photos, recognised
 * by their first letters, and the unchanged address for a PNG.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'react-native-svg';
import { Sheet } from '.';

const size = { width: 400, height: 300 };

test.each([
  {
    kind: 'photo, which may lie on its side,',
    uri: 'data:image/jpeg;base64,/9j/4Q',
    drawn: btoa('jpeg of 4000 by 3000'),
  },
  {
    kind: "photo in the iPhone's own format",
    uri: 'data:image/heic;base64,AAAAJGZ0eXBoZWlj',
    drawn: btoa('jpeg of 4000 by 3000'),
  },
  { kind: 'drawing', uri: 'data:image/png;base64,iVBO', drawn: 'iVBO' },
])('an iPhone draws a $kind upright', async ({ uri, drawn }) => {
  render(
    <Sheet pictureUri={uri} size={size} area={size} placement={{ x: 0, y: 0, scale: 1 }}>
      {null}
    </Sheet>,
  );
  // A photo's sheet renders nothing until the turning has ended, so its image must be waited for.
  const picture = await waitFor(() => screen.UNSAFE_getByType(Image));
  expect(picture.props.href.uri.split(',')[1]).toBe(drawn);
});
