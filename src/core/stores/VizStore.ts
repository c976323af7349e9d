import { action, makeObservable, observable } from 'mobx';
import { constants } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import { formatPropertyForRead } from '@/core/uiHelper/formatting';
import type { Record as DataRecord } from '@/sdk';
import { defaultViewerProperties } from './defaultViewerProperties';
import { DetailsDialogStore } from './dialogs/DetailsDialogStore';
import type { DialogStore } from './dialogs/DialogStore';
import { ListDialogStore } from './dialogs/ListDialogStore';

const DEFAULT_SIZE = 600;

export type NamedValues = Record<string, unknown>;

/** What is known of the selected part of a model. */
export interface PropertyObject {
  title: string;
  properties: { property: Record<string, string> };
  /** Null while loading. */
  documents: unknown[] | null;
}

/** The state of a 3D view whose model is described by the records of its dialog. */
export class VizStore {
  propertyObject?: PropertyObject = undefined;
  properties?: NamedValues = undefined;
  models?: NamedValues = undefined;
  isViewerLoaded = false;
  isLibraryLoaded = false;
  height = DEFAULT_SIZE;
  width = DEFAULT_SIZE;
  /** The selected graphic ids, as one text. */
  selectedIdValues?: string | null;
  /** One model description, or one for each record of a list. */
  recordData?: NamedValues | NamedValues[];

  constructor(readonly dialogStore: DialogStore) {
    makeObservable(this, {
      propertyObject: observable.ref,
      properties: observable.ref,
      models: observable.ref,
      isViewerLoaded: observable,
      isLibraryLoaded: observable,
      height: observable,
      width: observable,
      setHeight: action,
      setWidth: action,
      setIsLibraryLoaded: action,
      setIsViewerLoaded: action,
      setPropertyObject: action,
      setProperties: action,
      setModels: action,
      setComponentLibraryAvailable: action,
      loadViewer: action,
      resizeWindow: action,
    });
  }

  get selectedIds() {
    return this.selectedIdValues;
  }

  set selectedIds(ids) {
    this.selectedIdValues = ids;
  }

  getPropertyObject() {
    return this.propertyObject;
  }

  getDefaultProperties() {
    return defaultViewerProperties();
  }

  getRecordData() {
    return this.recordData;
  }

  getProperties() {
    return this.properties;
  }

  propertyExceptionsConversion(name: string, value: unknown) {
    const isList = name === constants.viz.propertyExceptions.cameraLocks;
    return isList && typeof value === 'string' ? value.split(',') : value;
  }

  setHeight(height = DEFAULT_SIZE) {
    this.height = height;
  }

  setWidth(width = DEFAULT_SIZE) {
    this.width = width;
  }

  setIsLibraryLoaded(flag = true) {
    this.isLibraryLoaded = flag;
  }

  setIsViewerLoaded(flag = true) {
    this.isViewerLoaded = flag;
  }

  setLoadingPropertyObject() {
    this.setPropertyObject(loadingPropertyObject());
  }

  /** Each record is one row: a "DisplayName" and a "Value". Rows that arrive without a selection are too late. */
  setPropertyObjectByRecords(records: readonly DataRecord[] = []) {
    if (!this.selectedIdValues) return;
    const rows = records.flatMap((record): [string, string][] => {
      const [name, value] = [record.propAtName('DisplayName'), record.propAtName('Value')];
      return name && value ? [[formatPropertyForRead(name), formatPropertyForRead(value)]] : [];
    });
    const { Name: title = '', ...property } = Object.fromEntries(rows);
    this.setPropertyObject({ title, properties: { property }, documents: [] });
  }

  setPropertyObject(propertyObject?: PropertyObject) {
    this.propertyObject = propertyObject;
    if (!propertyObject) this.selectedIdValues = null;
  }

  /** No action: a drawing that calls it must follow the records, and an action's reads are not tracked. */
  setRecordData() {
    const store = this.dialogStore;
    const { view } = store.dialog;
    if (store instanceof DetailsDialogStore) {
      const properties = view.propertyNames.map((name) => ({ name, value: store.getProperty(name)?.value }));
      this.recordData = this.describe(properties, (name) => view.getLabelForProperty(name)?.value);
    } else if (store instanceof ListDialogStore && store.records.length > 0) {
      const headingOf = (name: string) => view.getColumnAt(name)?.heading;
      this.recordData = store.records.map(({ properties }) => this.describe(properties, headingOf));
    } else {
      this.recordData = {};
    }
  }

  setProperties(properties?: NamedValues) {
    this.properties = { ...this.getDefaultProperties(), ...properties };
  }

  setModels(models?: NamedValues) {
    this.models = models;
  }

  setComponentLibraryAvailable(height?: number, width?: number) {
    this.resizeWindow(height, width);
    this.setIsLibraryLoaded();
  }

  loadViewer(models?: NamedValues, properties?: NamedValues) {
    this.setIsViewerLoaded();
    this.setModels(models);
    this.setProperties(properties);
  }

  resizeWindow(height?: number, width?: number) {
    this.setHeight(height);
    this.setWidth(width);
  }

  /** Each value stands under its property's name and under its label. */
  private describe(
    properties: readonly { name: string; value: unknown }[],
    labelOf: (name: string) => string | undefined,
  ): NamedValues {
    return Object.fromEntries(
      properties.flatMap(({ name, value }) =>
        [labelOf(name) || name, name].map((key) => [key, this.propertyExceptionsConversion(key, value)]),
      ),
    );
  }

  // For documents and products that build on this; nothing here calls these.

  getHeight() {
    return this.height;
  }

  getWidth() {
    return this.width;
  }

  getIsLibraryLoaded() {
    return this.isLibraryLoaded;
  }

  getIsViewerLoaded() {
    return this.isViewerLoaded;
  }

  geModels() {
    return this.models;
  }
}

export function loadingPropertyObject(): PropertyObject {
  const text = serviceFactory.lang.viz.fetchingProperties;
  return { title: text, properties: { property: { status: text } }, documents: null };
}
