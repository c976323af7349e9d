import { render } from '@testing-library/react-native';
import { dialogComponentFactory } from '@/core/zucore';
import { openDialog } from '@test/app/openDialog';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import type { Details, Form, List } from '../../sample-server/declare';
import type { SampleServer } from '../../sample-server/SampleServer';
import { sampleDialogOf } from '../../sample-server/tenant/sampleDialogOf';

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
  async function draw() {
    render(<Page {...page} dialogStore={formStore} />);
    await letAnswersArrive();
  }
  await draw();
  /** For a user who has left the page and comes back. */
  return { ...opened, drawAgain: draw };
}
