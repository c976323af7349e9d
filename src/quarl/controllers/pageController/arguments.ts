import type { DialogPageProps, OnError, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type * as wire from '@/sdk/wire';

export interface ActionArguments extends DialogPageProps {
  /** An action of the dialog's menu, or a client action such as "#save". */
  actionId?: string;
  /** The ids of the records that the action is about. */
  selectedArray?: readonly wire.ActionTarget[] | null;
  modifiers?: TransitionModifiers;
  actionParams?: { defaultActionId?: string };
}

export interface ViewArguments extends DialogPageProps {
  viewDescriptor?: wire.ViewDescriptor | null;
}

export interface ReportingArguments<Store extends DialogStore = DialogStore> {
  dialogStore: Store;
  onError: OnError;
}

export interface ReadArguments<Store extends DialogStore> extends ReportingArguments<Store> {
  /** What a failure is reported under. */
  title: string;
}

/** A document may put any client action into any view, also where the store has no such operation. */
export function requireStore<Store extends DialogStore>(store: DialogStore, kind: new (...args: never[]) => Store) {
  if (store instanceof kind) return store;
  throw new Error(`A view of type ${store.dialog.view.type} has no such action`);
}
