import { Property } from '@/sdk/models/records/Property';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { isRecordModel, isRecordSetModel } from '@/sdk/proxy/proxyTools';
import type * as wire from '@/sdk/wire';
import { recordIdsIn } from './answers';
import {
  isCountedAnew,
  isEditOfRow,
  isPlainValue,
  newerThan,
  pictureKeyOf,
  queuedAtOf,
  type QueuedEditRecord,
  recordToSend,
} from './queuedEdits';
import { storedEditorOf } from './sameRecord';
import type { Owner } from './store/Area';
import { readChoices } from './store/reads';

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

  /**
   * Those that are newer than what waits for the same records, by the time of the edit. But a report may begin a job that the
   * user has finished offline, and that is no newer state.
   */
  async readNewer(owner: Owner, edits: readonly QueuedEditRecord[], request: DialogRequest, answer: unknown) {
    const own = this.findIn(request, answer, new Set(edits.map((edit) => recordToSend(edit).id)));
    const left = this.findLeft(request, answer);
    const newer = new Map<number, wire.Property[]>();
    for (const [index, edit] of edits.entries()) {
      const seen = newerThan(edit, own);
      // What a form of its own suggests, such as "Done", would pass for one of these.
      const unseen = isEditOfRow(edit) ? newerThan(edit, left) : [];
      if (seen.length + unseen.length === 0) continue;
      const steps = await readSteps(owner, edit);
      const isPassed = ({ name, value }: wire.Property) => steps.get(name)?.passed.includes(codeOf(value));
      const before = edits.slice(0, index).map(recordToSend);
      const known = [
        ...unseen,
        ...before.filter(({ id }) => id === recordToSend(edit).id).flatMap((one) => one.properties),
      ];
      const guessed = unseen.flatMap((one) => guessStates(one, known, steps.get(one.name)));
      newer.set(queuedAtOf(edit), [...seen.filter((one) => !isPassed(one)), ...guessed]);
    }
    return newer;
  }

  /** The answer's records of those ids with the states that are his own. */
  private findIn(request: DialogRequest, answer: unknown, ids: ReadonlySet<string>): wire.DataRecord[] {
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
  private findLeft(request: DialogRequest, answer: unknown) {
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

/** A longer drop-down has materials or customers, say, and all of those would fill the storage. */
const MOST_STATES = 20;

interface Steps {
  passed: (string | undefined)[];
  later: readonly unknown[];
}

/** What the drop-downs of the edit's states offer up to these, and behind them. */
async function readSteps(owner: Owner, edit: QueuedEditRecord) {
  const waiting = recordToSend(edit);
  const choices = await readChoices(...owner, (await storedEditorOf(owner, edit))?.id ?? '', waiting);
  return new Map(
    waiting.properties.map(({ name, value }): [string, Steps] => {
      const offered = choices.get(name) ?? [];
      const end = offered.findIndex((choice) => codeOf(choice) === codeOf(value)) + 1;
      return [name, { passed: offered.slice(0, end).map(codeOf), later: offered.slice(end) }];
    }),
  );
}

/**
 * Those that an action may have set in a record that has left its list. What the user has finished offline is moved on by
 * others only. And a crew or priority may have had a later value before.
 */
function guessStates(
  one: wire.Property,
  known: readonly wire.Property[],
  { passed, later }: Steps = { passed: [], later: [] },
) {
  const isKnown = (state: unknown) =>
    known.some(({ name, value }) => name === one.name && codeOf(value) === codeOf(state));
  const isEarly = passed.length <= later.length + 1 && later.length < MOST_STATES;
  const states = isEarly ? later.filter((state) => !isKnown(state)) : [];
  return states.map((value) => ({ ...one, value: value as wire.CodeRef, isGuessed: true }));
}

const codeOf = (value: unknown) => (value as Partial<wire.CodeRef> | null | undefined)?.code;
