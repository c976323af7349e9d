import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { dialogComponentFactory } from '@/core/zucore';
import type { Details, Form, List } from '../../sample-server/declare';
import type { SampleServer } from '../../sample-server/SampleServer';
import { sampleDialogOf } from '../../sample-server/tenant/sampleDialogOf';
import { openDialog } from '@test/app/openDialog';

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
  const opened = await openDialog(dialog);
  const { server, formStore, page } = opened;
  server.log.length = 0;
  await prepare?.(server);

  const Page = dialogComponentFactory.getDialogPageComponent(formStore.dialog)!;
  render(<Page {...page} dialogStore={formStore} />);
  await letAnswersArrive();
  return opened;
}

export async function press(text: string) {
  fireEvent.press(screen.getByText(text));
  await letAnswersArrive();
}

/** Does something to what is drawn, and waits for all that follows from it. */
export async function after(use: () => unknown) {
  act(() => void use());
  await letAnswersArrive();
}

/** Waits for the sample server's answers and for what they set off, with real and with fake timers. */
export async function letAnswersArrive() {
  for (let turn = 0; turn < 3; turn++) await act(() => new Promise<void>((resolve) => nextTurn(resolve)));
}

const nextTurn = setImmediate;
