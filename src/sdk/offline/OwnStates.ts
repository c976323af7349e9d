import { Property } from '@/sdk/models/records/Property';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { isRecordModel, isRecordSetModel } from '@/sdk/proxy/proxyTools';
import type * as wire from '@/sdk/wire';
import { recordIdsIn } from './answers';
import { isCountedAnew, isPlainValue, pictureKeyOf } from './queuedEdits';

/**
 * With an action or a report of the user, the server may set the state of a record. But the office sets states, too. So it
 * is taken for his own if the last read before it had another one than the first read after it.
 */
export class OwnStates {
  private readonly shown = new Map<string, { id: string; state: Property; mayBeSet?: boolean; hasLeft?: boolean }>();
  /** Those of the last action. The report that it has opened may have another id, or none. */
  private pickedIds: readonly string[] = [];

  noteSave() {
    for (const one of this.shown.values()) one.mayBeSet ||= this.pickedIds.includes(one.id);
  }

  /** The answer's records of those ids with the states that are his own. */
  findIn(request: DialogRequest, answer: unknown, ids: ReadonlySet<string>): wire.DataRecord[] {
    if (request.isPostMenuActionPath()) {
      const { targets = [], pendingWrites } = request.body() as wire.ActionParameters;
      const { refreshNeeded, referringObject } = (answer ?? {}) as Partial<wire.Redirection>;
      this.pickedIds = recordIdsIn([...targets, pendingWrites?.id]);
      if (refreshNeeded || referringObject?.sourceDestroyed) this.noteSave();
    }
    const records = isRecordSetModel(answer) ? answer.records : [answer].filter(isRecordModel);
    return records
      .filter(({ id }) => ids.has(id))
      .map((record) => ({
        ...record,
        properties: record.properties.filter(
          (one) => !isPlainValue(one) && this.isOwn(request.dialogId(), record, one),
        ),
      }));
  }

  /**
   * The last states of the records that have left the list with such an action or report, as a finished job may. Nobody reads
   * there what has been set.
   */
  findLeft(request: DialogRequest, answer: unknown) {
    // A further page begins behind them.
    const isWhole = request.isPostRecordsPath() && !(request.body() as Partial<wire.QueryParameters>).fromRecordId;
    if (!isWhole || !isRecordSetModel(answer)) return [];
    return [...this.shown].flatMap(([key, one]) => {
      const { id, state, mayBeSet, hasLeft } = one;
      if (!mayBeSet || hasLeft || isCountedAnew(id)) return [];
      const isOfList = key === request.dialogId() + pictureKeyOf(id, state.name);
      if (!isOfList || answer.records.some((record) => record.id === id)) return [];
      // After a search, or on a further page, it may show again.
      one.hasLeft = true;
      return [{ id, properties: [state.toJSON()] }];
    });
  }

  private isOwn(dialogId: string, { id }: wire.DataRecord, one: wire.Property) {
    // The form of a "Finish" may suggest its state.
    const key = dialogId + pictureKeyOf(id, one.name);
    const before = this.shown.get(key);
    const state = Property.fromJSON(one);
    this.shown.set(key, { id, state });
    // Another list may have a record of that number, which may well be in the same state.
    return before?.mayBeSet && !state.equals(before.state) && !isCountedAnew(id);
  }
}
