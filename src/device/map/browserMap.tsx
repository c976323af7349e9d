/*
 * Draws the map in a browser with Leaflet. `MapView` makes the map in an effect and only then
 * hands it to its children through a context, so markers, lines and bubbles have a map to join
 * when they mount. React draws the content of markers and callouts through portals into elements
 * that Leaflet puts in place and moves. Events go the other way, from Leaflet through
 * `latestEvents` to the props.
 */
import L from 'leaflet';
import { createContext, use, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { Text, View } from 'react-native';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { browserMapRules } from './browserMapRules';
import { type Coordinate, fitPadding, MAX_FIT_ZOOM, type MapParts, type MapViewHandle, type Region } from './types';

document.head.append(Object.assign(document.createElement('style'), { textContent: browserMapRules }));

const grounds = {
  standard: { tiles: process.env.EXPO_PUBLIC_MAP_TILES, color: '#E9EDE4' },
  satellite: { tiles: process.env.EXPO_PUBLIC_MAP_SATELLITE_TILES, color: '#46584A' },
};
const MAX_ZOOM = 19;
const PIN_HEIGHT = 40;
/**
 * How long a bubble waits before it moves the map to make room for itself.
 */
const PAN_MILLIS = 300;

/**
 * There is no usable default: a part drawn outside a `MapView` fails when it reads the map.
 */
const MapContext = createContext<{ map: L.Map; onMarkerPress: (coordinate: Coordinate) => void }>(null!);

export const MapView: MapParts['MapView'] = ({ ref, mapType, region, isStill, style, testID, children, ...events }) => {
  const box = useRef<HTMLDivElement>(null);
  const [context, setContext] = useState<React.ContextType<typeof MapContext>>();
  const map = context?.map;
  const latestEvents = useLatestCallback(() => events);
  const { tiles, color } = grounds[mapType];

  useEffect(() => {
    // A Leaflet map has no centre or bounds until its view is set, so it starts with the whole
    // world, before any `region` is applied.
    const made = L.map(box.current!, {
      center: [20, 0],
      zoom: 2,
      maxZoom: MAX_ZOOM,
      attributionControl: false,
      zoomControl: false,
      tapHold: true,
      worldCopyJump: true,
      fadeAnimation: false,
      // The end of a zoom's animation fails on a map that has gone meanwhile.
      zoomAnimation: false,
    });
    // The handlers are asked for at each event, so the listeners are registered once per map.
    made.on('move', () => latestEvents().onRegionChange?.(regionOf(made)));
    made.on('moveend', () => latestEvents().onRegionChangeComplete?.(regionOf(made)));
    made.on('click', () => latestEvents().onPress?.());
    onMovedByUser(made, () => latestEvents().onPanDrag?.());
    onLongPress(made, (coordinate) => latestEvents().onLongPress?.(coordinate));
    // Leaflet remembers the size of its box and notices by itself only a change of the window.
    // Without this, a box that grows alone would keep empty edges.
    const sizes = new ResizeObserver(() => made.invalidateSize());
    sizes.observe(box.current!);
    setContext({ map: made, onMarkerPress: (coordinate) => latestEvents().onMarkerPress?.(coordinate) });
    return () => {
      sizes.disconnect();
      // Its news of a new size comes a moment late, and would fail on a map that has gone.
      made.off('moveend').remove();
    };
  }, [latestEvents]);

  useImperativeHandle<MapViewHandle | null, MapViewHandle | null>(ref, () => (map ? handleOf(map) : null), [map]);

  useEffect(() => {
    // Without an address for the tiles the map still works, on the plain colour of its ground.
    if (!map || !tiles) return undefined;
    const layer = L.tileLayer(tiles, { maxZoom: MAX_ZOOM }).addTo(map);
    return () => void layer.remove();
  }, [map, tiles]);

  // The effect depends on four numbers rather than on the object, so a new `region` with equal
  // values does not move the map back. Latitude 50 with a delta of 10 fits 45 to 55.
  const { latitude, longitude = 0, latitudeDelta = 0, longitudeDelta = 0 } = region ?? {};
  useEffect(() => {
    if (latitude === undefined) return;
    map?.fitBounds([
      [latitude - latitudeDelta / 2, longitude - longitudeDelta / 2],
      [latitude + latitudeDelta / 2, longitude + longitudeDelta / 2],
    ]);
  }, [map, latitude, longitude, latitudeDelta, longitudeDelta]);

  // Effects of children run before those of their parent, and these run in order. So the markers
  // of the first drawing are on the map and the region is applied when this is told.
  useEffect(() => {
    if (map) latestEvents().onMapReady?.();
  }, [map, latestEvents]);

  return (
    <View style={style} testID={testID}>
      <div ref={box} inert={isStill} style={{ position: 'absolute', inset: 0, zIndex: 0, background: color }} />
      {context && <MapContext value={context}>{children}</MapContext>}
    </View>
  );
};

const handleOf = (map: L.Map): MapViewHandle => ({
  fitToElements(animate, given) {
    const places = given?.map(toLatLng) ?? [];
    // Only a missing list means the markers on the map. An empty list fits nothing.
    if (!given) map.eachLayer((layer) => layer instanceof L.Marker && places.push(layer.getLatLng()));
    if (places.length === 0) return;
    // Padding above and below takes at most half of the height. If the two came to 100, a map 120
    // high would get a share of 0.6, which leaves 60 of padding.
    const { top, right, bottom, left } = fitPadding;
    // A low map has no room for all of it.
    const share = Math.min(1, map.getSize().y / (2 * (top + bottom)));
    // The bounds of a single place have no extent, so there `maxZoom` decides how near the map
    // goes.
    map.fitBounds(L.latLngBounds(places), {
      animate,
      maxZoom: MAX_FIT_ZOOM,
      paddingTopLeft: [left, top * share],
      paddingBottomRight: [right, bottom * share],
    });
  },
  animateCamera: ({ center, zoom }) => void map.setView(toLatLng(center), zoom),
  setCamera: ({ center, zoom }) => void map.setView(toLatLng(center), zoom, { animate: false }),
  getCamera: async () => ({ center: toCoordinate(map.getCenter()), zoom: map.getZoom() }),
});

/**
 * Leaflet reports `move` for moves made by code too, so this listens for the user's input instead.
 */
function onMovedByUser(map: L.Map, listener: () => void) {
  map.on('drag dblclick keydown', listener);
  for (const name of ['wheel', 'touchmove']) map.getContainer().addEventListener(name, listener, { passive: true });
}

/** Some browsers report a long touch by themselves, beside the library. */
function onLongPress(map: L.Map, listener: (coordinate: Coordinate) => void) {
  // With `tapHold` Leaflet sends a `contextmenu` of its own for a long touch. The first one after
  // a finger goes down is passed on, and a second one is dropped.
  let isReported = false;
  map.getContainer().addEventListener('pointerdown', () => (isReported = false));
  map.on('contextmenu', ({ latlng }) => {
    if (!isReported) listener(toCoordinate(latlng));
    isReported = true;
  });
}

export const Marker: MapParts['Marker'] = ({ ref, coordinate, pinColor, picture, zIndex = 0, ...props }) => {
  const { map, onMarkerPress } = use(MapContext);
  const { latitude, longitude } = coordinate;
  const [icon] = useState(() => document.createElement('div'));
  // Icon and marker are made once and kept, so later drawings only move them. The holder has no
  // size, and the style rules place the button with the middle of its bottom edge on the
  // coordinate. `keyboard: false` keeps the holder from being a second tab stop around the button.
  const [marker] = useState(() => {
    const holder = L.divIcon({ html: icon, className: '', iconSize: [0, 0] });
    return L.marker([latitude, longitude], { icon: holder, keyboard: false });
  });
  const [isCalloutOpen, setIsCalloutOpen] = useState(false);

  // Own children win over a title. With neither, a press opens nothing but is still reported.
  const callout =
    props.children || (props.title && <PlainCallout title={props.title} description={props.description} />);

  const press = useLatestCallback(() => {
    setIsCalloutOpen(true);
    props.onPress?.();
    onMarkerPress(coordinate);
  });

  useEffect(() => {
    // The map tells a tap from the end of a drag. Its "preclick" would close the callout that the tap opens.
    marker.on({ click: press, preclick: (event) => L.DomEvent.stopPropagation(event) }).addTo(map);
    return () => void marker.remove().off();
  }, [map, marker, press]);
  useEffect(() => {
    // Leaflet adds this offset to its own order, in which a marker further south lies higher.
    marker.setLatLng([latitude, longitude]).setZIndexOffset(zIndex);
  }, [marker, latitude, longitude, zIndex]);
  // The portal keeps an open callout up to date, so a redraw only has to make sure that it is
  // open.
  useImperativeHandle(
    ref,
    () => ({ redrawCallout: () => setIsCalloutOpen(true), hideCallout: () => setIsCalloutOpen(false) }),
    [],
  );

  // The button has no handler itself. Its click, also one from the keyboard, bubbles to the icon
  // around it, where Leaflet hears it and calls `press`.
  return (
    <>
      {createPortal(
        <button type="button" className="map-marker" aria-label={props.title} data-testid={props.testID}>
          <View style={props.style}>{picture ?? <Pin color={pinColor} />}</View>
        </button>,
        icon,
      )}
      {isCalloutOpen && callout && (
        <Bubble coordinate={coordinate} onClose={() => setIsCalloutOpen(false)}>
          {callout}
        </Bubble>
      )}
    </>
  );
};

const Pin = ({ color }: { color?: string }) => (
  <svg width={28} height={PIN_HEIGHT} viewBox="0 0 28 40" aria-hidden>
    <path d="M14 39C11 30 1 23 1 14a13 13 0 0 1 26 0c0 9-10 16-13 25Z" fill={color || '#D9453B'} stroke="#fff" />
    <circle cx={14} cy={14} r={4.5} fill="#fff" />
  </svg>
);

/** What a phone shows for a marker without a callout of its own. */
const PlainCallout = ({ title, description }: { title: string; description?: string }) => (
  <View style={{ width: 150 }}>
    <Text style={{ fontWeight: 'bold' }}>{title}</Text>
    <Text>{description}</Text>
  </View>
);

/** The map closes it when another one opens, and at a tap beside it. */
function Bubble(props: { coordinate: Coordinate; onClose: () => void; children: React.ReactNode }) {
  const { map } = use(MapContext);
  const { latitude, longitude } = props.coordinate;
  const [content] = useState(() => document.createElement('div'));
  const onClose = useLatestCallback(props.onClose);
  // The offset lifts the bubble above the pin. Leaflet's own panning is off because the timer
  // below does it.
  const [popup] = useState(() => L.popup({ content, offset: [0, -PIN_HEIGHT], closeButton: false, autoPan: false }));

  // Each drawing may change the content's size.
  useLayoutEffect(() => {
    popup.setLatLng([latitude, longitude]).update();
  });
  // The effect above runs first and gives the popup the place it needs to open.
  useLayoutEffect(() => {
    popup.on('remove', onClose).openOn(map);
    // The listener goes first, so that an unmount is not reported as a closing by the map.
    return () => void popup.off('remove', onClose).remove();
  }, [map, popup, onClose]);
  // Once the map has moved to the marker: in a low map the middle has too little room above it.
  useEffect(() => {
    const timer = setTimeout(() => {
      // Measured only now, when the content has been laid out. On a map 200 high the room is at
      // most 180, which leaves 20 below for the marker.
      const room = Math.min(content.offsetHeight + fitPadding.top + PIN_HEIGHT / 2, map.getSize().y - PIN_HEIGHT / 2);
      map.panInside([latitude, longitude], { paddingTopLeft: [0, room] });
    }, PAN_MILLIS);
    return () => clearTimeout(timer);
  }, [map, content, latitude, longitude]);

  return createPortal(props.children, content);
}

export const Callout: MapParts['Callout'] = ({ onPress, ...props }) => (
  <div
    onClickCapture={(event) => {
      // Caught on the way down, so a click anywhere inside counts once and reaches no React
      // handler further in.
      event.stopPropagation();
      onPress?.();
    }}
    // A button takes the return key without a click.
    onKeyDownCapture={(event) => event.stopPropagation()}
  >
    <View {...props} />
  </div>
);

/**
 * Leaves out `onPress`, for `Callout` takes the click before it gets here.
 */
export const CalloutButton: MapParts['CalloutButton'] = ({ style, children }) => <View style={style}>{children}</View>;

export const Line: MapParts['Line'] = ({ coordinates, color, width }) => {
  const { map } = use(MapContext);
  useEffect(() => {
    // A new array draws the line anew, even with equal places. Not being interactive, the line
    // lets clicks through to the map.
    const line = L.polyline(coordinates.map(toLatLng), { color, weight: width, interactive: false }).addTo(map);
    return () => void line.remove();
  }, [map, coordinates, color, width]);
  return null;
};

const toLatLng = ({ latitude, longitude }: Coordinate) => L.latLng(latitude, longitude);

function toCoordinate(place: L.LatLng): Coordinate {
  // Brings a longitude from a repeated world back into range: 190 becomes -170.
  const { lat, lng } = place.wrap();
  return { latitude: lat, longitude: lng };
}

function regionOf(map: L.Map): Region {
  // The edges are not wrapped, so a view from 170 to 190 across the date line has a width of 20.
  const bounds = map.getBounds();
  return {
    ...toCoordinate(map.getCenter()),
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
  };
}
