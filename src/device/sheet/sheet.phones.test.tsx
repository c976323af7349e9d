/*
 * Checks that a phone saves a sheet only when its picture has been read, and otherwise refuses
 * rather than save the marks alone. Android learns this from `queryCache`, an iPhone from
 * `onLoad`.
 */
import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Image } from 'react-native';
import Svg, { Image as SvgImage } from 'react-native-svg';
import { Sheet } from '.';
import type { SheetHandle } from './types';

/**
 * These letters do not match a photo's beginning, so an iPhone draws the sheet at once without
 * turning it.
 */
const uri = 'data:image/jpeg;base64,QUJD';
const size = { width: 400, height: 300 };

test.each([
  ['has read', 'saved'],
  ['could not read', 'refused'],
])('a picture that the phone %s is %s with its marks', async (_, outcome) => {
  const isRead = outcome === 'saved';
  jest.useFakeTimers();
  jest.spyOn(Image, 'queryCache').mockResolvedValue(isRead ? { [uri]: 'memory' } : {});
  const sheet = createRef<SheetHandle>();
  render(
    <Sheet ref={sheet} pictureUri={uri} size={size} area={size} placement={{ x: 0, y: 0, scale: 1 }}>
      {null}
    </Sheet>,
  );
  jest.spyOn(screen.UNSAFE_getByType(Svg).instance as Svg, 'toDataURL').mockImplementation((done) => done('QUJD'));
  if (isRead) screen.UNSAFE_getByType(SvgImage).props.onLoad();
  const result = jest.fn();
  sheet.current!.toDataUri().then(
    () => result('saved'),
    () => result('refused'),
  );
  // Enough for the slowest refusal: Android waits 5 seconds for `onLoad`, then a little over 5
  // more for the cache.
  await act(() => jest.advanceTimersByTimeAsync(12_000));
  expect(result.mock.calls).toEqual([[outcome]]);
});
