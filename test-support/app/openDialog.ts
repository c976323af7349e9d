import type { OnError, OnTransition } from '@/core/dialogPages/DialogPageProps';
import { type DialogStore, type FormDialogStore, rootStore } from '@/core/zucore';
import type { Details, Form, List } from '../../sample-server/declare';
import { logIn, startApp } from './startApp';

// A session that is left open keeps its timers.
afterAll(() => rootStore.sessionStore.logout());

/** Opens a dialog on a fresh sample server. `store` is the form's first child, and `page` what a page would pass on for it. */
export async function openDialog<Store extends DialogStore = DialogStore>(dialog: Form | Details | List) {
  const server = await startApp();
  const { workbenchId, id } = server.addLauncher('Drawn', dialog);
  await logIn();
  const { sessionStore, uiStore } = rootStore;
  const redirection = await sessionStore.selectedWorkbenchStore.performWorkbenchAction(workbenchId, id);
  const { dialogId } = redirection as { dialogId: string };
  const formStore = (await sessionStore.getOrOpenDialogStore(dialogId)) as FormDialogStore;
  const store = formStore.firstChildStore as Store;
  const onTransition = jest.fn<unknown, Parameters<OnTransition>>();
  const onError = jest.fn<void, Parameters<OnError>>();
  const page = { dialogStore: store, uiStore, onTransition, onError };
  return { server, formStore, store, uiStore, onTransition, onError, page };
}
