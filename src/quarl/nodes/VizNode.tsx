/*
 * Draws the viewer for the dialog's view and keeps the properties of the selected part in UI
 * state. A selection first stores a loading object and the selected id, then runs the view's
 * default action. The answer comes back through `followDefaultAction`: a redirection without a
 * view goes to `onLoadGraphicProperties`, anything else to the engine. The viewer can call
 * `onLoadGraphicProperties` directly too. By the display hint and the stored selection, that
 * method reads the properties, writes the selection or ends the dialog with nothing written.
 */
import { constants } from '@/core/constants';
import type { DialogPageProps, OnTransition } from '@/core/dialogPages/DialogPageProps';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { loadingPropertyObject, type PropertyObject } from '@/core/stores/VizStore';
import { formatPropertyForRead } from '@/core/uiHelper/formatting';
import { pageController } from '@/quarl/controllers/pageController';
import { readWithoutPage, releaseAfter, writeWithoutPage } from '@/quarl/controllers/pagelessDialog';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { Log, RedirectionUtil, type Viz } from '@/sdk';
import { convertPropertyType } from './viz/convertPropertyType';
import { LegacyVizNode } from './viz/LegacyVizNode';
import { VizEngineComponent } from './viz/VizEngineComponent';

const { HINT_IN_COMPONENT, HINT_NO_VIEW } = constants.displayHints;
const { GraphicPropertyObject, SelectedGraphicIds } = constants.viz.uiStorage;

/** Shows the 3D model that its view describes. Selecting a part runs the view's default action. */
export class VizNode extends VizEngineComponent {
  static displayName = engineConstants.component.name.viz;

  render() {
    const dialog = this.dialogStore?.dialog;
    if (!dialog) return null;
    if (dialog.dialogAlias?.includes(constants.viz.legacyAliasMarker)) return <LegacyVizNode {...this.props} />;
    // `quarlDocument` is taken out here because `models` passes on whatever is left of the view.
    const { modelProperties, componentProperties, quarlDocument: _document, ...models } = dialog.view as Viz;
    const Viewer = engineComponentFactory.requirePlatformComponent('viz');
    const { availableMenuItems, ...shared } = this.sharedProps;
    return (
      <Viewer
        {...shared}
        availableMenuItems={availableMenuItems ?? []}
        modelProperties={convertPropertyType(modelProperties)}
        componentProperties={convertPropertyType(componentProperties)}
        onSelectionChanged={this.onSelectionChanged}
        onLoadGraphicProperties={this.onLoadGraphicProperties}
        {...this.resolveProperties()}
        // Whoever describes the model names the server that is sent the user's token.
        models={models}
      />
    );
  }

  private readonly onSelectionChanged = (selection?: string) => {
    const actionId = this.dialogStore?.dialog.view.defaultActionId;
    // Without a default action nobody would be asked about the part, so no loading object is shown
    // for it. An empty selection goes on, to clear both UI values.
    if (selection && !actionId) return;
    this.setUiValue(GraphicPropertyObject, selection ? loadingPropertyObject() : undefined);
    // Has to be stored before the action runs: `onLoadGraphicProperties` reads it back when the
    // server asks for the part. An empty string becomes undefined.
    this.setUiValue(SelectedGraphicIds, selection || undefined);
    if (!selection) return;
    const action = { actionId, selectedArray: [], onTransition: this.followDefaultAction };
    pageController.performAction({ ...this.contextParams, ...action }).catch(Log.error);
  };

  /** A dialog without a view is the server's question which part it was. */
  private readonly followDefaultAction: OnTransition = (answer, modifiers) =>
    RedirectionUtil.isDialogRedirection(answer) && answer.displayHint === HINT_NO_VIEW
      ? this.onLoadGraphicProperties(answer)
      : this.engineContext.onTransition(answer, modifiers);

  private readonly onLoadGraphicProperties = async (answer: { dialogId: string; displayHint?: string }) => {
    const page = keepingTheModel(this.contextParams);
    const selection = this.getUiValue(SelectedGraphicIds);
    const { dialogId, displayHint } = answer;
    if (displayHint === HINT_IN_COMPONENT) {
      // Without a result the UI value stays as it was.
      const properties = await readWithoutPage(page, dialogId, propertyObjectOf);
      if (properties) this.setUiValue(GraphicPropertyObject, properties);
    } else if (displayHint === HINT_NO_VIEW && selection) {
      await writeWithoutPage(page, dialogId, { [constants.viz.redirectionPropSetter.GraphicIdProp]: selection });
    } else if (displayHint === HINT_NO_VIEW) {
      // With no selection there is no value to write, so the work handed over is empty.
      await releaseAfter(page, dialogId, async () => {});
    }
  };
}

/** A tap that fails says so, but the model is still good: a hard error would end its page. */
const keepingTheModel = (page: DialogPageProps): DialogPageProps => ({
  ...page,
  // `type` follows the spread and so replaces the severity that the error came with.
  onError: (error) => page.onError({ ...error, type: 'SOFT' }),
});

/**
 * Turns the properties of a dialog into a title and a map from label to formatted text. With a
 * `Name` of "Pump" and a property labelled "Weight", the title is "Pump" and the map has the one
 * key "Weight".
 */
function propertyObjectOf(store: DetailsDialogStore): PropertyObject {
  const { dialog } = store;
  const textOf = (name: string) => formatPropertyForRead(store.getProperty(name), dialog.propDefAtName(name));
  // A property without a label is left out, and so is `Name`, which is the title. Of two
  // properties with the same label, the later one stays in the map.
  const labelled = store.propertyNames.flatMap((name) => {
    const label = dialog.view.getLabelForProperty(name)?.value;
    return label && name !== 'Name' ? [[label, textOf(name)]] : [];
  });
  return { title: textOf('Name'), properties: { property: Object.fromEntries(labelled) }, documents: [] };
}
