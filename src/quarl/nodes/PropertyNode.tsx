/*
 * Draws one named property through the platform's property component, for a details view's record
 * or for the row in scope of a list. `render` picks the store by view type, builds the props for
 * that kind of view and hands over handlers. Those handlers look up the store and the row again
 * when they are called, so an edit meets the state of that moment, not the one that was drawn. In
 * a details view an edit also schedules side effects; in a list, a switch press meant for a former
 * row is dropped.
 */
import { annotationHelper } from '@/core/annotationHelper';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { rootStore } from '@/core/stores/rootStore';
import { StrayRowPress } from '@/device/strayPress/StrayRowPress';
import { pageController } from '@/quarl/controllers/pageController';
import { isMeantForFormerRow } from '@/quarl/controllers/pageController/menuActions';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { engineStyleUtils } from '@/quarl/engine/engineStyleUtils';
import { observedStore } from '@/quarl/expressions/ExpressionInput';
import { isSameContent } from '@/quarl/expressions/isSameContent';
import type { ExtendedStyle } from '@/quarl/platform/PlatformProps';
import type { PropertyProps } from '@/quarl/platform/elementProps';
import { type Dialog, type PropertyValue, type Record as DataRecord, TypeNames } from '@/sdk';
import { bindingErrorChart } from './property/bindingErrorChart';
import { focusOnce } from './property/focusOnce';
import { focusPropertyNameOf } from './property/focusPropertyNameOf';

/**
 * `isReadMode`, `propertyRef` and `allowAnnotations` take effect in a list. A details view asks
 * its dialog for the mode instead, and uses `toolTip` where the property has no tip text.
 */
interface PropertyAttributes extends Pick<PropertyProps, 'toolTip' | 'isReadMode' | 'propertyRef'> {
  name?: string;
  allowAnnotations?: boolean;
}

/** One property of a details view's record or of a list's row. It carries the user's edits into the dialog store. */
export class PropertyNode extends EngineComponent<PropertyAttributes> {
  static displayName = engineConstants.component.name.property;
  /** A picture that is still being prepared belongs to the record that the field showed when it was chosen. */
  static keepsNoState = ({ isReadMode = true }: PropertyAttributes) => Boolean(isReadMode);

  /** Kept while their content stays, so that an answer which leaves this property alone builds no new control. */
  private styles?: Pick<PropertyProps, 'style' | 'xStyle'>;
  /**
   * Set by each drawing in a details view and compared in `changeValue` with the store's record,
   * to tell an edit of the visible record from one that would land in its successor.
   */
  private drawnRecord?: DataRecord;

  render() {
    const store = this.recordStore;
    if (!store || !this.propertyName) return null;
    const { style, xStyle } = this.resolveProperties();
    const isList = store instanceof ListDialogStore;
    const props = isList ? this.propsInList(store) : this.propsInDetails(store, xStyle);
    // In a list, a name that the view does not know draws nothing. In a details view
    // `bindingErrorChart` supplies what is drawn instead.
    if (!props) return null;

    const { fonts } = rootStore.themeStore.getSanitizedTheme();
    const font = isList ? fonts.compactListColN : fonts.detailsAttribute;
    const styles = { style: engineStyleUtils.combineStyles(font, style), xStyle };
    if (!isSameContent(styles, this.styles)) this.styles = styles;
    const Property = engineComponentFactory.getPlatformComponent('property');
    const property = <Property {...this.styles} {...props} />;
    // A list property that can be edited is wrapped with the same check that `changeValue` uses
    // for switches. Details views and read-only cells go without the wrapper.
    if (!isList || props.isReadMode) return property;
    return <StrayRowPress value={this.isStrayPress}>{property}</StrayRowPress>;
  }

  /**
   * The fallback to the property in scope happens for a missing name, not for an empty one:
   * `name=""` stays empty, and `render` then draws nothing.
   */
  private get propertyName() {
    return this.props.name ?? this.engineContext.scopeManager.scopedProperty?.name ?? '';
  }

  /** Other kinds of view have stores of these classes too, but show no properties. */
  private get recordStore() {
    // Side effects can change the definitions, and those are not observable.
    const store = observedStore({ modelStore: this.dialogStore });
    const viewType = store?.dialog.view.type;
    if (viewType === TypeNames.DetailsTypeName && store instanceof DetailsDialogStore) return store;
    if (viewType === TypeNames.ListTypeName && store instanceof ListDialogStore) return store;
    return undefined;
  }

  /**
   * Undefined outside a list, so `loadLargeValue` passes no record id for a details view.
   */
  private get row() {
    return this.recordStore instanceof ListDialogStore ? this.engineContext.scopeManager.scopedRecord : undefined;
  }

  private propsInDetails(store: DetailsDialogStore, xStyle?: ExtendedStyle): PropertyProps | undefined {
    const name = this.propertyName;
    const { dialog, tabSequence } = store;
    const record = store.record ?? undefined;
    this.drawnRecord = record;
    const property = this.propertyHere(name);
    if (!property) return bindingErrorChart(name, record, xStyle);
    const focusName = focusPropertyNameOf(dialog, name, this.engineContext.quarlStore.uiStore);
    // An empty tip text gives way to the attribute, because `||` is used: '' with the attribute
    // 'Serial' shows 'Serial'. The label uses `??`, so an empty label value is kept and does not
    // turn into the property name.
    return {
      ...this.sharedProps(dialog),
      property,
      viewDef: dialog.view.getAttributeCellValue(name),
      label: dialog.view.getLabelForProperty(name)?.value ?? name,
      record,
      isUnsaved: store.propBuffer.has(name),
      tabSequence,
      focusPropertyName: focusOnce(focusName, store, name, this),
      isLastProperty: name === dialog.view.lastPropertyName,
      isReadMode: dialog.isReadModeFor(name),
      annotationMode: dialog.isReadViewMode ? annotationHelper.all : annotationHelper.none,
      toolTip: property.tipText || this.props.toolTip,
      onFieldAction: this.performFieldAction,
      availableValues: this.getAvailableValues,
      availableValuesLoader: this.loadAvailableValues,
    };
  }

