/*
 * Draws the records of a dialog on a map and lets the user pick one, drop a pin, search an address
 * or open a menu. Records become markers, worthDrawing thins them out for the region in view, and
 * each of the rest is drawn as a Place. Touches go through a Picking, whose observable state
 * brings back the open callout, the pin and the routes, while the page hears of the pick through
 * onSetSelectedMarker. Reactions end a pick once its callout has closed. Helper hooks fit the map
 * to what was read, find the device's region when there is nothing to fit, and route menu answers
 * to this map.
 */
import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { memo, useEffect, useMemo, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { Map, MapCallout, type MapHandle, MapMarker, MapRoutes, type MarkerData } from '@/components/kit';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu, type PopupContextMenuHandle } from '@/components/platform/popups/PopupContextMenu';
import { annotationHelper } from '@/core/annotationHelper';
import { constants } from '@/core/constants';
import { onTransitionRegistry } from '@/core/dialogPages/onTransitionRegistry';
import { listHelper } from '@/core/listHelper';
import { mapHelper, type MapPoint, type MapRoute } from '@/core/mapHelper';
import { uiHelper } from '@/core/uiHelper';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { openLayers } from '@/device/layers/openLayers';
import type { MarkerHandle, Region } from '@/device/map/types';
import { position } from '@/device/position';
import { pageController } from '@/quarl/controllers/pageController';
import type { MapProps, SelectedMarker } from '@/quarl/platform/viewProps';
import { type Record as DataRecord, type RecordDef, RedirectionUtil } from '@/sdk';
import { logMapError, Picking, PIN_ID } from './Picking';
import { worthDrawing } from './worthDrawing';

