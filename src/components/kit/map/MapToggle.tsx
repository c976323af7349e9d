/*
 * Draws a small still map in the corner of the main one, under a button that asks the owner to
 * switch views. It holds no view state: the owner passes the flag in and changes it on a press.
 * The camera comes in through the handle, without a redraw by React.
 */
import { type Ref, use, useImperativeHandle, useRef } from 'react';
import { Pressable, View, type ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { Glyph } from '@/components/kit/images/Glyph';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import type { Camera, MapViewHandle } from '@/device/map/types';
import { MapPartsContext } from './markers';

export interface MapToggleHandle {
  /** Shows the same centre from further out. */
  setCamera(camera: Camera): void;
}

type Styles = Record<'container' | 'mapToggle', ViewStyle>;

interface Props extends Omit<KitProps<Styles>, 'disabled'> {
  ref?: Ref<MapToggleHandle>;
  /** The state of the main map. */
  showSatelliteView?: boolean;
  onToggleViewClick?: () => void;
  onMapReady?: () => void;
}

const ZOOM_LEVELS_OUT = 2;

/** The small map, in the type that the main one does not show. */
export function MapToggle({ ref, showSatelliteView, onToggleViewClick, onMapReady, contextStyles, testID }: Props) {
  // The context has no usable default, so this must be drawn below a provider that holds the
  // loaded parts.
  const { MapView } = use(MapPartsContext);
  const styles = mergeStyles(defaults, contextStyles);
  const map = useRef<MapViewHandle>(null);
  useImperativeHandle(
    ref,
    () => ({
      // Zoom 15 becomes 13, and 1 becomes 0 rather than -1. A camera without a zoom is passed on
      // without one.
      setCamera: (camera) =>
        map.current?.setCamera({ ...camera, zoom: camera.zoom && Math.max(0, camera.zoom - ZOOM_LEVELS_OUT) }),
    }),
    [],
  );
  // The button fills the same rectangle as the map and comes after it, so it lies on top and takes
  // the taps.
  return (
    <View style={styles.container}>
      <MapView
        ref={map}
        isStill
        mapType={showSatelliteView ? 'standard' : 'satellite'}
        style={styles.mapToggle}
        onMapReady={onMapReady}
        testID={testID}
      />
      <Pressable
        role="button"
        aria-label={showSatelliteView ? 'Standard view' : 'Satellite view'}
        style={styles.mapToggle}
        onPress={onToggleViewClick}
      >
        <Glyph name="layers" size={20} style={{ margin: 4, color: showSatelliteView ? '#464646' : '#fff' }} />
      </Pressable>
    </View>
  );
}

/**
 * `overflow` clips the map to the rounded corners.
 */
const defaults: Styles = {
  container: {
    position: 'absolute',
    right: 10,
    bottom: 10,
    width: 72,
    height: 72,
    overflow: 'hidden',
    borderWidth: 2,
    borderRadius: 8,
    borderColor: '#fff',
    boxShadow: '0 1px 4px rgba(0,0,0,0.3)',
  },
  mapToggle: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
};
