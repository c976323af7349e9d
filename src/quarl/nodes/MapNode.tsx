import { constants } from '@/core/constants';
import type { MapPoint } from '@/core/mapHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import type { UiStore } from '@/core/stores/UiStore';
import { findDialogStoreWithMenu } from '@/core/uiHelper/menus';
import { toast } from '@/device/toast';
import { stayBusy } from '@/quarl/controllers/pageController/requests';
import { releaseAfter, writeWithoutPage } from '@/quarl/controllers/pagelessDialog';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { DialogRedirection } from '@/sdk';
import { RecordsNode } from './RecordsNode';

const { APPLICATION_UI_ID, MARKER_COORDINATES } = constants.ui;

/** Shows records as places, and saves the position of the chosen one where an action asks for it. */
export class MapNode extends RecordsNode<WholeListStore> {
  static displayName = engineConstants.component.name.map;

  private pickedIn?: string;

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
        onClearSelectedMarker={this.endPick}
        {...this.resolveProperties()}
      />
    );
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    this.endPick();
  }

  /** The pick ends where nobody sees it any longer. That of another map stays. */
  private endPick = () => this.pickedIn && forgetPick(this.page.uiStore, this.pickedIn);

  private keepPosition = ({ latitude, longitude }: MapPoint) => {
    const { uiStore, dialogStore } = this.page;
    this.pickedIn = dialogStore.dialog.id;
    const pick = { latitude, longitude, dialogId: this.pickedIn };
    for (const id of [APPLICATION_UI_ID, this.pickedIn])
      uiStore.setValueForUIObject(id, MARKER_COORDINATES, pick, false);
  };

  private savePosition = ({ dialogId, referringObject }: DialogRedirection) => {
    const { page } = this;
    const { lang } = serviceFactory;
    return stayBusy(page, { loadingText: lang.loadingStatus.processingRequest }, async () => {
      // This map hears the answers to the actions of the whole page, and so of another map on it.
      const source = { dialogId: referringObject?.dialogId };
      const actedOn = findDialogStoreWithMenu<DialogStore>(page.dialogStore.getRootDialogStore(), source);
      const pickedIn = actedOn instanceof WholeListStore ? actedOn.dialog.id : APPLICATION_UI_ID;
      const pick = page.uiStore.getValueForUIObject(pickedIn, MARKER_COORDINATES);
      if (!pick) {
        toast.show(lang.quarl.selectPlaceFirst, { duration: 'short', position: 'bottom' });
        return releaseAfter(page, dialogId, async () => {});
      }
      const values = { GEOLOCATION_PROP: `${pick.latitude}:${pick.longitude}` };
      if ((await writeWithoutPage(page, dialogId, values)) === false) return;
      // Without an answer too, the map tells whether it was added. Whoever took it for a failure would add it twice.
      forgetPick(page.uiStore, pick.dialogId);
      (actedOn ?? page.dialogStore).setIsRefreshNeeded(true);
    });
  };
}

/** Each map has a pick of its own. An action of the form around them takes the latest. */
function forgetPick(uiStore: UiStore, dialogId: string) {
  uiStore.removeValueForUIObject(dialogId, MARKER_COORDINATES);
  const latest = uiStore.getValueForUIObject(APPLICATION_UI_ID, MARKER_COORDINATES);
  if (latest?.dialogId === dialogId) uiStore.removeValueForUIObject(APPLICATION_UI_ID, MARKER_COORDINATES);
}
