import { constants } from '@/core/constants';
import { addressOfTenant } from '@/core/stores/addressOfTenant';
import type { Settings } from '@/core/stores/Settings';
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { secureStorage } from '@/device/secureStorage';
import { Log, storage } from '@/sdk';
import type { CacheData, StoredDocument } from './CacheData';
import { checkDocument } from './checkDocument';
import { withCredentials } from './withCredentials';

const { CACHE, USER_CREDS } = constants.storage;

/** Keeps the cache document on the device: the saved password in secure storage, the rest in the plain one. */
export class DocumentStorage {
  /** What secure storage holds, once that is known; it is too slow to write with every save. */
  private knownSecret: string | null | undefined;

  async read(): Promise<StoredDocument | null> {
    const stored = await readJson();
    const credentials = stored?.settings?.[USER_CREDS];
    if (!stored?.settings || !credentials?.savePassword || credentials.password) return stored;

    // A secret that cannot be read just now counts as none, so the next save leaves it alone.
    this.knownSecret = null;
    const password = (await defaultPromiseHandler(this.readPassword(stored.settings))) ?? '';
    return { ...stored, settings: withCredentials(stored.settings, { password }) };
  }

  async write(document: CacheData) {
    const { settings, settingsHistory } = document;
    const stored = { settings: withoutPassword(settings), settingsHistory: settingsHistory.map(withoutPassword) };
    await Promise.all([
      defaultPromiseHandler(storage.setJson(CACHE, Object.assign({}, document, stored))),
      defaultPromiseHandler(this.writePassword(settings)),
    ]);
  }

  private async readPassword(settings: Settings) {
    this.knownSecret = await secureStorage.get(USER_CREDS);
    const secret: { address?: string; password?: string } = JSON.parse(this.knownSecret ?? '{}');
    return secret.address === addressOfTenant(settings) ? secret.password : '';
  }

  private async writePassword(settings: Settings) {
    const { savePassword, password } = settings[USER_CREDS] ?? {};
    const secret = savePassword && password ? JSON.stringify({ address: addressOfTenant(settings), password }) : null;
    if (secret === this.knownSecret) return;
    await (secret ? secureStorage.set(USER_CREDS, secret) : secureStorage.remove(USER_CREDS));
    this.knownSecret = secret;
  }
}

const withoutPassword = (settings: Settings) => withCredentials(settings, { password: '' });

async function readJson() {
  try {
    return checkDocument(await storage.getJson(CACHE));
  } catch (error) {
    // A text that is not JSON will never be read; holding back writes for it would hold them back for good.
    if (!(error instanceof SyntaxError)) throw error;
    Log.error('The cache document is damaged and starts afresh');
    return null;
  }
}
