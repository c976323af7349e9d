import { type ObservableMap, observable, runInAction, untracked } from 'mobx';
import type { Record as DataRecord, Property } from '@/sdk';
import { originalOf } from './dataView';
import { isSameContent } from './isSameContent';

/** The references that a node sees: those of the whole rendering, and over them those of its subtree. */
export class ScopeManager {
  static readonly SCOPED_PROPERTY_REF_NAME = '$scope_property';
  static readonly SCOPED_RECORD_REF_NAME = '$scope_record';
  static readonly SCOPED_INDEX_REF_NAME = '$scope_index';

  /** The local references never change: another value makes another scope. */
  constructor(
    readonly globalScope: ObservableMap<string, unknown> = observable.map({}, { deep: false }),
    readonly localScope: ReadonlyMap<string, unknown> = new Map(),
    /** The forms that the rendering's documents hold. No other text is ever run: anybody may have stored it. */
    readonly heldForms = new Set<string>(),
  ) {}

  /** False, zero and the empty text count as absent. */
  getRef(name: string) {
    return this.localScope.get(name) || this.globalScope.get(name) || undefined;
  }

  get allRefs(): Record<string, unknown> {
    return Object.fromEntries([...this.globalScope, ...this.localScope]);
  }

  /** The record of the list row around. */
  get scopedRecord() {
    return originalOf(this.getRef(ScopeManager.SCOPED_RECORD_REF_NAME)) as DataRecord | undefined;
  }

  /** The current property of the iterator or table around. */
  get scopedProperty() {
    return originalOf(this.getRef(ScopeManager.SCOPED_PROPERTY_REF_NAME)) as Property | undefined;
  }

  hasGlobalRef(name: string) {
    return untracked(() => this.globalScope.has(name));
  }

  /** A value of the same content as before changes nothing, and so draws nothing again. */
  setGlobalRef(name: string, value: unknown) {
    runInAction(() => {
      if (!this.globalScope.has(name) || !isSameContent(this.globalScope.get(name), value))
        this.globalScope.set(name, value);
    });
  }

  newScopeWithLocal(name: string, value: unknown) {
    return new ScopeManager(this.globalScope, new Map(this.localScope).set(name, value), this.heldForms);
  }
}
