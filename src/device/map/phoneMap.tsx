import { useImperativeHandle, useRef } from 'react';
import { Platform, View } from 'react-native';
import NativeMap, * as native from 'react-native-maps';
import { fitPadding, type MapParts } from './types';

export const MapView: MapParts['MapView'] = ({ ref, isStill, ...props }) => {
  const map = useRef<NativeMap>(null);
  useImperativeHandle(
    ref,
    () => ({
      fitToElements: (animated) => map.current?.fitToElements({ animated, edgePadding: fitPadding }),
      animateCamera: (camera) => map.current?.animateCamera(camera),
      setCamera: (camera) => map.current?.setCamera(camera),
      getCamera: async () => map.current!.getCamera(),
    }),
    [],
  );
  return (
    <NativeMap
      {...props}
      ref={map}
      provider={native.PROVIDER_GOOGLE}
      moveOnMarkerPress={false}
      toolbarEnabled={false}
      pointerEvents={isStill ? 'none' : undefined}
      onLongPress={({ nativeEvent }) => props.onLongPress?.(nativeEvent.coordinate)}
      onMarkerPress={({ nativeEvent }) => props.onMarkerPress?.(nativeEvent.coordinate)}
      onRegionChangeComplete={(region, { isGesture }) => {
        // A pinch is no drag to the map.
        if (isGesture) props.onPanDrag?.();
        props.onRegionChangeComplete?.(region);
      }}
    />
  );
};

export const Marker: MapParts['Marker'] = ({ ref, picture, children, ...props }) => {
  const marker = useRef<native.MapMarker>(null);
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
    <native.Marker {...props} ref={marker} accessibilityLabel={props.title}>
      {picture}
      {children}
    </native.Marker>
  );
};

export const Callout: MapParts['Callout'] = ({ style, children, ...props }) => (
  <native.Callout {...props} tooltip={false}>
    <View style={style}>{children}</View>
  </native.Callout>
);

/** Only iOS tells the parts of a callout apart; it reports a tap on this one in place of the callout's. */
export const CalloutButton: MapParts['CalloutButton'] = ({ onPress, ...props }) =>
  Platform.OS === 'ios' ? <native.CalloutSubview {...props} onPress={onPress} /> : <View {...props} />;

export const Line: MapParts['Line'] = ({ coordinates, color, width }) => (
  <native.Polyline coordinates={coordinates} strokeColor={color} strokeWidth={width} />
);
