import { createContext, use, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { Platform, View } from 'react-native';
import NativeMap, * as native from 'react-native-maps';
import { type CalloutProps, type Coordinate, fitPadding, MAX_FIT_ZOOM, type MapParts } from './types';

/** Where the markers of a map stand. Android runs a command before it adds the markers that were drawn just before. */
const PlacesContext = createContext<Set<Coordinate>>(null!);

export const MapView: MapParts['MapView'] = ({ ref, isStill, children, ...props }) => {
  const map = useRef<NativeMap>(null);
  const [places] = useState(() => new Set<Coordinate>());
  useImperativeHandle(
    ref,
    () => ({
      fitToElements(animated, given) {
        const wanted = given ?? [...places];
        const [center, second] = wanted;
        if (second) map.current?.fitToCoordinates(wanted, { animated, edgePadding: fitPadding });
        else if (center) map.current?.[animated ? 'animateCamera' : 'setCamera']({ center, zoom: MAX_FIT_ZOOM });
      },
      animateCamera: (camera) => map.current?.animateCamera(camera),
      setCamera: (camera) => map.current?.setCamera(camera),
      getCamera: async () => map.current!.getCamera(),
    }),
    [places],
  );
  return (
    <NativeMap
      {...props}
      ref={map}
      provider={native.PROVIDER_GOOGLE}
      moveOnMarkerPress={false}
      toolbarEnabled={false}
      pointerEvents={isStill ? 'none' : undefined}
      // A marker's own taps bubble.
      onPress={({ nativeEvent: { action = 'press' } }) => action === 'press' && props.onPress?.()}
      onLongPress={({ nativeEvent }) => props.onLongPress?.(nativeEvent.coordinate)}
      onMarkerPress={({ nativeEvent }) => props.onMarkerPress?.(nativeEvent.coordinate)}
      onRegionChangeComplete={(region, { isGesture }) => {
        // A pinch is no drag to the map.
        if (isGesture) props.onPanDrag?.();
        // Across the date line Android takes the western edge from the eastern one and has less than nothing.
        const longitudeDelta = region.longitudeDelta + (region.longitudeDelta < 0 ? 360 : 0);
        props.onRegionChangeComplete?.({ ...region, longitudeDelta });
      }}
    >
      <PlacesContext value={places}>{children}</PlacesContext>
    </NativeMap>
  );
};

export const Marker: MapParts['Marker'] = ({ ref, picture, children, pinColor, ...props }) => {
  const marker = useRef<native.MapMarker>(null);
  const zIndex = useZIndex(props.zIndex);
  const places = use(PlacesContext);
  const { latitude, longitude } = props.coordinate;
  useLayoutEffect(() => {
    const place = { latitude, longitude };
    places.add(place);
    return () => void places.delete(place);
  }, [places, latitude, longitude]);
  useImperativeHandle(
    ref,
    () => ({
      // A callout is a picture that is taken when it opens.
      redrawCallout() {
        marker.current?.hideCallout();
        marker.current?.showCallout();
      },
      hideCallout: () => marker.current?.hideCallout(),
    }),
    [],
  );
  return (
    <native.Marker
      {...props}
      ref={marker}
      zIndex={zIndex}
      accessibilityLabel={props.title}
      // Android ends the app when a marker loses its colour.
      pinColor={pinColor || 'red'}
    >
      {picture}
      {children}
    </native.Marker>
  );
};

export const Callout: MapParts['Callout'] = ({ style, children, onPress, ...props }) => (
  <native.Callout {...props} tooltip={false} onPress={unbubbled(onPress)}>
    <View style={style}>{children}</View>
  </native.Callout>
);

/** Only iOS tells the parts of a callout apart. */
export const CalloutButton: MapParts['CalloutButton'] = ({ onPress, ...props }) =>
  Platform.OS === 'ios' ? <native.CalloutSubview {...props} onPress={unbubbled(onPress)} /> : <View {...props} />;

/** A tap would go on from the button to the callout, and from there to the marker. */
const unbubbled = (onPress: CalloutProps['onPress']) => (event: { stopPropagation(): void }) => {
  event.stopPropagation();
  onPress?.();
};

export const Line: MapParts['Line'] = ({ coordinates, color, width }) => (
  <native.Polyline coordinates={coordinates} strokeColor={color} strokeWidth={width} zIndex={useZIndex()} />
);

let arrivals = 0;

/**
 * Android's map forgets a marker or line when another is put in before it, and can then never take it away. Children
 * stand in the order of their `zIndex`, so there each newcomer gets the highest.
 */
function useZIndex(wanted?: number) {
  const [arrival] = useState(() => ++arrivals);
  return Platform.OS === 'android' ? arrival : wanted;
}
