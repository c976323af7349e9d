/*
 * Merges the store's separate groups of functions into the one object that `OfflineStore` asks
 * for.
 */
import type { OfflineStore } from '@/sdk/proxy/OfflineStore';
import { captures } from './captures';
import { edits } from './edits';
import { reads } from './reads';
import { upkeep } from './upkeep';
import { walks } from './walks';

export const offlineStore: OfflineStore = { ...captures, ...reads, ...edits, ...upkeep, ...walks };
