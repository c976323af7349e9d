import type { ComponentType, ReactNode, Ref } from 'react';
import type { ViewStyle } from 'react-native';
import type { Library } from '@/device/library/Loaded';

export interface Coordinate {
  latitude: number;
  longitude: number;
}

/** A centre, and how many degrees show around it. */
export interface Region extends Coordinate {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface Camera {
  center: Coordinate;
  /** Without it the zoom stays. */
  zoom?: number;
}

export interface MapViewHandle {
  /** Brings these places into view, or else all markers. */
  fitToElements(animated: boolean, places?: Coordinate[]): void;
  animateCamera(camera: Camera): void;
  setCamera(camera: Camera): void;
  getCamera(): Promise<Camera>;
}

export interface MapViewProps {
  ref?: Ref<MapViewHandle>;
  mapType: 'standard' | 'satellite';
  region?: Region;
  /** Only a picture: it follows its camera, and neither finger nor key. */
  isStill?: boolean;
  /** These three do nothing in the browser. */
  showsUserLocation?: boolean;
  showsMyLocationButton?: boolean;
  followsUserLocation?: boolean;
  onMapReady?: () => void;
  /** A tap beside all markers, which closes an open callout. */
  onPress?: () => void;
  /** Also the right mouse button. */
  onLongPress?: (coordinate: Coordinate) => void;
  onMarkerPress?: (coordinate: Coordinate) => void;
  /** The user drags or zooms the map. */
  onPanDrag?: () => void;
  onRegionChange?: (region: Region) => void;
  onRegionChangeComplete?: (region: Region) => void;
  style?: ViewStyle;
  testID?: string;
  children?: ReactNode;
}

export interface MarkerHandle {
  /** Shows the callout with its latest content. */
  redrawCallout: () => void;
  hideCallout: () => void;
}

export interface MarkerProps {
  ref?: Ref<MarkerHandle>;
  coordinate: Coordinate;
  /** Its name for screen readers too. */
  title?: string;
  description?: string;
  pinColor?: string;
  /** Stands in place of the pin. */
  picture?: ReactNode;
  zIndex?: number;
  onPress?: () => void;
  style?: ViewStyle;
  testID?: string;
  /** Its callout. */
  children?: ReactNode;
}

/** A tap anywhere in a callout, also on a button in it, counts once and as a tap on the callout. */
export interface CalloutProps {
  onPress?: () => void;
  style?: ViewStyle;
  testID?: string;
  children?: ReactNode;
}

export interface MapParts {
  MapView: ComponentType<MapViewProps>;
  Marker: ComponentType<MarkerProps>;
  Callout: ComponentType<CalloutProps>;
  /** Holds a callout's button. */
  CalloutButton: ComponentType<CalloutProps>;
  Line: ComponentType<{ coordinates: Coordinate[]; color?: string; width?: number }>;
}

export type MapLibrary = Library<MapParts>;

export const mapNotices = {
  notLoaded: 'The map could not be loaded.',
  noKey: 'This app was built without a key for the map.',
};

/** The room around fitted markers, which keeps them clear of the search box and the small map. */
export const fitPadding = { top: 110, right: 48, bottom: 96, left: 48 };
/** A single marker would otherwise be fitted as closely as the map can. */
export const MAX_FIT_ZOOM = 15;
