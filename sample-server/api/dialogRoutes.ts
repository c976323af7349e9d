/*
 * Maps requests about an open dialog to its methods and their results to answers. Handlers get the
 * parts that stand for a `*` as further arguments. Results that may lead to another dialog go
 * through `redirect`, and the others are sent as JSON.
 */
import type * as wire from '../../src/sdk/wire';
import { toMenu } from '../dialogs/toMenu';
import { Refusal } from '../Refusal';
import { tag } from '../tag';
import { arrayResult, json } from './answers';
import { redirect } from './redirect';
import { dialogRoute, sessionRoute } from './route';

export const dialogRoutes = [
  dialogRoute('GET', ({ dialog }) => json(dialog.toWire())),
  // A dialog that an action has ended already may still be released.
  sessionRoute('DELETE dialogs/*', ({ session }, dialogId) => {
    session.close(dialogId);
    return json({ type: tag('DialogId'), dialogId });
  }),
  dialogRoute('GET actions', ({ dialog }) => arrayResult((dialog.declared.actions ?? []).map(toMenu))),
  dialogRoute<wire.ActionParameters>('POST actions/*', async ({ session, dialog, body }, actionId) =>
    redirect(session, await dialog.perform(actionId, body), dialog, actionId),
  ),
  dialogRoute('GET viewMode', ({ dialog }) => json({ type: tag('ViewMode'), viewMode: dialog.mode })),
  dialogRoute('PUT viewMode/*', ({ session, dialog }, mode) => {
    // Besides refusing other words, this narrows the text from the path to the two modes that
    // `changeMode` is given below.
    if (mode !== 'READ' && mode !== 'WRITE') throw new Refusal(`${mode} is no view mode`);
    const outcome = dialog.changeMode(mode);
    // Without an outcome the client stays on this dialog, and gets it whole in its present state.
    return outcome ? redirect(session, outcome, dialog) : json(dialog.toWire());
  }),
  dialogRoute('GET view', ({ dialog }) => json(dialog.view)),
  dialogRoute('GET availableViews', ({ dialog }) => arrayResult(dialog.availableViews)),
  dialogRoute('PUT selectedView/*', ({ dialog }, viewId) => {
    dialog.selectView(viewId);
    return json(dialog.toWire());
  }),
];
