/*
 * Chooses how a form's children are arranged and has the caller render each one through
 * `elementCallback`, with a mode that says where the child will stand. An expanded or lone child
 * comes first, then a layout made wholly of tabs, and last a grid from `layoutComponentFactory`.
 * Under the 'TABS' overflow policy, the children past the grid's capacity get tabs of their own
 * beside the grid.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useContext } from 'react';
import { constants } from '@/core/constants';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { EngineContext } from '@/quarl/engine/EngineContext';
import { layoutComponentFactory } from '@/quarl/engine/layoutComponentFactory';
import type { FormViewMode } from '@/quarl/platform/PanelProps';
import { capacityOf } from './capacityOf';
import { FormTabs } from './FormTabs';

const { DIALOG_WIDTH, DIALOG_HEIGHT } = constants.ui;

interface Props {
  formDialogStore: FormDialogStore;
  childDialogStores: readonly DialogStore[];
  elementCallback: (child: DialogStore, mode: FormViewMode) => ReactNode;
  /** The name of a layout, in place of the form's own. */
  type?: string;
}

/** Shows a form's children: one alone, in tabs, in a grid, or in a grid with tabs for those that it cannot hold. */
export const FormLayout = observer(function FormLayout(props: Props) {
  const { formDialogStore: form, childDialogStores: children, elementCallback, type } = props;
  const { uiStore } = useContext(EngineContext).quarlStore;

  const single = form.expandedOrSingleChildStore;
  if (single) {
    const Single = layoutComponentFactory.getLayoutComponent('SINGLE');
    return <Single formElement={elementCallback(single, form.isExpandedState ? 'EXPANDED_VIEW' : 'SINGLE_VIEW')} />;
  }

  const tabOf = (child: DialogStore) => ({
    title: titleOf(child),
    childElement: elementCallback(child, 'TAB_VIEW'),
    dialogId: child.dialog.id,
  });
  // An empty `type` counts as absent, so the form's own layout then applies.
  const named = type || form.dialog.view.formLayout;
  // The layout for a single child has no place for others.
  const name = !named || named === 'SINGLE' ? 'DEFAULT_LAYOUT' : named;
  if (name === 'TABS') return <FormTabs form={form} tabs={children.map(tabOf)} />;

  // A name without a component falls back to the default grid. `capacityOf` likewise answers 2 for
  // a name that it does not list, the same as for 'DEFAULT_LAYOUT'.
  const Grid =
    layoutComponentFactory.getLayoutComponent(name) ?? layoutComponentFactory.getLayoutComponent('DEFAULT_LAYOUT');
  // Under another policy the capacity is infinite, so the grid takes all children and no tabs
  // arise.
  const capacity = engineComponentFactory.getPlatformFormOverflowPolicy() === 'TABS' ? capacityOf(name) : Infinity;
  const rememberSize = (viewId: string, width: number, height: number) => {
    uiStore.setValueForUIObject(viewId, DIALOG_WIDTH, width);
    uiStore.setValueForUIObject(viewId, DIALOG_HEIGHT, height);
  };
  const elements = children.slice(0, capacity).map((child) => elementCallback(child, 'MULTI_VIEW'));
  const grid = <Grid formElements={elements} onResizeStop={rememberSize} />;
  if (children.length <= capacity) return grid;

  // With 'FOUR_BOX_SQUARE' and six children the grid holds four, which makes three tabs: the
  // grid's own, under the form's title and without a `dialogId`, then one each for the fifth and
  // sixth child.
  const overflow = children.slice(capacity).map(tabOf);
  return <FormTabs form={form} tabs={[{ title: titleOf(form), childElement: grid }, ...overflow]} />;
});

const titleOf = ({ dialog: { view } }: DialogStore) => view.findTitle() || view.name;
