import { observer } from 'mobx-react-lite';
import { type ReactNode, useContext, useLayoutEffect } from 'react';
import { constants } from '@/core/constants';
import type { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { EngineContext } from '@/quarl/engine/EngineContext';
import { layoutComponentFactory } from '@/quarl/engine/layoutComponentFactory';

const { ACTIVE_TAB_INDEX } = constants.ui;

interface Props {
  form: FormDialogStore;
  /** A tab that holds several dialogs has no `dialogId`. */
  tabs: { title?: string; childElement: ReactNode; dialogId?: string }[];
}

/** Remembers the chosen tab, and tells the form its dialog, so that the header's menu acts on what is in view. */
export const FormTabs = observer(function FormTabs({ form, tabs }: Props) {
  const { uiStore } = useContext(EngineContext).quarlStore;
  const formId = form.dialog.id;
  const opened = tabs.findIndex((tab) => tab.dialogId === form.dialog.openedChildId);
  const remembered = uiStore.getValueForUIObject(formId, ACTIVE_TAB_INDEX) ?? opened;
  const activeIndex = tabs[remembered] ? remembered : 0;

  const dialogId = tabs[activeIndex]?.dialogId ?? null;
  useLayoutEffect(() => {
    form.setTabSingleDialogId(dialogId);
    return () => form.setTabSingleDialogId(null);
  }, [form, dialogId]);

  const Tabs = layoutComponentFactory.getLayoutComponent('TABS');
  return (
    <Tabs
      labeledFormElements={tabs}
      activeIndex={activeIndex}
      onChangeTab={({ i }) => uiStore.setValueForUIObject(formId, ACTIVE_TAB_INDEX, i)}
    />
  );
});
