/*
 * Turns the outcome of an action or a save into a redirection for the client and applies its
 * effects to the session. The source is described first, then its tree is marked or closed, and
 * only then does `leadTo` open a new dialog or store content. The finished redirection is kept in
 * the session, where the redirections route finds it by its id.
 */
import type * as wire from '../../src/sdk/wire';
import type { Outcome } from '../declare';
import { OpenDialog } from '../dialogs/OpenDialog';
import type { Session } from '../Session';
import { tag } from '../tag';
import { json } from './answers';

type Source = OpenDialog | { workbenchId: string };

/** Carries out an outcome. The 303 has no Location header, or a browser would follow it unseen. */
export function redirect(session: Session, outcome: Outcome, source: Source, actionId?: string) {
  // Must come before the close below, because `referTo` looks up the root dialog in
  // `session.dialogs`.
  const referringObject = { ...referTo(session, source, outcome), actionId };
  if (source instanceof OpenDialog) {
    const { rootId } = source.placement;
    if (outcome.refresh) for (const dialog of session.dialogs.get(rootId)?.tree ?? []) dialog.isRefreshNeeded = true;
    // Closes by the root's id, so an action in a child dialog ends the form around it.
    if (outcome.ends) session.close(rootId);
  }
  const redirection: wire.Redirection = {
    ...leadTo(session, outcome, referringObject),
    tenantId: session.tenant.id,
    sessionId: session.id,
    referringObject,
    refreshNeeded: !!outcome.refresh,
  };
  session.redirections.set(redirection.id, redirection);
  return json(redirection, 303);
}

/**
 * A workbench is described by its id alone. A dialog that ends is reported as DESTROYED whatever
 * its mode was, since the client gets this after the close.
 */
function referTo(session: Session, source: Source, { ends = false }: Outcome): wire.ReferringObject {
  if (!(source instanceof OpenDialog)) return { type: tag('ReferringWorkbench'), ...source };
  const { id, dialogName, dialogAlias, dialogMode, rootDialogId } = source.toWire();
  return {
    type: tag('ReferringDialog'),
    dialogId: id,
    dialogName,
    dialogAlias,
    rootDialogId,
    rootPersistentId: session.dialogs.get(source.placement.rootId)?.declared.name,
    dialogMode: ends ? 'DESTROYED' : dialogMode,
    sourceDestroyed: ends,
  };
}

/**
 * Has side effects in two cases: 'content' stores the bytes under the redirection's id, from which
 * the client then reads chunks, and 'dialog' opens the form in the session. The latter uses the
 * new dialog's id for the redirection too, and the id drawn at the start stays unused.
 */
function leadTo(session: Session, outcome: Outcome, referringObject: wire.ReferringObject): wire.Redirection {
  const id = session.nextId('redirection');
  switch (outcome.kind) {
    case 'nothing':
      return { type: tag('NullRedirection'), id };
    case 'ownForm':
      return { type: tag('DialogRedirection'), id, dialogId: referringObject.rootDialogId ?? '' };
    case 'web':
      return { type: tag('WebRedirection'), id, url: outcome.url };
    case 'content':
      session.contents.set(id, outcome.content);
      return { type: tag('ContentRedirection'), id, fileName: outcome.fileName };
    case 'dialog': {
      const { name, title } = outcome.form;
      const { id: dialogId, persistentId, recordId } = session.open(outcome.form, referringObject).toWire();
      const names = { dialogName: name, dialogAlias: name, dialogDescription: title };
      return {
        type: tag('DialogRedirection'),
        id: dialogId,
        dialogId,
        persistentId,
        recordId,
        displayHint: outcome.displayHint,
        ...names,
      };
    }
  }
}
