import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform, Text } from 'react-native';
import { Callout, CalloutButton, MapView } from './phoneMap';

jest.mock('react-native-maps', () => ({
  __esModule: true,
  default: 'NativeMap',
  Callout: 'NativeCallout',
  CalloutSubview: 'NativeCalloutSubview',
}));

test('the button of a callout is a part of its own on iOS only, and a tap on it counts once', () => {
  const onPress = jest.fn();
  render(
    <Callout onPress={onPress}>
      <CalloutButton onPress={onPress}>
        <Text>menu</Text>
      </CalloutButton>
    </Callout>,
  );
  fireEvent.press(screen.getByText('menu'));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(JSON.stringify(screen.toJSON()).includes('NativeCalloutSubview')).toBe(Platform.OS === 'ios');
});

test.each([true, false])('a change of region is a move of the user if it is a gesture: %s', (isGesture) => {
  const onPanDrag = jest.fn();
  render(<MapView mapType="standard" onPanDrag={onPanDrag} testID="map" />);
  screen.getByTestId('map').props.onRegionChangeComplete({}, { isGesture });
  expect(onPanDrag).toHaveBeenCalledTimes(Number(isGesture));
});

test('a build without a key never loads the map', async () => {
  const { mapLibrary } = jest.requireActual<typeof import('.')>('./index');
  await expect(mapLibrary.load()).rejects.toThrow(mapLibrary.notice);
  expect(mapLibrary.notice).toMatch(/without a key/);
});
