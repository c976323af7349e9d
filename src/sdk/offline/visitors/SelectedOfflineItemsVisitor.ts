import { recordIdOfItem } from '@/sdk/offline/itemIds';
import { TypeNames } from '@/sdk/TypeNames';
import { RecordVisitor } from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';

type Value = wire.Property['value'];

/** One row of the list of what is in the briefcase. */
export class SelectedOfflineItemsVisitor extends RecordVisitor {
  static readonly ID_PROPERTY_NAME = 'Id';
  static readonly NAME_PROPERTY_NAME = 'Name';
  static readonly DOWNLOAD_STATUS_PROPERTY_NAME = 'Downloaded';
  static readonly CREATION_DATE_PROPERTY_NAME = 'Creation_Date';
  static readonly DESCRIPTION_PROPERTY_NAME = 'Description';
  static readonly DISCIPLINES_PROPERTY_NAME = 'Disciplines';
  static readonly LAST_UPDATE_DATE_PROPERTY_NAME = 'Last_Update_Date';

  static createFromOfflineItemsVisitor(itemId: string, isDownloaded: boolean, name?: Value) {
    const id = recordIdOfItem(itemId);
    const row = new SelectedOfflineItemsVisitor({
      id,
      properties: [],
      annotations: [],
      type: TypeNames.RecordTypeName,
    });
    row.setId(id);
    row.setName(name || id);
    row.setDownloadStatus(isDownloaded);
    return row;
  }

  id() {
    return this.visitPropertyValueAt(SelectedOfflineItemsVisitor.ID_PROPERTY_NAME);
  }

  setId(value: Value) {
    this.visitAndSetPropertyValueAt(SelectedOfflineItemsVisitor.ID_PROPERTY_NAME, value);
  }

  name() {
    return this.visitPropertyValueAt(SelectedOfflineItemsVisitor.NAME_PROPERTY_NAME);
  }

  setName(value: Value) {
    this.visitAndSetPropertyValueAt(SelectedOfflineItemsVisitor.NAME_PROPERTY_NAME, value);
  }

  setDownloadStatus(value: Value) {
    this.visitAndSetPropertyValueAt(SelectedOfflineItemsVisitor.DOWNLOAD_STATUS_PROPERTY_NAME, value);
  }

  // For documents and products that build on this; nothing here calls these.

  downloaded() {
    return this.visitPropertyValueAt(SelectedOfflineItemsVisitor.DOWNLOAD_STATUS_PROPERTY_NAME);
  }

  creationDate() {
    return this.visitPropertyValueAt(SelectedOfflineItemsVisitor.CREATION_DATE_PROPERTY_NAME);
  }

  setCreationDate(value: Value) {
    this.visitAndSetPropertyValueAt(SelectedOfflineItemsVisitor.CREATION_DATE_PROPERTY_NAME, value);
  }

  description() {
    return this.visitPropertyValueAt(SelectedOfflineItemsVisitor.DESCRIPTION_PROPERTY_NAME);
  }

  setDescription(value: Value) {
    this.visitAndSetPropertyValueAt(SelectedOfflineItemsVisitor.DESCRIPTION_PROPERTY_NAME, value);
  }

  disciplines() {
    return this.visitPropertyValueAt(SelectedOfflineItemsVisitor.DISCIPLINES_PROPERTY_NAME);
  }

  setDisciplines(value: Value) {
    this.visitAndSetPropertyValueAt(SelectedOfflineItemsVisitor.DISCIPLINES_PROPERTY_NAME, value);
  }

  lastUpdateDate() {
    return this.visitPropertyValueAt(SelectedOfflineItemsVisitor.LAST_UPDATE_DATE_PROPERTY_NAME);
  }

  setLastUpdateDate(value: Value) {
    this.visitAndSetPropertyValueAt(SelectedOfflineItemsVisitor.LAST_UPDATE_DATE_PROPERTY_NAME, value);
  }
}
