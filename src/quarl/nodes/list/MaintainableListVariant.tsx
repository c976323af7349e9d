/*
 * Connects one section with the form around it. Records and selection come from the section's own
 * store, while column display, aligned grids and the selected range come from the form, so that
 * the sections agree. Only a data section marks the form as busy when it mounts. Cell reads follow
 * the selected range, which may lie in another section, whereas a paste writes to this section's
 * store and then saves.
 */
import { listHelper } from '@/core/listHelper';
import { isObject } from '@/core/objectHelpers';
import { type AlignedGrid, FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { requireStore } from '@/quarl/controllers/pageController/arguments';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { ObserverComponent } from '@/quarl/engine/ObserverComponent';
import type { MaintainableListProps as Props } from '@/quarl/platform/listProps';
import type { VariantProps } from './ListPage';
import { needsDoubleClick } from './needsDoubleClick';
import { RowScope } from './RowScope';

/** One section of a maintainable query: a form whose header, data and footer lists scroll together. */
export class MaintainableListVariant extends ObserverComponent<VariantProps> {
  componentDidMount() {
    super.componentDidMount();
    // The platform's component ends this when it has laid out its rows.
    if (this.isData) pageController.setGloballyBusy(this.form.dialog.id, this.props.page.uiStore);
  }

  /**
   * Covers a section that goes away before its rows are laid out, which would otherwise leave the
   * form busy.
   */
  componentWillUnmount() {
    super.componentWillUnmount();
    if (this.isData) this.handlers.onClearBusy();
  }

  /**
   * Later props win: the handlers replace those of the same name in the list's props, and the
   * props written out after the spreads replace both.
   */
  render() {
    const MaintainableList = engineComponentFactory.requirePlatformComponent('maintainableList');
    const { page, list } = this.props;
    const { store, form, isData } = this;
    const { id, view } = store.dialog;
    return (
      <MaintainableList
        {...list}
        {...this.handlers}
        {...columnDisplayOf(form)}
        records={store.records}
        hasMoreRecords={store.hasMoreRecords()}
        loadedZeroRecords={store.loadedZeroRecords}
        errorRecordIds={store.errorRecordIds}
        columns={view.columns}
        colIdPrefix={form.dialog.id}
        alignedGrids={alignedGridsOf(form)[id]}
        isDataViewStyle={isData}
        isEditable={isData}
        lastSection={form.lastChildStore === store}
        spacerLines={view.spacerLines}
        suppressHeading={view.suppressHeading}
        doubleClickForDefaultAction={needsDoubleClick(page)}
        selectedRecords={store.selectedRecords}
        selectedRecordCount={store.selectedRecordCount}
        lastRecordSelected={store.lastRecordSelected}
        selectedRange={isData ? listHelper.getSelectedRange(page.uiStore, form) : undefined}
      />
    );
  }

  private get store() {
    return this.props.page.dialogStore;
  }

  /**
   * A section without a parent has its own store taken as the form. What comes out must be a
   * FormDialogStore, since the child stores and aligned grids are read from it.
   */
  private get form() {
    return requireStore(this.store.parentDialogStore ?? this.store, FormDialogStore);
  }

  private get isData() {
    return this.store.dialog.isDataViewStyle;
  }

  /**
   * The section that holds the selected range, which may be a sibling of this one. If the child
   * found for the range is no list, this section's own store is used.
   */
  private get storeOfRange() {
    const { dialogId = '' } = listHelper.getSelectedRange(this.props.page.uiStore, this.form);
    const section = this.form.getChildDialogStore(dialogId);
    return section instanceof ListDialogStore ? section : this.store;
  }

  /**
   * Made once for each component, so the callbacks keep their identity between renders. They reach
   * the stores through the getters at the time of the call, and so follow a change of props.
   */
  private readonly handlers = {
    getProperty: (record, propertyName) => this.storeOfRange.getProperty(record, propertyName),
    getSelectedRecord: (recordId) => this.storeOfRange.dialog.scroller.recordAtId(recordId),
    isLoading: () => this.form.isMaintainableQueryInProgress,
    onClearBusy: () => pageController.clearGloballyBusy(this.form.dialog.id, this.props.page.uiStore),
    onClearErrors: () => this.store.clearErrorRecords(),
    onReFocus: () => {
      // The remembered value may be no ref, and a ref's current is null once its field has
      // unmounted. Focus therefore moves only when a focus method is found.
      const reference = this.store.lastFocusedProperty;
      const field = isObject(reference) && reference.current;
      if (isObject(field) && typeof field.focus === 'function') field.focus();
    },
    onRenderItem: ({ item, ...attributes }) => {
      const Property = engineComponentFactory.getAbstractComponent('property');
      if (!item || !Property) return null;
      return (
        <RowScope record={item}>
          <Property {...attributes} />
        </RowScope>
      );
    },
    // The save comes last, after each value is in the store, so one save covers the whole paste:
    // two rows of three properties make six writes and one save.
    onPaste: (rows, clearsRange) => {
      const { store, props } = this;
      for (const { id, properties } of rows) {
        const record = store.dialog.scroller.recordAtId(id);
        for (const { propName, value } of properties) store.setPropertyValue(propName, value, record);
      }
      if (clearsRange) listHelper.clearRange(props.page.uiStore, this.form);
      props.list.onSave();
    },
  } satisfies Partial<Props>;
}

/** Made once for all sections, so that each holds the very entries of the others. */
function alignedGridsOf(form: FormDialogStore) {
  // The first section to render builds the table and leaves it on the form, where the others find
  // it.
  const known = form.getAlignedGrids();
  if (known) return known;
  const entries = form.childDialogStores.map(({ dialog }): [string, AlignedGrid] => [dialog.id, { alignedGrids: [] }]);
  const all = entries.map(([, grid]) => grid);
  // The lists can be filled only when all entries exist, as they point at one another. With
  // sections A, B and C, the entry of A lists those of B and C.
  for (const grid of all) grid.alignedGrids = all.filter((other) => other !== grid);
  const grids = Object.fromEntries(entries);
  form.setAlignedGrids(grids);
  return grids;
}

/** The data section decides for all. */
function columnDisplayOf(form: FormDialogStore) {
  // Without a data section there are no columns, so the first visible index is undefined and both
  // lists are empty.
  const columns = form.childDialogStores.find(({ dialog }) => dialog.isDataViewStyle)?.dialog.view.columns ?? [];
  // An empty array vanishes in flatMap, so only matching positions stay. The displays FIRST,
  // FIRST, HIDDEN, PINNED give 1 as first visible index, the last of the two, then [2] as hidden
  // and [3] as pinned.
  const positionsOf = (display: string) =>
    columns.flatMap(({ initialDisplay }, index) => (initialDisplay === display ? index : []));
  return {
    firstVisibleColumnIndex: positionsOf('FIRST').at(-1),
    hiddenColumnIndices: positionsOf('HIDDEN'),
    pinnedColumnIndices: positionsOf('PINNED'),
  };
}
