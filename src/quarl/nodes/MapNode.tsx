import { constants } from '@/core/constants';
import type { MapPoint } from '@/core/mapHelper';
import { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import { writeWithoutPage } from '@/quarl/controllers/pagelessDialog';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { DialogRedirection } from '@/sdk';
import { RecordsNode } from './RecordsNode';

const { APPLICATION_UI_ID, MARKER_COORDINATES } = constants.ui;

/** Shows records as places, and saves the position of the chosen one where an action asks for it. */
export class MapNode extends RecordsNode<WholeListStore> {
  static displayName = engineConstants.component.name.map;

  render() {
    if (!(this.dialogStore instanceof WholeListStore)) return null;
    const Map = engineComponentFactory.getPlatformComponent('map');
    return (
      <Map
        {...this.page}
        defaultZoomLevel={14}
        onMenuAction={this.performMenuAction}
        onSetGeoLocation={this.savePosition}
        onSetSelectedMarker={this.keepPosition}
        {...this.resolveProperties()}
      />
    );
  }

  private keepPosition = ({ latitude, longitude }: MapPoint) =>
    this.page.uiStore.setValueForUIObject(APPLICATION_UI_ID, MARKER_COORDINATES, { latitude, longitude }, false);

  private savePosition = async ({ dialogId }: DialogRedirection) => {
    const { page } = this;
    const marker = page.uiStore.getValueForUIObject<MapPoint>(APPLICATION_UI_ID, MARKER_COORDINATES);
    const values = { GEOLOCATION_PROP: marker && `${marker.latitude}:${marker.longitude}` };
    if (await writeWithoutPage(page, dialogId, values)) page.dialogStore.setIsRefreshNeeded(true);
  };
}
