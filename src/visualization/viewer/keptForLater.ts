import { when } from 'mobx';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { SessionStore } from '@/core/stores/SessionStore';
import { KeptView } from '@/device/view3d/KeptView';
import type { Consents } from './models/askingFirst';
import type { AccessTokens } from './models/RenderingServers';

const keptViews = new WeakMap<DialogStore, KeptView>();

/** What the viewers of a dialog leave to one another. It ends with the dialog. */
export function keptViewOf(dialogStore: DialogStore) {
  const known = keptViews.get(dialogStore);
  if (known) return known;
  const kept = new KeptView(() => dialogStore.sessionStore.saves);
  keptViews.set(dialogStore, kept);
  const root = dialogStore.getRootDialogStore();
  const { id } = root.dialog;
  when(
    () => root.sessionStore.getOpenDialogStore(id) !== root,
    () => kept.end(),
  );
  return kept;
}

/** The tokens of whoever is logged in, and the servers at which they agreed to sign in. Both end with the login. */
export const accessTokensOf = keptForLogin((): AccessTokens => new Map());
export const consentsOf = keptForLogin((): Consents => new Map());

function keptForLogin<Kept>(create: () => Kept) {
  const known = new WeakMap<SessionStore, Kept>();
  return (sessionStore: SessionStore) => {
    const kept = known.get(sessionStore) ?? create();
    if (known.has(sessionStore)) return kept;
    known.set(sessionStore, kept);
    const login = loginOf(sessionStore);
    when(
      () => loginOf(sessionStore) !== login,
      () => known.delete(sessionStore),
    );
    return kept;
  };
}

const loginOf = ({ session }: SessionStore) => session && JSON.stringify([session.tenantId, session.userId]);