/** The records of a dialog as markers, with routes between them, a pin, and the dialog's menu on each. */
export const DialogMapView = observer(function DialogMapView(props: MapProps) {
  const { dialogStore, uiStore, onSetSelectedMarker } = props;
  const { records, dialog } = dialogStore;
  // One for each mounted map. The component is an observer, so a change to the fields read below
  // draws it again.
  const [picking] = useState(() => new Picking());
  const { droppedMarker, isPinUsed, routes, activeMarker } = picking;
  const map = useRef<MapHandle>(null);
  const menu = useRef<PopupContextMenuHandle>(null);
  const [isReady, setIsReady] = useState(false);
  /** What a slow search finds must not take the place of what the user has picked since. */
  const pinRequests = useRef(0);

  const places = useMemo(() => records.flatMap((record) => markerOf(record, dialog.recordDef)), [records, dialog]);
  // The pin comes last and so gets the highest zIndex. It is kept out of places, as the fit must
  // concern records only.
  const markers = useMemo(
    () => (droppedMarker && !isPinUsed ? [...places, droppedMarker] : places),
    [places, droppedMarker, isPinUsed],
  );
  const [region, setRegion] = useState<Region>();
  // The window's width serves until the map has been laid out. A layout of width 0 keeps the
  // former value, because at 0 points per degree worthDrawing would take all markers for one heap.
  const [width, setWidth] = useState(useWindowDimensions().width);
  const drawn = useMemo(
    () => worthDrawing(markers, width, region, activeMarker),
    [markers, width, region, activeMarker],
  );
  const isRead = dialogStore.isWhole && !dialogStore.isRefreshNeeded;

  useFit(places, isRead && isReady && !droppedMarker, () => map.current?.fitToElements(true, places));
  // A dropped pin counts as a marker here, so the map does not move to the device once the user
  // has placed one.
  const { deviceRegion, noteMove } = useDeviceRegion(isRead, markers.length > 0);
  const performAction = useMenuAction(props);

  useEffect(() => {
    // Both flags make one condition, so passing from needed to in progress is no change and closes
    // nothing a second time.
    const isRefreshing = () => dialogStore.isRefreshNeeded || dialogStore.refreshInProgress;
    return reaction(isRefreshing, (hasBegun) => hasBegun && picking.closeCallout());
  }, [picking, dialogStore]);

  // Only the change from a stored place to none counts. The reaction does not run for the value
  // found at the start, so an empty one does not mark the pin as used.
  useEffect(() => {
    const place = () => uiStore.getValueForUIObject(dialogStore.dialog.id, constants.ui.MARKER_COORDINATES);
    return reaction(place, (picked) => !picked && picking.notePlaceUsed());
  }, [picking, dialogStore, uiStore]);

  const endPick = useLatestCallback(() => {
    endSelection();
    props.onClearSelectedMarker?.();
  });
  // The answer to an entry of a menu still needs what was picked when that was opened.
  const isBeingUsed = useLatestCallback(() =>
    Boolean(openLayers.top || uiStore.getValueForUIObject(dialogStore.getRootDialogId(), constants.ui.GLOBAL_SDK_BUSY)),
  );
  // Picking keeps its selectedMarker even after this, so the next marker picked still gets routes
  // from the former one. Only the page and the record selection forget it.
  useEffect(() => {
    return reaction(
      () => !picking.isSeen && !isBeingUsed(),
      (hasEnded) => hasEnded && endPick(),
    );
  }, [picking, isBeingUsed, endPick]);

  const pick = useLatestCallback((coordinate: MapPoint, id: string) => {
    map.current?.animateToCoordinate(coordinate);
    choose(picking.pick(coordinate, id));
  });

  const openMenu = useLatestCallback((id: string) => {
    // Raising the count makes an address search that is still running drop its answer.
    pinRequests.current++;
    endSelection();
    // The pin has no record behind it, so there is nothing to select for it.
    if (id !== PIN_ID) listHelper.selectRecord(uiStore, dialogStore, id, listHelper.single);
    menu.current?.show();
  });

  /** The page's menu must not act on the record whose own menu was opened before. */
  function choose(place: SelectedMarker) {
    pinRequests.current++;
    endSelection();
    onSetSelectedMarker(place);
  }

  function endSelection() {
    // In selection mode the selected records are the user's own choice and outlast a pick on the
    // map.
    if (!pageController.getSelectionMode(dialogStore, uiStore)) listHelper.clearSelectedRecords(uiStore, dialogStore);
  }

  function dropPin(coordinate: MapPoint) {
    // Must be asked before picking.dropPin, which itself sets selectedMarker. The map moves in the
    // same case in which the pin's callout opens by itself.
    if (picking.selectedMarker) map.current?.animateToCoordinate(coordinate);
    choose(picking.dropPin(coordinate));
  }

  async function searchAddress(text: string) {
    // Each search takes the next number. If a second starts before the first has answered, the
    // first finds 2 where it holds 1 and gives up.
    const request = ++pinRequests.current;
    try {
      const found = await mapHelper.getGoogleCoordinatesForAddress(text);
      // The wait may outlast the map, whose ref is then null. An open layer or a busy page still
      // relies on the present pick, so the answer is dropped then too.
      if (!map.current || request !== pinRequests.current || isBeingUsed()) return;
      map.current.animateToCoordinate(found, props.defaultZoomLevel);
      choose(picking.dropPin(found, found.address));
    } catch (error) {
      logMapError(`Error searching address: ${text} - `, error);
    }
  }

  return (
    <>
      <Map
        ref={map}
        region={deviceRegion}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || width)}
        onRegionChangeComplete={setRegion}
        onMapReady={() => setIsReady(true)}
        onPanDrag={noteMove}
        onPress={() => picking.closeCallout()}
        onLongPress={dropPin}
        onAddressSearch={(text) => void searchAddress(text)}
      >
        {drawn.map(({ marker, zIndex }) => (
          <Place
            key={marker.id}
            marker={marker}
            zIndex={zIndex}
            routes={routes}
            isActive={marker.id === activeMarker}
            onPress={pick}
            onMenuPress={openMenu}
          />
        ))}
        <MapRoutes routes={routes} strokeWidth={3} />
      </Map>
      <PopupContextMenu ref={menu}>
        {uiHelper
          .asGenericMenu(dialog.id, dialog.view.menu?.findContextMenu())
          .map((entry) => ContextMenuItem.asMenuItem(entry, ({ value }) => performAction(value)))}
      </PopupContextMenu>
    </>
  );
});

/** None for a record without a position on the globe. */
function markerOf(record: DataRecord, recordDef: RecordDef): MarkerData[] {
  // Number('') is 0 and would put a record without a position on the equator, so blank texts give
  // NaN. '48.2' gives 48.2.
  const numberAt = (name: string) => {
    const value = record.propAtName(name)?.value;
    return typeof value === 'number' || (typeof value === 'string' && value.trim()) ? Number(value) : NaN;
  };
  // NaN fails every comparison, which is why the test below is written as a negated "within
  // range": it drops unreadable values along with those too large.
  const [latitude, longitude] = [numberAt('latitude'), numberAt('longitude')];
  // Some count longitudes from 0 to 360.
  if (!(Math.abs(latitude) <= 90 && Math.abs(longitude) <= 360)) return [];
  const name = uiHelper.formatForRead(record, recordDef, 'name');
  const description = uiHelper.formatForRead(record, recordDef, 'description');
  const { id, imageName } = record;
  const pinColor = annotationHelper.getForegroundColor(record);
  return [{ id, latitude, longitude, name, description, pinColor, imageName }];
}

interface PlaceProps {
  marker: MarkerData;
  zIndex: number;
  routes: readonly MapRoute[];
  isActive: boolean;
  onPress: (coordinate: MapPoint, id: string) => void;
  onMenuPress: (id: string) => void;
}

/** A phone takes this long to lay out what a callout is to show. */
const REDRAW_MILLIS = 200;

/**
 * With many markers on the map memo matters: a Place is drawn again only when one of its props has
 * changed.
 */
