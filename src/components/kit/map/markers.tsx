/*
 * Draws what stands on a map: markers with a pin or picture, their callouts, and route lines. The
 * native parts come from the context that the map provides, so these components do not load the
 * library themselves. A marker whose picture fails falls back to its pin, and its owner reaches it
 * through a handle that outlives that change.
 */
import { createContext, type ReactNode, type Ref, use, useImperativeHandle, useRef, useState } from 'react';
import { type LayoutChangeEvent, Platform, View, type ViewStyle } from 'react-native';
import { Button } from '@/components/kit/buttons/Button';
import type { KitProps } from '@/components/kit/contract';
import { Image } from '@/components/kit/images/Image';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { TextLabel } from '@/components/kit/text/TextLabel';
import type { Coordinate, MapParts, MarkerHandle } from '@/device/map/types';

/** What stands on a map is drawn only inside a `Map`, which has loaded the library by then. */
export const MapPartsContext = createContext<MapParts>(null!);

export interface MarkerData extends Coordinate {
  id: string;
  name?: string;
  description?: string;
  pinColor?: string;
  /** The address of its picture. */
  imageName?: string;
}

interface MapMarkerProps extends Omit<KitProps<Record<'container' | 'marker', ViewStyle>>, 'disabled'> {
  ref?: Ref<MarkerHandle>;
  marker?: Partial<MarkerData>;
  markerType?: 'pin' | 'image';
  imgWidth?: number;
  imgHeight?: number;
  zIndex?: number;
  /** Reports the marker's own position, not the finger's. */
  onPressMarker?: (coordinate: Coordinate, id: string) => void;
  onMarkerRendered?: (marker: MarkerHandle | null) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  /** Its callout. */
  children?: ReactNode;
}

/**
 * A marker without a complete position draws nothing, and one without an id reports its presses
 * with an empty one.
 */
export function MapMarker({ ref, marker = {}, contextStyles, onMarkerRendered, onLayout, ...props }: MapMarkerProps) {
  const { Marker } = use(MapPartsContext);
  const { id = '', latitude, longitude } = marker;
  const { imgWidth = 40, imgHeight = 40 } = props;
  const handle = useRef<MarkerHandle>(null);
  // Holds the address that failed, not a flag, so that another address gets its own try: after
  // "a.png" fails the pin shows, and with "b.png" the picture is drawn again.
  const [unreadable, setUnreadable] = useState<string>();
  // The handle looks up the marker at each call. The switch from picture to pin mounts a new
  // marker, and a handle bound to the first would go on addressing the old one.
  useImperativeHandle(
    ref,
    () => ({ redrawCallout: () => handle.current?.redrawCallout(), hideCallout: () => handle.current?.hideCallout() }),
    [],
  );
  // Compared with undefined because 0 is a valid latitude and longitude. The return has to stay
  // below the hooks, which must run in the same order on every draw.
  if (latitude === undefined || longitude === undefined) return null;

  // Runs on each layout of the surrounding view, so `onMarkerRendered` can be called more than
  // once for a marker.
  const reportLayout = (event: LayoutChangeEvent) => {
    onMarkerRendered?.(handle.current);
    onLayout?.(event);
  };
  const { imageName } = marker;
  // A marker of the image type without an address still counts as having a picture, and `Image`
  // then draws its placeholder icon.
  const hasPicture = props.markerType === MapMarker.MarkerType.Image && !(imageName && imageName === unreadable);
  return (
    // A view that nobody measures costs a phone nothing.
    <View style={contextStyles?.container} onLayout={onMarkerRendered || onLayout ? reportLayout : undefined}>
      <Marker
        // A phone would leave an empty place where a picture was. Another marker has the pin.
        key={hasPicture ? id : `${id} pin`}
        ref={handle}
        coordinate={{ latitude, longitude }}
        title={marker.name}
        description={marker.description}
        pinColor={marker.pinColor}
        picture={
          hasPicture ? (
            <Image imageSrc={imageName} width={imgWidth} height={imgHeight} onError={() => setUnreadable(imageName)} />
          ) : undefined
        }
        zIndex={props.zIndex}
        style={contextStyles?.marker}
        testID={props.testID}
        onPress={() => props.onPressMarker?.({ latitude, longitude }, id)}
      >
        {props.children}
      </Marker>
    </View>
  );
}

// Hung on the component so that callers get the values along with it. `MapMarker` reads it too,
// but not before it is drawn, when the module has long been evaluated.
MapMarker.MarkerType = { Pin: 'pin', Image: 'image' } as const;

interface Route {
  leg?: Record<'distance' | 'duration', { text: string }>;
  coordinates: Coordinate[];
  color?: string;
}

type CalloutStyles = Record<'container' | 'buttonContainer' | 'textContainer', ViewStyle>;

interface MapCalloutProps extends Omit<KitProps<CalloutStyles>, 'disabled'> {
  id?: string;
  title?: string;
  routes?: readonly Route[];
  /** Only its looks count: a tap on it is a tap on the callout. */
  btnMenu?: ReactNode;
  onMarkerMenuPress?: (id: string) => void;
}

/**
 * Without an id, a press reports "-1".
 */
export function MapCallout({ id = '-1', title = '', routes = [], onMarkerMenuPress, ...props }: MapCalloutProps) {
  const { Callout, CalloutButton } = use(MapPartsContext);
  const styles = mergeStyles(calloutDefaults, props.contextStyles);
  // The callout and the button in it share this handler, so a tap on either reports the same id.
  const press = () => onMarkerMenuPress?.(id);
  return (
    <Callout style={styles.container} onPress={press} testID={props.testID}>
      <CalloutButton style={styles.buttonContainer} onPress={press}>
        {props.btnMenu ?? <Button text="menu" />}
      </CalloutButton>
      <View style={styles.textContainer}>
        <TextLabel numberOfLines={3} contextStyles={titleStyles}>
          {title}
        </TextLabel>
        {routes.map(({ leg, color }, index) => (
          <TextLabel key={index} contextStyles={{ text: { color } }}>
            {`${leg?.distance.text ?? ''} / ${leg?.duration.text ?? ''}`}
          </TextLabel>
        ))}
      </View>
    </Callout>
  );
}

/**
 * Constants outside the component keep the same identity from one draw to the next.
 */
const titleStyles = { text: { color: '#000', fontSize: 16, fontWeight: 'bold' } } as const;
const calloutDefaults: CalloutStyles = {
  container: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: Platform.OS === 'ios' ? 0 : 125 },
  buttonContainer: {},
  textContainer: { width: 150, gap: 2 },
};

/**
 * Lines are keyed by their place in the list, since a route carries no id: when one is removed
 * from the front, the lines after it take over the elements before them.
 */
export function MapRoutes({ routes, strokeWidth }: { routes: readonly Route[]; strokeWidth?: number }) {
  const { Line } = use(MapPartsContext);
  return routes.map(({ coordinates, color }, index) => (
    <Line key={index} coordinates={coordinates} color={color} width={strokeWidth} />
  ));
}
