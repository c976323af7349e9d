import { when } from 'mobx';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { SessionStore } from '@/core/stores/SessionStore';
import { KeptView } from '@/device/view3d/KeptView';
import type { AccessTokens } from './models/RenderingServers';

const keptViews = new WeakMap<DialogStore, KeptView>();
const accessTokens = new WeakMap<SessionStore, AccessTokens>();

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

/** The tokens of whoever is logged in. They end with the login. */
export function accessTokensOf(sessionStore: SessionStore) {
  const known = accessTokens.get(sessionStore);
  if (known) return known;
  const tokens: AccessTokens = new Map();
  accessTokens.set(sessionStore, tokens);
  const login = loginOf(sessionStore);
  when(
    () => loginOf(sessionStore) !== login,
    () => accessTokens.delete(sessionStore),
  );
  return tokens;
}

const loginOf = ({ session }: SessionStore) => session && JSON.stringify([session.tenantId, session.userId]);
