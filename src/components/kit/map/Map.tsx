/*
 * Draws the main map once its library has loaded, and keeps a small map in step with it. Camera
 * moves on the main map make `follow` read its camera and hand it to the small one; moves asked
 * for through the handle are followed after a delay. The loaded parts reach the markers, routes
 * and small map through a context. One flag decides the type of both maps, so that they show
 * opposite ones.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type LayoutChangeEvent, View, type ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { looks } from '@/components/kit/styles/looks';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { TextField } from '@/components/kit/text/TextField';
import { Loaded } from '@/device/library/Loaded';
import { mapLibrary } from '@/device/map';
import type { Coordinate, MapViewHandle, MapViewProps } from '@/device/map/types';
import { MapPartsContext } from './markers';
import { MapToggle, type MapToggleHandle } from './MapToggle';

/** Both do nothing before the map is ready. */
export interface MapHandle {
  fitToElements(animated?: boolean, places?: Coordinate[]): void;
  /** Without a zoom, or with 0, the zoom stays. */
  animateToCoordinate(coordinate: Coordinate, zoom?: number): void;
}

type Styles = Record<'container' | 'map', ViewStyle>;

/**
 * `mapType` is not open to callers, since the toggle decides it. `onLayout` reports the outer
 * container, not the map inside.
 */
export interface MapProps
  extends Omit<KitProps<Styles>, 'disabled'>, Omit<MapViewProps, 'ref' | 'mapType' | 'isStill' | 'style'> {
  ref?: Ref<MapHandle>;
  enableMapToggle?: boolean;
  enableSearch?: boolean;
  onAddressSearch?: (address: string) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
}

/** By then the camera has come to rest. */
const MOVE_MILLIS = 2000;

/** A map with markers and routes as its children, a search box, and a small map that switches to the satellite view. */
export function Map(props: MapProps) {
  const {
    ref,
    enableMapToggle = true,
    enableSearch = true,
    onAddressSearch,
    contextStyles,
    onLayout,
    ...mapProps
  } = props;
  // These stay in `mapProps` too. The values with their defaults are spread after it, or a
  // caller's explicit undefined would win over them.
  const { showsUserLocation = true, showsMyLocationButton = true, followsUserLocation = true } = props;
  const styles = mergeStyles(defaults, contextStyles);
  const [showSatelliteView, setShowSatelliteView] = useState(false);
  const map = useRef<MapViewHandle>(null);
  const toggle = useRef<MapToggleHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // Without a main map the whole chain is skipped, and without a toggle the camera is read but
  // goes nowhere.
  const follow = () =>
    void map.current?.getCamera().then(
      (camera) => toggle.current?.setCamera(camera),
      // A map that is not ready has no camera; the next move asks again.
      () => {},
    );
  // A new move restarts the wait: with moves at 0 and 1500 ms, the camera is read once, at 3500
  // ms.
  const followLater = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(follow, MOVE_MILLIS);
  };
  // A timer that outlived the map would ask for the camera of a map that is gone.
  useEffect(() => () => clearTimeout(timer.current), []);

  useImperativeHandle(ref, () => ({
    fitToElements(animated = false, places) {
      map.current?.fitToElements(animated, places);
      followLater();
    },
    animateToCoordinate({ latitude, longitude }, zoom) {
      // Leaving the `zoom` key out altogether, rather than passing 0, is what keeps the present
      // zoom.
      map.current?.animateCamera({ center: { latitude, longitude }, ...(zoom ? { zoom } : undefined) });
      followLater();
    },
  }));

  // Wraps a listener of the caller so that the small map follows first. The listener is optional
  // and gets its arguments unchanged.
  const afterFollowing =
    <Args extends unknown[]>(listener?: (...args: Args) => void) =>
    (...args: Args) => {
      follow();
      listener?.(...args);
    };

  return (
    <View style={styles.container} onLayout={onLayout}>
      <Loaded library={mapLibrary}>
        {(parts) => (
          <MapPartsContext value={parts}>
            <parts.MapView
              {...mapProps}
              {...{ showsUserLocation, showsMyLocationButton, followsUserLocation }}
              ref={map}
              style={styles.map}
              mapType={showSatelliteView ? 'satellite' : 'standard'}
              onPanDrag={afterFollowing(props.onPanDrag)}
              onRegionChange={afterFollowing(props.onRegionChange)}
              onRegionChangeComplete={afterFollowing(props.onRegionChangeComplete)}
            />
            {enableMapToggle && (
              <MapToggle
                ref={toggle}
                showSatelliteView={showSatelliteView}
                onToggleViewClick={() => setShowSatelliteView(!showSatelliteView)}
                onMapReady={follow}
                testID={partId(props.testID, 'toggle')}
              />
            )}
            {enableSearch && <AddressSearch onAddressSearch={onAddressSearch} />}
          </MapPartsContext>
        )}
      </Loaded>
    </View>
  );
}

/**
 * The text lives in a ref because nothing drawn depends on it, so typing does not redraw the box.
 * It is trimmed on each change: an input of spaces becomes empty, and submitting it reports
 * nothing.
 */
function AddressSearch({ onAddressSearch }: Pick<MapProps, 'onAddressSearch'>) {
  const address = useRef('');
  return (
    <TextField
      aria-label="Search address"
      placeholder="Search address"
      returnKeyType="search"
      autoCorrect={false}
      contextStyles={searchStyles}
      onChangeText={(text) => (address.current = text.trim())}
      onSubmitEditing={() => address.current && onAddressSearch?.(address.current)}
    />
  );
}

/**
 * In a parent without a height of its own, such as a scrolling one, `flex` alone could leave the
 * map no height; `minHeight` prevents that.
 */
const defaults: Styles = { container: { flex: 1, alignSelf: 'stretch', minHeight: 240 }, map: { flex: 1 } };

const searchStyles = {
  // The corner beside it belongs to Android's button for the user's position.
  container: { position: 'absolute', top: 10, left: 10, right: 60, maxWidth: 420 },
  input: { minHeight: 44, backgroundColor: looks.box.backgroundColor, boxShadow: '0 1px 4px rgba(0,0,0,0.3)' },
} as const;