  /**
   * A cell can be edited when `isReadMode` is explicitly false and its record has an id. With
   * `isReadMode` false and a totals row without an id, the result is still read mode.
   */
  private propsInList(store: ListDialogStore): PropertyProps | undefined {
    const { propertyRef, allowAnnotations = true } = this.props;
    const name = this.propertyName;
    const record = this.engineContext.scopeManager.scopedRecord;
    // What is entered belongs to a row by its id, and would show in all rows that have none, such as totals.
    const isReadMode = (this.props.isReadMode ?? true) || !record?.id;
    const { dialog } = store;
    if (!isReadMode) store.setLastFocusedProperty(propertyRef);
    const property = this.propertyHere(name);
    if (!property) return undefined;
    const column = dialog.view.getColumnAt(name);
    return {
      ...this.sharedProps(dialog),
      property,
      viewDef: column,
      label: column?.heading ?? name,
      record,
      propertyRef,
      isReadMode,
      annotationMode: dialog.isReadViewMode && allowAnnotations ? annotationHelper.all : annotationHelper.none,
    };
  }

  /**
   * The handlers are fields of the instance, so their identity stays the same from one drawing to
   * the next.
   */
  private sharedProps(dialog: Dialog) {
    return {
      propertyDef: dialog.propDefAtName(this.propertyName),
      viewType: dialog.view.type,
      onValueChanged: this.changeValue,
      beginChoice: this.beginChoice,
      asyncDataCallback: this.loadLargeValue,
    };
  }

  /**
   * Writes an edit into the store. A MIME type marks a large value, which goes in as encoded text;
   * a value that is not a string, such as null, is then stored as ''. It returns false just for a
   * dropped switch press, and undefined otherwise.
   */
  private changeValue = (name: string, value: PropertyValue, mimeType?: string) => {
    const { recordStore: store, row } = this;
    const content = typeof value === 'string' ? value : '';
    // An edit is dropped when the drawn record and the store's record differ in id. With 'A' drawn
    // and 'B' in the store, nothing is written to 'B'. A drawn record that is new skips this
    // comparison.
    if (store instanceof DetailsDialogStore) {
      // The next record has come, but the user has not seen it yet.
      if (this.drawnRecord && !this.drawnRecord.isNew && this.drawnRecord.id !== store.record?.id) return;
      if (mimeType) store.setLargePropertyWithEncodedData(name, content, mimeType);
      else store.setPropertyValue(name, value);
      // Scheduled after the value has been stored, so that the side effects can start from the new
      // value.
      store.sideEffects.schedule(name, this.engineContext.onError);
    } else if (store && row) {
      // A switch acts at once, also when its row has just come beneath the finger.
      if (typeof value === 'boolean' && this.isStrayPress()) return false;
      if (mimeType) store.setLargePropertyWithEncodedData(name, content, mimeType, row);
      else store.setPropertyValue(name, value, row);
    }
  };

  /**
   * Without a row there is nothing to compare, and the press counts as intended.
   */
  private isStrayPress = () => {
    const { recordStore: store, row } = this;
    return store instanceof ListDialogStore && row !== undefined && isMeantForFormerRow(store, [row.id]);
  };

  /**
   * Store and row are taken when the choice begins, and the returned function reports the result
   * later. It passes the property name and a callback, and `changeValue` runs when that callback
   * is called. If there was no store or row at the start, the result is dropped.
   */
  private beginChoice = () => {
    const { recordStore: store, row } = this;
    const enter =
      store instanceof ListDialogStore ? row && store.beginChoice(row) : store && pageController.beginChoice(store);
    return (...entry: Parameters<typeof this.changeValue>) => enter?.(entry[0], () => this.changeValue(...entry));
  };

  /**
   * Works with the node's dialog store as it stands, without the check of view type that
   * `recordStore` makes. Without an action id nothing happens.
   */
  private performFieldAction = ({ actionId }: { actionId?: string }) => {
    const { dialogStore } = this;
    const { quarlStore, onTransition, onError } = this.engineContext;
    const { uiStore } = quarlStore;
    if (dialogStore && actionId)
      pageController.performActionWithConfirmation({ actionId, dialogStore, uiStore, onTransition, onError });
  };

  /**
   * The function is async, so a missing dialog reaches the caller as a rejected promise, not as a
   * thrown error.
   */
  private loadLargeValue = async () => {
    const dialog = this.dialogStore?.dialog;
    if (!dialog) throw new Error(`The view of ${this.propertyName} is no longer on the page`);
    return dialog.readLargeProperty(this.propertyName, this.row?.id);
  };

  /**
   * Hands out a copy, so a caller that sorts or trims the values leaves the store's array alone.
   * In a list the result is undefined.
   */
  private getAvailableValues = () => {
    const store = this.recordStore;
    return store instanceof DetailsDialogStore ? store.getAvailableValues(this.propertyName)?.slice() : undefined;
  };

  /**
   * The store must be updated before its values are read. Where there are none, as in a list, the
   * caller gets an empty array.
   */
  private loadAvailableValues = async () => {
    const store = this.recordStore;
    if (store instanceof DetailsDialogStore) await store.updateAvailableValues(this.propertyName);
    return this.getAvailableValues() ?? [];
  };
}
