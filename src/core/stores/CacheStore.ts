import { action, makeObservable, observable } from 'mobx';
import { constants } from '@/core/constants';
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { CacheData, type Section, type StoredDocument } from './cache/CacheData';
import { DocumentStorage } from './cache/DocumentStorage';
import { mergeDocuments } from './cache/mergeDocuments';

const { CACHE_STORES } = constants.storage;
const { SESSION, SETTINGS, WORKBENCH, UI, THEME } = CACHE_STORES;

/**
 * Owns the cache document: read once at start, written whole after every change.
 * Nothing is written over a stored document that has not been read.
 */
export class CacheStore {
  cacheData = new CacheData();
  readonly cacheStores = CACHE_STORES;
  readonly cacheRestoredPromise: Promise<CacheData>;
  private readonly documentStorage = new DocumentStorage();
  private state: 'reading' | 'unread' | 'read' = 'reading';
  private hasUnsavedChanges = false;
  private isSaving = false;
  private lastWrite?: Promise<unknown>;

  /** @param onLateRead Gets the document when the read at start failed and a later one succeeds. */
  constructor(private readonly onLateRead?: (document: CacheData) => void) {
    makeObservable<this, 'take'>(this, {
      cacheData: observable.ref,
      setValueForCacheType: action,
      clearValueForCacheType: action,
      clearCacheType: action,
      setCacheType: action,
      clearCache: action,
      take: action,
    });
    this.cacheRestoredPromise = this.restoreApp();
  }

  getCacheType(type: string): Section | null | undefined {
    return isKeyedSection(type) ? (this.cacheData[type] as Section | null | undefined) : null;
  }

  setValueForCacheType(type: string, key: string, value: unknown) {
    if (isKeyedSection(type)) {
      const section = this.getCacheType(type);
      if (section) this.setCacheType(type, { ...section, [key]: value });
    } else {
      this.cacheData.setKeyValue(key, value);
      this.save();
    }
  }

  clearValueForCacheType(type: string, key: string) {
    if (isKeyedSection(type)) this.setValueForCacheType(type, key, '');
  }

  setCacheType(type: string, value: object | null | undefined) {
    const section: Section = { ...value };
    if (type === SESSION) this.cacheData.setSession(value && section);
    else if (type === WORKBENCH) this.cacheData.setWorkbench(section);
    else if (type === UI) this.cacheData.setUi(section);
    else if (type === SETTINGS) this.cacheData.setSettings(section);
    else if (type === THEME) this.cacheData.setTheme(section);
    else return;
    this.save();
  }

  clearCacheType(type: string) {
    if (type === SETTINGS) {
      this.cacheData.settings = {};
      this.cacheData.clearSettingsHistory();
      this.save();
    } else if (isKeyedSection(type)) this.setCacheType(type, {});
  }

  clearCache() {
    this.cacheData = new CacheData();
    if (this.state === 'unread') this.state = 'read';
    this.save();
  }

  /** Returns at once. Changes made while a write is under way go out together right after it. */
  save() {
    this.hasUnsavedChanges = true;
    if (this.state !== 'reading' && !this.isSaving) this.lastWrite = defaultPromiseHandler(this.writeChanges());
  }

  /** Completes when the changes so far have been written, or their write has failed. */
  async whenSaved() {
    await this.cacheRestoredPromise;
    await this.lastWrite;
  }

  async restoreApp() {
    await defaultPromiseHandler(this.read());
    if (this.state === 'reading') this.state = 'unread';
    if (this.hasUnsavedChanges) this.save();
    return this.cacheData;
  }

  private async read() {
    this.take(await this.documentStorage.read());
  }

  private take(stored: StoredDocument | null) {
    this.cacheData = mergeDocuments(stored, this.cacheData);
    this.state = 'read';
  }

  private async writeChanges() {
    this.isSaving = true;
    try {
      if (this.state === 'unread') {
        await this.read();
        this.onLateRead?.(this.cacheData);
      }
      while (this.hasUnsavedChanges) {
        this.hasUnsavedChanges = false;
        await this.documentStorage.write(this.cacheData);
      }
    } finally {
      this.isSaving = false;
    }
  }

  // For documents and products that build on this; nothing here calls it.
  getValueForCacheType(type: string, key: string) {
    return isKeyedSection(type) ? this.getCacheType(type)?.[key] : this.cacheData.getKeyValue(key);
  }
}

/** The theme section is only ever replaced as a whole. */
const isKeyedSection = (type: string) => type === SESSION || type === WORKBENCH || type === UI || type === SETTINGS;
