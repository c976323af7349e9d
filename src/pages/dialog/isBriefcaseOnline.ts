import { type Session, storage } from '@/sdk';

interface StoredState {
  briefcase?: { properties?: { name: string; value: unknown }[] };
}

/** Online, unless what the offline briefcase has stored for the user says otherwise. */
export async function isBriefcaseOnline(session: Session | null | undefined) {
  if (!session?.userId || !session.tenantId) return true;
  const key = `${session.userId}.${session.tenantId}.RukDialogDelegate.delegatestate`;
  const state = await storage.getJson<StoredState>(key);
  const online = state?.briefcase?.properties?.find(({ name }) => name === 'online');
  return !online || Boolean(online.value);
}