const Place = memo(function Place({ marker, zIndex, routes, isActive, onPress, onMenuPress }: PlaceProps) {
  const handle = useRef<MarkerHandle>(null);

  useEffect(() => {
    if (!isActive) return undefined;
    // A change of marker or routes within the wait clears the timer and starts it anew, so the
    // callout is redrawn after the last one.
    const timer = setTimeout(() => handle.current?.redrawCallout(), REDRAW_MILLIS);
    return () => clearTimeout(timer);
  }, [isActive, marker, routes]);
  // The cleanup is hideCallout itself, which runs when the marker stops being the active one or
  // goes away. It is read while the handle is still set, as the ref is empty after unmounting.
  useEffect(() => (isActive ? handle.current?.hideCallout : undefined), [isActive]);

  return (
    <MapMarker
      ref={handle}
      marker={marker}
      markerType={marker.imageName ? MapMarker.MarkerType.Image : MapMarker.MarkerType.Pin}
      zIndex={zIndex}
      onPressMarker={onPress}
    >
      <MapCallout
        id={marker.id}
        title={marker.name}
        routes={routes}
        btnMenu={<ThemedButton buttonText="menu" />}
        onMarkerMenuPress={onMenuPress}
      />
    </MapMarker>
  );
});

/** Fits once for all the markers that a read has brought. One that brings none leaves the map where the user put it. */
function useFit(markers: MarkerData[], mayFit: boolean, fit: () => void) {
  // Holds the ids of the last fit. After a fit for 1 and 2, a read with only 2 leaves the map
  // alone, while 2 and 3 fit it again and replace the set. An empty read passes every() and never
  // fits.
  const fitted = useRef(new Set<string>());
  const fitNow = useLatestCallback(fit);
  useEffect(() => {
    if (!mayFit || markers.every(({ id }) => fitted.current.has(id))) return;
    fitted.current = new Set(markers.map(({ id }) => id));
    fitNow();
  }, [markers, mayFit, fitNow]);
}

/** The region around the device, for a map whose first read brought no marker. A late answer changes nothing. */
function useDeviceRegion(isRead: boolean, hasMarkers: boolean) {
  const [deviceRegion, setDeviceRegion] = useState<Region>();
  // Moves only forward: the position is asked for at most once, and 'needless', set by a marker or
  // by a drag, is final.
  const progress = useRef<'unasked' | 'asked' | 'needless'>('unasked');

  useEffect(() => {
    // Has to come before the test below, or a first read that brings markers would still ask for
    // the position.
    if (hasMarkers) progress.current = 'needless';
    if (!isRead || progress.current !== 'unasked') return;
    progress.current = 'asked';
    locateRegion().then(
      (found) => progress.current === 'asked' && setDeviceRegion(found),
      (error) => logMapError('Failed to get geoLocation:\r\n', error),
    );
  }, [isRead, hasMarkers]);

  return { deviceRegion, noteMove: () => void (progress.current = 'needless') };
}

async function locateRegion(): Promise<Region> {
  const found = await position.locate({ timeoutMillis: 60_000 });
  // Thrown so that a refusal ends in the same log entry as a failed search, and the map keeps its
  // region.
  if (found === 'refused') throw new Error('The user has refused to tell the position');
  const { DEFAULT_LATITUDE_DELTA: latitudeDelta, DEFAULT_LONGITUDE_DELTA: longitudeDelta } = constants.map;
  return { latitude: found.latitude, longitude: found.longitude, latitudeDelta, longitudeDelta };
}

/** What has each map on the page take the answers. There is place for one, so another follows when that has gone. */
const subscriptions: (() => void)[] = [];

/** The map takes the redirections that ask for a position and for no page. The page's own menu has the same entries. */
function useMenuAction({ onMenuAction, onSetGeoLocation }: MapProps): MapProps['onMenuAction'] {
  const savePosition = useLatestCallback(onSetGeoLocation);
  const subscribe = useLatestCallback(() =>
    onTransitionRegistry.subscribe('RNMap', (redirection) => {
      // Redirections that are not for this map are handed back unchanged; null stands for one
      // dealt with here.
      if (!RedirectionUtil.isDialogRedirection(redirection)) return redirection;
      if (redirection.displayHint !== constants.displayHints.HINT_NO_VIEW) return redirection;
      void savePosition(redirection);
      return null;
    }),
  );
  useEffect(() => {
    subscriptions.push(subscribe);
    subscribe();
    return () => {
      // The own entry must be out before the last one is called, or a map that is going would
      // subscribe again. With maps A and B, A takes over when B goes.
      subscriptions.splice(subscriptions.indexOf(subscribe), 1);
      onTransitionRegistry.unsubscribe();
      subscriptions.at(-1)?.();
    };
  }, [subscribe]);
  return (entry) => {
    // Another map of the form may have taken them meanwhile.
    subscribe();
    onMenuAction(entry);
  };
}
