import { action, computed, makeObservable, observable } from 'mobx';
import { constants } from '@/core/constants';
import { Brisvane, type Workbench } from '@/sdk';
import { asPlainData } from './asPlainData';
import type { SessionStore } from './SessionStore';

const { CACHE_STORES, SELECTED_WORKBENCH_ID } = constants.storage;

/** The selected workbench and the search among its launchers. */
export class WorkbenchStore {
  workbench: Workbench | null | undefined = null;
  filterBy = '';

  constructor(readonly sessionStore: SessionStore) {
    makeObservable(this, {
      workbench: observable.ref,
      filterBy: observable,
      actions: computed,
      filteredActions: computed,
      setWorkbench: action,
      setFilter: action,
      clearAll: action,
    });
  }

  get actions() {
    return this.workbench?.actions ?? [];
  }

  get filteredActions() {
    if (!this.filterBy) return this.actions;
    return this.actions.filter(({ name }) => name?.toLowerCase().includes(this.filterBy));
  }

  setWorkbench(workbench: Workbench | null | undefined, persist = true) {
    this.workbench = workbench;
    if (!persist) return;
    this.sessionStore.cacheStore.setValueForCacheType(CACHE_STORES.WORKBENCH, SELECTED_WORKBENCH_ID, workbench?.id);
  }

  setFilter(text = '') {
    this.filterBy = text.toLowerCase();
  }

  performWorkbenchAction(workbenchId: string, actionId: string) {
    return Brisvane.performWorkbenchActionForId(workbenchId, actionId);
  }

  clearAll() {
    this.setWorkbench(undefined, false);
    this.sessionStore.cacheStore.clearCacheType(CACHE_STORES.WORKBENCH);
  }

  // For documents and products that build on this; nothing here calls it.
  getSanitizedWorkbench() {
    return asPlainData(this.workbench);
  }
}
