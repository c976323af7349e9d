/*
 * Turns a dialog's wire form into a model object and does the same for its children, down the
 * whole tree.
 */
import { RecordDef } from '@/sdk/models/records/RecordDef';
import { toView } from '@/sdk/models/views/toView';
import { withMembers } from '@/sdk/models/withMembers';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import type { Dialog } from './Dialog';
import { EditorDialog } from './EditorDialog';
import { QueryDialog } from './QueryDialog';
import { SearchDialog } from './SearchDialog';

export function toDialog(json: wire.Dialog): Dialog {
  const dialog = withMembers(newDialogFor(json), json);
  if (json.view) dialog.view = toView(json.view);
  if (json.recordDef) dialog.recordDef = RecordDef.fromJSON(json.recordDef);
  if (json.children) dialog.children = json.children.map(toDialog);
  // Runs after the view is set, since the view's default action fills in only where the dialog has
  // none.
  dialog.defaultActionId ??= dialog.view.defaultActionId;
  return dialog;
}

function newDialogFor({ type, isSearchDialog }: wire.Dialog): Dialog {
  // Tested before the type, so the flag wins even when the type is that of a query dialog.
  if (isSearchDialog) return new SearchDialog();
  return type === TypeNames.QueryDialogTypeName ? new QueryDialog() : new EditorDialog();
}
