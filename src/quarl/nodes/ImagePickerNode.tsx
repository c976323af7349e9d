/*
 * Turns the records of a list dialog into image items and gives them to the platform's picker
 * together with four callbacks. The selection, the open image and an overriding default action
 * live in the UI store, while the records and the refresh state come from the dialog store. The
 * callbacks fetch both stores anew through `page` when they are called, so they act on the current
 * dialog.
 */
import { constants } from '@/core/constants';
import { getSelectedAsArray, selectRecord } from '@/core/listHelper/selection';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { requireStore } from '@/quarl/controllers/pageController/arguments';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { toImageItem } from './imagePicker/toImageItem';

const { OPEN_IMAGE, LIST_OVERRIDE_DEFAULT_ACTION_ID } = constants.ui;
/** Choosing an item this near to the end asks for more records. */
const LOOK_AHEAD = 5;

/** Offers the records of a list as images to choose from. */
export class ImagePickerNode extends EngineComponent {
  static displayName = engineConstants.component.name.imagePicker;

  render() {
    // `page` requires a list store, so this check has to come before it is read. In any other
    // dialog the node draws nothing.
    if (!(this.dialogStore instanceof ListDialogStore)) return null;
    const { dialogStore, uiStore } = this.page;
    const { dialog, records, refreshInProgress } = dialogStore;
    const ImagePicker = engineComponentFactory.getPlatformComponent('imagePicker');
    return (
      <ImagePicker
        {...this.resolveProperties()}
        items={records.map((record) => toImageItem(record, dialog))}
        selectedRecord={getSelectedAsArray(uiStore, dialogStore)[0]}
        openImage={uiStore.getValueForUIObject(dialogStore.getRootDialogId(), OPEN_IMAGE)}
        refreshInProgress={refreshInProgress}
        viewName={dialog.view.name}
        viewType={dialog.view.type}
        asyncDataCallback={this.readImage}
        onChooseItem={this.choose}
        onClickItem={this.performDefaultAction}
        onCloseItem={this.closeImage}
      />
    );
  }

  private get page() {
    const { quarlStore, onTransition, onError } = this.engineContext;
    const dialogStore = requireStore(this.dialogStore!, ListDialogStore);
    return { dialogStore, uiStore: quarlStore.uiStore, onTransition, onError };
  }

  /**
   * The callbacks are arrow fields, which keeps `this` bound and gives the platform the same
   * functions at each drawing.
   */
  private readImage = (propertyName: string, recordId?: string) =>
    this.page.dialogStore.dialog.readLargeProperty(propertyName, recordId);

  private choose = (recordId: string, index: number) => {
    const { dialogStore, uiStore, onError } = this.page;
    selectRecord(uiStore, dialogStore, recordId, 'single');
    // The index counts from 0. With 50 records, 45 + 5 = 50 returns here, while 46 + 5 = 51 goes
    // on to ask for more.
    if (index + LOOK_AHEAD <= dialogStore.records.length) return;
    const title = serviceFactory.lang.dialog.errors.errorRequestingMoreRecordsTitle;
    void pageController.performMoreRecords({ dialogStore, title, onError });
  };

  private performDefaultAction = () => {
    const { page } = this;
    const { id, defaultActionId } = page.dialogStore.dialog;
    // An empty override falls back to the dialog's default action, and without either a click does
    // nothing. This value is kept under the dialog's own id, unlike the open image, which is kept
    // under the root dialog's id.
    const actionId = page.uiStore.getValueForUIObject(id, LIST_OVERRIDE_DEFAULT_ACTION_ID) || defaultActionId;
    if (actionId) pageController.performActionWithConfirmation({ ...page, actionId });
  };

  /**
   * Must use the same root dialog id and key as `render`, or the image would stay open.
   */
  private closeImage = () => {
    const { dialogStore, uiStore } = this.page;
    uiStore.removeValueForUIObject(dialogStore.getRootDialogId(), OPEN_IMAGE);
  };
}
