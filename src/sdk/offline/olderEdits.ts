import type { Briefcase } from './Briefcase';
import { dialogsWithin } from './dialogsWithin';
import { queuedAtOf, type QueuedEditRecord } from './queuedEdits';
import { followOlderBreadCrumbs } from './store/walks';

/**
 * Earlier versions gave all dialogs of one view the same name. An edit that was made in the second, or on the way through
 * it, gets that one's own name, as long as the download tells which it was.
 */
export async function nameOlderEdits(briefcase: Briefcase) {
  const names = new Map<number, Partial<QueuedEditRecord>>();
  for (const edit of await briefcase.readQueue()) {
    if (edit.passwords) continue;
    const opened = await followOlderBreadCrumbs(...briefcase.owner, edit.breadCrumb);
    const editor = dialogsWithin(opened?.at(-1)?.form ?? {}).find(({ id }) =>
      edit.request._resourcePath.endsWith(`/dialogs/${id}/record`),
    );
    if (!opened || !editor) continue;
    const isDouble = editor.persistentId?.startsWith(`${edit.persistentId}#`);
    const persistentId = (isDouble && editor.persistentId) || edit.persistentId;
    names.set(queuedAtOf(edit), { persistentId, breadCrumb: opened.map(({ crumb }) => crumb) });
  }
  if (names.size === 0) return;
  await briefcase.changeQueue((edits) => edits.map((edit) => ({ ...edit, ...names.get(queuedAtOf(edit)) })));
}
