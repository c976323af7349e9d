import type { Briefcase } from './Briefcase';
import { dialogsWithin } from './dialogsWithin';
import { queuedAtOf } from './queuedEdits';
import { followBreadCrumbs } from './store/walks';

/**
 * Earlier versions gave all dialogs of one view the same name. An edit that was made in the second gets that one's own
 * name, as long as the download tells which it was.
 */
export async function nameOlderEdits(briefcase: Briefcase) {
  const names = new Map<number, string>();
  for (const edit of await briefcase.readQueue()) {
    if (edit.passwords) continue;
    const opened = await followBreadCrumbs(...briefcase.owner, edit.breadCrumb);
    const editor = dialogsWithin(opened?.at(-1)?.form ?? {}).find(({ id }) =>
      edit.request._resourcePath.endsWith(`/dialogs/${id}/record`),
    );
    if (editor?.persistentId?.startsWith(`${edit.persistentId}#`)) names.set(queuedAtOf(edit), editor.persistentId);
  }
  if (names.size === 0) return;
  await briefcase.changeQueue((edits) =>
    edits.map((edit) => ({ ...edit, persistentId: names.get(queuedAtOf(edit)) ?? edit.persistentId })),
  );
}
