import { configure, runInAction } from 'mobx';
import { ThemeStore } from '@/core/theme/ThemeStore';
import { Log } from '@/sdk';
import type { CacheData } from './cache/CacheData';
import { CacheStore } from './CacheStore';
import { SessionStore } from './SessionStore';
import { SettingsStore } from './SettingsStore';
import { UiStore } from './UiStore';

configure({ enforceActions: 'observed' });

/** Owns the stores that live as long as the app, and restores them from the cache document. */
export class RootStore {
  readonly cacheStore: CacheStore = new CacheStore((document) => this.restoreLate(document));
  readonly sessionStore: SessionStore = new SessionStore(this);
  readonly uiStore: UiStore = new UiStore(this);
  readonly settingsStore: SettingsStore = new SettingsStore(this);
  readonly themeStore: ThemeStore = new ThemeStore(this);
  /** Completes when the restore is over, however it went. */
  readonly appRestoredPromise = this.restoreApp();

  async restoreApp() {
    try {
      this.restoreStores(await this.cacheStore.cacheRestoredPromise);
    } catch (error) {
      if (error instanceof Error) Log.debug(error.stack);
      Log.debug(error);
    }
  }

  /** A document that could be read only at a later attempt must not undo a tenant that was named meanwhile. */
  private restoreLate(document: CacheData) {
    if (!this.settingsStore.tenantId) this.restoreStores(document);
  }

  private restoreStores(document: CacheData) {
    runInAction(() => {
      this.settingsStore.restoreFromCache(document);
      this.uiStore.restoreFromCache(document);
      this.sessionStore.restoreFromCache(document);
      this.themeStore.restoreFromCache(document);
    });
  }
}

export const rootStore = new RootStore();
