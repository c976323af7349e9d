/*
 * Reads and writes the records of an open dialog. Each handler first narrows the dialog to the
 * kind it needs, a details dialog or a list, and a dialog of another kind ends in a `Refusal`. The
 * dialog then does the work, and the handler only wraps the result as plain JSON, an array result
 * or a redirection.
 */
import type * as wire from '../../src/sdk/wire';
import { refresh } from '../declare';
import { OpenDetails } from '../dialogs/OpenDetails';
import type { OpenDialog } from '../dialogs/OpenDialog';
import { OpenList } from '../dialogs/OpenList';
import { Refusal } from '../Refusal';
import { tag } from '../tag';
import { arrayResult, json } from './answers';
import { redirect } from './redirect';
import { dialogRoute } from './route';

export const recordRoutes = [
  dialogRoute('GET record', ({ dialog }) => json(asDetails(dialog).read())),
  dialogRoute<wire.DataRecord>('PUT record', ({ session, dialog, body }) => {
    // An outcome of the save leads elsewhere. Without one the dialog itself is the answer, which
    // tells the client that its mode is READ again.
    const outcome = asDetails(dialog).save(body);
    return outcome ? redirect(session, outcome, dialog) : json(dialog.toWire());
  }),
  dialogRoute<wire.SideEffectsParameters>('POST record/*/sideEffects', ({ dialog, body }, name) =>
    json({ type: tag('SideEffectsResponse'), record: asDetails(dialog).applySideEffects(name, body) }),
  ),
  dialogRoute<wire.AvailableValuesParameters>('POST record/*/availableValues', ({ dialog, body }, name) =>
    arrayResult(withRecords(dialog).availableValues(name, body.pendingWrites)),
  ),
  dialogRoute<wire.ReadLargePropertyParameters>('POST record/*', ({ dialog, body }, name) =>
    json(asDetails(dialog).readChunk(name, body)),
  ),
  dialogRoute<wire.WriteLargePropertyParameters>('PUT record/*', ({ dialog, body }, name) => {
    withRecords(dialog).writeChunk(name, body);
    // A write has nothing to return, so the answer is an empty property without further chunks.
    return json({ type: tag('LargeProperty'), value: null, hasMore: false } satisfies wire.LargeProperty);
  }),
  dialogRoute<wire.QueryParameters>('POST records', ({ dialog, body }) => json(asList(dialog).page(body))),
  dialogRoute<wire.RecordSet>('PUT records', ({ session, dialog, body }) => {
    asList(dialog).save(body.records);
    // Goes through `redirect` because that marks all dialogs of the same tree for a refresh, not
    // only this list.
    return redirect(session, refresh(), dialog);
  }),
  dialogRoute<wire.ReadLargePropertyParameters>('POST records/*', ({ dialog, body }, name) =>
    json(asList(dialog).readChunk(name, body)),
  ),
  dialogRoute('GET columnStatistics', ({ dialog }) => json(asList(dialog).statistics())),
];

function asDetails(dialog: OpenDialog) {
  if (dialog instanceof OpenDetails) return dialog;
  throw new Refusal(`${dialog.declared.name} has no record`);
}

function asList(dialog: OpenDialog) {
  if (dialog instanceof OpenList) return dialog;
  throw new Refusal(`${dialog.declared.name} is no list`);
}

/**
 * Lists pass as they are. Anything else goes through `asDetails`, so a dialog that is neither is
 * still refused.
 */
const withRecords = (dialog: OpenDialog) => (dialog instanceof OpenList ? dialog : asDetails(dialog));
