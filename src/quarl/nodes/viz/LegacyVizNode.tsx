/*
 * Draws a model viewer and answers a selection in it with the properties of the selected part. The
 * selection runs a menu action, whose redirection names a form; writing the selected id to that
 * form gives a second redirection, to the rows that hold the properties. These steps share one
 * VizStore, which carries the selected id from the first to the last and receives the result.
 */
import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { type NamedValues, VizStore } from '@/core/stores/VizStore';
import { rememberLast } from '@/core/utilities/rememberLast';
import { pageController } from '@/quarl/controllers/pageController';
import { requireStore } from '@/quarl/controllers/pageController/arguments';
import { readWithoutPage, releaseAfter } from '@/quarl/controllers/pagelessDialog';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { Log, type Redirection, RedirectionUtil } from '@/sdk';
import { VizEngineComponent } from './VizEngineComponent';

/** Shows the 3D model that its dialog's record describes. Selecting a part asks the server for that part's properties. */
export class LegacyVizNode extends VizEngineComponent {
  /**
   * The getter below asks for the store at each use, so the selected id lasts between calls only
   * while the same VizStore comes back for a dialog store.
   */
  private readonly vizStoreOf = rememberLast((dialogStore: DialogStore) => new VizStore(dialogStore));

  render() {
    const store = this.dialogStore;
    // A list has no model to offer while it refreshes or when it is empty. Other stores go
    // straight on.
    if (!store || (store instanceof ListDialogStore && (store.refreshInProgress || !store.records.length))) return null;
    const { vizStore } = this;
    vizStore.setRecordData();
    const Viewer = engineComponentFactory.requirePlatformComponent('viz');
    // The order of the props matters: the document's properties may replace those above them, but
    // not the two below. The record data may be one model or a list, of which flat and the index
    // take the first.
    return (
      <Viewer
        {...this.sharedProps}
        componentProperties={vizStore.getProperties()}
        onSelectionChanged={this.onSelectionChanged}
        onSetLegacyComponentProperties={this.onSetLegacyComponentProperties}
        {...this.resolveProperties()}
        // A document could name any server that is to be sent the user's token.
        isLegacyImpl
        models={[vizStore.getRecordData()].flat()[0]}
      />
    );
  }

  private get vizStore() {
    return this.vizStoreOf(this.contextParams.dialogStore);
  }

  private readonly onSetLegacyComponentProperties = (properties: NamedValues) =>
    this.vizStore.setProperties(properties);

  private readonly onSelectionChanged = (selection?: string) => {
    const { vizStore } = this;
    const entries = this.dialogStore?.dialog.view.menu?.children;
    const actionId = entries?.find(({ label }) => label === 'GetObjectProperties')?.actionId;
    // With nothing selected, or no such entry in the menu, the property object is set without a
    // value and no request is sent.
    if (!selection || !actionId) return vizStore.setPropertyObject();
    vizStore.setLoadingPropertyObject();
    vizStore.selectedIds = selection.trim();
    const selectedArray = [{ S_KMP_OBJECT_GRAPHIC_OID: vizStore.selectedIds }];
    // Placed after the spread context, this handler receives the redirection in place of the
    // page's own.
    const onTransition = (answer: Redirection) => this.loadProperties(answer).catch(Log.error);
    pageController.performAction({ ...this.contextParams, actionId, selectedArray, onTransition }).catch(Log.error);
  };

  /** The action opens a form that asks for the part; writing it opens the list of the part's properties. */
  private async loadProperties(question: Redirection) {
    if (!RedirectionUtil.isDialogRedirection(question)) return;
    const { vizStore } = this;
    const page: DialogPageProps = { ...this.contextParams, onError: ({ err }) => Log.error(err) };
    await readWithoutPage(page, question.dialogId, async (form) => {
      // The id is read from the store only now, so if the selection has changed while the form was
      // opening, the newer one is written.
      if (!vizStore.selectedIds) return;
      form.setPropertyValue('P_KMP_OBJECT_GRAPHIC_OID', vizStore.selectedIds);
      const answer = await form.writeRecord();
      if (!RedirectionUtil.isDialogRedirection(answer)) return;
      vizStore.setPropertyObjectByRecords(await readRows(page, answer.dialogId));
      this.setUiValue(constants.viz.uiStorage.GraphicPropertyObject, vizStore.getPropertyObject());
    });
  }
}

const readRows = (page: DialogPageProps, dialogId: string) =>
  releaseAfter(page, dialogId, async () => {
    const form = await page.dialogStore.sessionStore.openOrRefreshDialogStore(dialogId);
    // The redirection may lead to a form around the list or to the list itself, hence the fallback
    // when there is no child.
    const list = requireStore(form.childDialogStores[0] ?? form, ListDialogStore);
    // The records are read only after the refresh has finished, and before releaseAfter's callback
    // ends.
    await list.refreshList();
    return list.records;
  });
