/*
 * Tests the phones' map parts against a mocked native package. The mocked components are mere
 * names, so the tests read the props that reach them, call their handlers as the package would,
 * and compare the outcome. Where iOS and Android differ, the expected value depends on
 * `Platform.OS`, so the same tests serve both.
 */
import { render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Platform, Text } from 'react-native';
import { Callout, CalloutButton, Line, MapView, Marker } from './phoneMap';
import type { MapViewHandle } from './types';

// A component given as a string is drawn as a host element, which shows up in the tree with its
// props.
jest.mock('react-native-maps', () => ({
  __esModule: true,
  default: 'NativeMap',
  Marker: 'NativeMarker',
  Polyline: 'NativeLine',
  Callout: 'NativeCallout',
  CalloutSubview: 'NativeCalloutSubview',
}));

const at = (latitude: number) => ({ latitude, longitude: 0 });

test('the button of a callout is a part of its own on iOS only, and a tap on it counts once', () => {
  const [onPress, onMarkerPress] = [jest.fn(), jest.fn()];
  render(
    <MapView mapType="standard">
      <Marker coordinate={at(1)} onPress={onMarkerPress}>
        <Callout onPress={onPress}>
          <CalloutButton onPress={onPress}>
            <Text>menu</Text>
          </CalloutButton>
        </Callout>
      </Marker>
    </MapView>,
  );
  // The package's taps bubble.
  const stopPropagation = jest.fn();
  // Climbs from the text as a bubbling tap would, and ends at the first handler that stops it.
  // Only host elements count, since the components around them carry an `onPress` of the same
  // name. On iOS the button's own part takes the tap, elsewhere the callout does.
  for (let part = screen.getByText('menu').parent; part && !stopPropagation.mock.lastCall; part = part.parent)
    if (typeof part.type === 'string') part.props.onPress?.({ stopPropagation });
  // One call for the callout or its button, and none for the marker around them.
  expect([onPress.mock.calls.length, onMarkerPress.mock.calls.length]).toEqual([1, 0]);
  expect(JSON.stringify(screen.toJSON()).includes('NativeCalloutSubview')).toBe(Platform.OS === 'ios');
});

test("a marker's tap, which bubbles to the map, is none beside it", () => {
  const onPress = jest.fn();
  render(<MapView mapType="standard" onPress={onPress} />);
  // iOS names no action for the map's own.
  for (const action of ['marker-press', 'press', undefined]) screen.root.props.onPress({ nativeEvent: { action } });
  // The tap of the marker is dropped, and a missing action counts as `press`, which makes two of
  // three.
  expect(onPress).toHaveBeenCalledTimes(2);
});

const handle = createRef<MapViewHandle>();
const mapOf = (latitudes: number[], hasLine = false) => (
  <MapView ref={handle} mapType="standard">
    {latitudes.map((latitude, index) => (
      <Marker key={latitude} coordinate={at(latitude)} zIndex={index} title={String(latitude)} />
    ))}
    {hasLine && <Line coordinates={[]} />}
  </MapView>
);

test('a fit names the places itself, shows a single one with its surroundings, and an empty map has none', () => {
  const [fitToCoordinates, animateCamera] = [jest.fn(), jest.fn()];
  // The mocked node is what the map's ref gets, so the handle's commands land in these two
  // functions.
  render(mapOf([1, 2]), { createNodeMock: () => ({ fitToCoordinates, animateCamera }) });
  // Each fit follows its drawing at once, so the places must be up to date by then. Two markers
  // are fitted, a single one becomes the centre of a camera, and none gives no command.
  for (const latitudes of [[2, 3], [4], []]) {
    screen.rerender(mapOf(latitudes));
    handle.current?.fitToElements(true);
  }
  // Given places are used although the map has no marker now.
  handle.current?.fitToElements(false, [at(5), at(6)]);
  expect(fitToCoordinates.mock.calls).toMatchObject([
    [[at(2), at(3)], { animated: true }],
    [[at(5), at(6)], { animated: false }],
  ]);
  expect(animateCamera.mock.calls).toEqual([[{ center: at(4), zoom: 15 }]]);
});

test('on Android a new marker or line stands after all that are there', () => {
  render(mapOf([1, 2]));
  screen.rerender(mapOf([1, 2], true));
  // The new marker comes first among the children, the case in which the order matters.
  screen.rerender(mapOf([3, 1, 2], true));
  const order = (screen.toJSON().children as { props: { zIndex?: number; title?: string } }[])
    .map(({ props }) => props)
    .sort((a, b) => (a.zIndex ?? 0) - (b.zIndex ?? 0))
    .map(({ title = 'line' }) => title);
  expect(order.join(' ')).toBe(Platform.OS === 'android' ? '1 2 line 3' : '3 line 1 2');
});

test('a marker that loses its colour takes the usual one', () => {
  const markerIn = (pinColor?: string) => (
    <MapView mapType="standard">
      <Marker coordinate={at(1)} pinColor={pinColor} testID="marker" />
    </MapView>
  );
  render(markerIn('green'));
  expect(screen.getByTestId('marker')).toHaveProp('pinColor', 'green');
  // Without a colour the prop must still be a real one, not undefined.
  screen.rerender(markerIn());
  expect(screen.getByTestId('marker')).toHaveProp('pinColor', 'red');
});

test('a region across the date line is told with its true width', () => {
  const onRegionChangeComplete = jest.fn();
  render(<MapView mapType="standard" onRegionChangeComplete={onRegionChangeComplete} testID="map" />);
  // A width of -350 gets 360 added and becomes 10, while a width of 10 stays as it is.
  for (const longitudeDelta of [-350, 10])
    screen.getByTestId('map').props.onRegionChangeComplete({ ...at(1), latitudeDelta: 10, longitudeDelta }, {});
  expect(onRegionChangeComplete.mock.calls.map(([region]) => region.longitudeDelta)).toEqual([10, 10]);
});

test.each([true, false])('a change of region is a move of the user if it is a gesture: %s', (isGesture) => {
  const onPanDrag = jest.fn();
  render(<MapView mapType="standard" onPanDrag={onPanDrag} testID="map" />);
  screen.getByTestId('map').props.onRegionChangeComplete({}, { isGesture });
  // `Number` turns true into one expected call and false into none.
  expect(onPanDrag).toHaveBeenCalledTimes(Number(isGesture));
});

test('a build without a key never loads the map', async () => {
  const { mapLibrary } = jest.requireActual<typeof import('.')>('./index');
  // The error carries the same text as the notice that is shown in the map's place.
  await expect(mapLibrary.load()).rejects.toThrow(mapLibrary.notice);
  expect(mapLibrary.notice).toMatch(/without a key/);
});
