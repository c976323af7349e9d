import { record } from '@/sdk/offline/canned/parts';
import { itemIdOf } from '@/sdk/offline/itemIds';
import { TypeNames } from '@/sdk/TypeNames';
import { RecordSetVisitor, RecordVisitor } from '@/sdk/visitors';
import type { Visitable } from '@/sdk/visitors/JsonVisitor';
import type * as wire from '@/sdk/wire';
import { OfflineItemsVisitor } from './OfflineItemsVisitor';
import { SelectedOfflineItemsVisitor } from './SelectedOfflineItemsVisitor';

/** A list of work items. Only one whose items the user picks is marked or trimmed. */
export class OfflineItemsRecordSetVisitor extends RecordSetVisitor<OfflineItemsVisitor> {
  isExplicit() {
    return this._enclosedJsonObject.offlineMode === 'EXPLICIT';
  }

  /** In place of annotations the new property carries the way to the list, which a row's button sends back. */
  updateBriefcaseColumnUsingSelections(itemIds: readonly string[], way: readonly string[]) {
    if (!this.isExplicit()) return;
    const selected = new Set(itemIds);
    for (const { id, properties } of this._enclosedJsonObject.records) {
      properties.push({
        name: OfflineItemsVisitor.BRIEFCASE_PROPERTY_NAME,
        annotations: [...way] as unknown as wire.Annotation[],
        type: TypeNames.PropertyTypeName,
        value: selected.has(itemIdOf([...way, id])) || selected.has(itemIdOf([id])),
      });
    }
  }

  /** The way may lack its beginning, as when the list was opened from the briefcase. */
  trimRecordsetToSelections(itemIds: readonly string[], way: readonly string[]) {
    if (!this.isExplicit()) return;
    const recordSet = this._enclosedJsonObject;
    recordSet.records = recordSet.records.filter(({ id }) => {
      const [bare, path] = [itemIdOf([id]), itemIdOf([...way, id])];
      return itemIds.some((itemId) => itemId === bare || itemId === path || itemId.endsWith(`@${path}`));
    });
  }

  protected override visitorOf(value: Visitable) {
    return new OfflineItemsVisitor(value);
  }
}

/** The list of what is in the briefcase. */
export class SelectedOfflineItemsState extends RecordSetVisitor<SelectedOfflineItemsVisitor> {
  protected override visitorOf(value: Visitable) {
    return new SelectedOfflineItemsVisitor(value);
  }
}

/** A list of queued edits or comments. */
export class QueuedItemsRecordSetVisitor extends RecordSetVisitor {
  // For documents and products that build on this; nothing here calls it.
  acceptCreateComment(commentId: string, comment: RecordVisitor) {
    const entered = (name: string) => (comment.visitPropertyValueAt(name) ?? null) as wire.Json;
    const row = record('Download_Manager_QueuedItems', commentId, {
      mobilecommentid: commentId,
      workpackageid: null,
      tagid: null,
      documentid: null,
      name: entered('P_NAME'),
      description: entered('P_DESCRIPTION'),
      picture: null,
      status: null,
    });
    this.addOrUpdateRecord(new RecordVisitor(row));
  }
}
