import { makeAutoObservable, observable } from 'mobx';
import type { MarkerData } from '@/components/kit';
import { constants } from '@/core/constants';
import { mapHelper, type MapPoint, type MapRoute } from '@/core/mapHelper';
import type { SelectedMarker } from '@/quarl/platform/viewProps';
import { Log, messageOf } from '@/sdk';

export const PIN_ID = '-1';

const { DEFAULT_NUMBER_OF_ROUTES, DEFAULT_ROUTE_COLORS } = constants.map;

/** What the user has picked on a map: a marker, a pin of their own, and the routes from the place picked before. */
export class Picking {
  selectedMarker: SelectedMarker | undefined = undefined;
  /** The id of the marker whose callout is open. */
  activeMarker: string | undefined = undefined;
  droppedMarker: MarkerData | undefined = undefined;
  /** It is no longer drawn, or it would cover what has been added there. */
  isPinUsed = false;
  routes: readonly MapRoute[] = [];
  private routeRequests = 0;

  constructor() {
    const { ref } = observable;
    makeAutoObservable(this, { selectedMarker: ref, droppedMarker: ref, routes: ref });
  }

  /** Without its callout nobody can tell a picked marker from the others. The pin stands where it was dropped. */
  get isSeen() {
    const id = this.selectedMarker?.markerId;
    return !id || id === PIN_ID || id === this.activeMarker;
  }

  pick({ latitude, longitude }: MapPoint, markerId: string) {
    const from = this.selectedMarker;
    const to = { markerId, latitude, longitude };
    if (from && from.markerId !== markerId) void this.findRoutes(from, to);
    this.selectedMarker = to;
    this.activeMarker = markerId;
    return to;
  }

  /** The pin is picked from then on. Its callout opens by itself only when something was picked before. */
  dropPin({ latitude, longitude }: MapPoint, address?: string) {
    const hadPicked = Boolean(this.selectedMarker);
    this.isPinUsed = false;
    this.droppedMarker = { id: PIN_ID, name: 'Dropped Pin', description: address, latitude, longitude };
    this.routes = [];
    this.routeRequests++;
    const pin = this.pick({ latitude, longitude }, PIN_ID);
    if (!hadPicked) this.closeCallout();
    return pin;
  }

  notePlaceUsed() {
    if (this.selectedMarker?.markerId === PIN_ID) this.isPinUsed = true;
  }

  closeCallout() {
    this.activeMarker = undefined;
  }

  private async findRoutes(from: MapPoint, to: MapPoint) {
    const request = ++this.routeRequests;
    try {
      const routes = await mapHelper.getGoogleRoutesBetweenLocations(
        from,
        to,
        DEFAULT_NUMBER_OF_ROUTES,
        DEFAULT_ROUTE_COLORS,
      );
      if (request === this.routeRequests) this.setRoutes(routes);
    } catch (error) {
      logMapError(`Error searching routes: ${JSON.stringify(from)}, ${JSON.stringify(to)} - `, error);
    }
  }

  private setRoutes(routes: MapRoute[]) {
    this.routes = routes;
  }
}

export const logMapError = (what: string, error: unknown) => Log.warn(`Map Error: ${what}Message: ${messageOf(error)}`);
