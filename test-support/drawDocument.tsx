import { act, render } from '@testing-library/react-native';
import type { OnError, OnTransition } from '@/core/DialogPageProps';
import { dialogComponentFactory, rootStore } from '@/core/zucore';
import type { Details, Form, List } from '../sample-server/declare';
import type { SampleServer } from '../sample-server/SampleServer';
import { sampleDialogOf } from '../sample-server/tenant/sampleDialogOf';
import { logIn, startApp } from './startApp';

/** Runs once the dialog is open, before anything is drawn or read. */
type Prepare = (server: SampleServer) => unknown;

/** Draws a document, as it is stored, on the sample dialog that its view node names. */
export const drawDocument = (document: object, prepare?: Prepare) => drawDialog(sampleDialogOf(document), prepare);

/** Draws nodes inside the view of the sample details dialog. */
export const drawNodes = (...children: object[]) => drawDocument(documentOf('SampleDetails', ...children));

export const documentOf = (id: string, ...children: object[]) => ({
  quarl: { children: [{ view: { id, children } }] },
});

/** Opens a dialog on a fresh sample server and draws it with the real engine, stores and platform components. */
export async function drawDialog(dialog: Form | Details | List, prepare?: Prepare) {
  const server = await startApp();
  const { workbenchId, id } = server.addLauncher('Drawn', dialog);
  await logIn();
  const { sessionStore, uiStore } = rootStore;
  const redirection = await sessionStore.selectedWorkbenchStore.performWorkbenchAction(workbenchId, id);
  const formStore = await sessionStore.getOrOpenDialogStore((redirection as { dialogId: string }).dialogId);
  await prepare?.(server);

  const onTransition = jest.fn<void, Parameters<OnTransition>>();
  const onError = jest.fn<void, Parameters<OnError>>();
  const Page = dialogComponentFactory.getDialogPageComponent(formStore.dialog)!;
  await render(<Page dialogStore={formStore} uiStore={uiStore} onTransition={onTransition} onError={onError} />);
  await letAnswersArrive();
  return { server, formStore, store: formStore.childDialogStores[0]!, uiStore, onTransition, onError };
}

/** Waits for the sample server's answers and for what they set off, with real and with fake timers. */
export async function letAnswersArrive() {
  for (let turn = 0; turn < 3; turn++) await act(() => new Promise<void>((resolve) => nextTurn(resolve)));
}

const nextTurn = setImmediate;
