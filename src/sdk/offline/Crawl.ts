import { ClientEventType } from '@/sdk/enums';
import { hasData } from '@/sdk/models/dialogs/hasData';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { recordIdsIn } from './answers';
import { atOnce } from './atOnce';
import { type BreadCrumb, launcherCrumb, menuCrumb } from './BreadCrumbs';
import type { Briefcase } from './Briefcase';
import { dialogsWithin, isForOffline } from './dialogsWithin';
import { formOfItem, recordIdOfItem } from './itemIds';
import { MAX_REQUESTS_AT_ONCE } from './ServerSession';
import { actionKeyOf, type Remote, stagingUserOf } from './store/Area';
import {
  type CapturedAction,
  genericCaptureDropDownProperties,
  genericCaptureLargeProperties,
  genericCaptureMenuActionRedirectionAndDialog,
  genericCaptureRecord,
  genericCaptureRecordSet,
  genericCaptureWorkbenchActionRedirectionAndDialog,
} from './store/captures';
import { readDialogRedirectionAsVisitor } from './store/reads';
import { readAndUpdateExistingDialogRedirection } from './store/upkeep';
import type { RecordOfflineInfo } from './visitors/GenericDialogDelegateStateVisitor';

export const STAGING_NAME = 'copy';

/** A form that the crawl has opened, and how it got there. */
interface Visit {
  form: wire.Dialog;
  breadCrumbs: BreadCrumb[];
  formsBeneath: wire.Dialog[];
}

/** One walk through all that may run offline. It stages what it finds, and leaves the user's store alone. */
export class Crawl {
  readonly begunAt = new Date();
  readonly recordsWithOfflineInfo: RecordOfflineInfo[] = [];
  /** The picked items that a captured list holds. */
  readonly foundItemIds = new Set<string>();
  /** As they were picked when it began. */
  readonly itemIds: string[];
  private readonly tasks: Promise<void>[] = [];
  private readonly inTurn = atOnce(MAX_REQUESTS_AT_ONCE);
  private stop?: { reason: unknown };

  constructor(
    private readonly briefcase: Briefcase,
    private readonly remote: Remote,
    /** Tells the user the outcome of a cancel, while the captures under way still end. */
    readonly release: (outcome: unknown) => void,
  ) {
    this.itemIds = [...briefcase.state.selectedItemIds];
  }

  /** Ends only when no capture is under way any more, also when it fails. */
  async run(workbenches: wire.Workbench[]) {
    this.start(this.cacheForOffline(workbenches));
    // A task adds its own tasks before it ends, and this loop sees them.
    for (const task of this.tasks) await task;
    if (this.stop) throw this.stop.reason;
  }

  /** `run` will fail with this outcome. */
  cancel(outcome: unknown) {
    this.stop = { reason: outcome };
  }

  private start(task: Promise<void>) {
    this.tasks.push(task.catch((reason: unknown) => void (this.stop ??= { reason })));
  }

  /** The stop is looked at when its turn has come, so that a cancel need not wait for all that are in line. */
  private capture<Result>(capture: () => Promise<Result>, news?: string) {
    return this.inTurn(() => {
      if (this.stop) throw this.stop.reason;
      if (news) this.briefcase.tell(news, ClientEventType.MESSAGEWITHCANCELOPTION);
      return capture();
    });
  }

  private async cacheForOffline(workbenches: wire.Workbench[]) {
    for (const { id: workbenchId, actions = [] } of workbenches.filter(({ offlineCapable }) => offlineCapable)) {
      if (this.stop) return;
      const news = 'Capturing the app with user selected records for offline.';
      this.briefcase.tell(news, ClientEventType.MESSAGEWITHCANCELOPTION);
      for (const { id } of actions.filter(({ offlineMode }) => offlineMode)) {
        const { beforeDialog } = await this.capture(() =>
          genericCaptureWorkbenchActionRedirectionAndDialog(...this.remote, workbenchId, id, STAGING_NAME),
        );
        const form = beforeDialog?.enclosedJsonObject();
        const breadCrumbs = [launcherCrumb(workbenchId, id)];
        if (form) this.start(this.captureDialogChildren({ form, breadCrumbs, formsBeneath: [] }));
      }
    }
  }

  /** A kind of form that comes again below itself is only read: its actions could lead on without end. */
  private async captureDialogChildren(visit: Visit) {
    const isRepeated = earlierFormOf(visit) !== undefined;
    for (const dialog of dialogsWithin(visit.form)) {
      const isList = dialog.type === TypeNames.QueryDialogTypeName;
      if (!isList && dialog.type !== TypeNames.EditorDialogTypeName) return;
      if (!hasData(dialog.view)) continue;
      const recordIds = isList ? await this.captureList(dialog, visit) : [await this.captureEditor(dialog, visit)];
      const actionIds = isRepeated ? [] : getActionsList(dialog, !isList);
      if (actionIds.length > 0)
        for (const recordId of recordIds) this.start(this.cacheActionsOnRecord(recordId, actionIds, dialog, visit));
    }
  }

  /** Gives the ids of the records on which the list's actions are to be performed. */
  private async captureList({ id, offlineMode }: wire.Dialog, { form }: Visit) {
    const list = await this.capture(() => genericCaptureRecordSet(...this.remote, id, STAGING_NAME));
    const rowIds = new Set(recordIdsIn(list.enclosedJsonObject().records.map((record) => record.id)));
    if (offlineMode === 'IMPLICIT') return rowIds.size > 0 ? rowIds : [''];
    if (offlineMode !== 'EXPLICIT') return [];
    const picked = new Set<string>();
    for (const itemId of this.itemIds) {
      const isHeld = rowIds.has(recordIdOfItem(itemId));
      const formId = formOfItem(itemId);
      if (formId === undefined ? !isHeld : formId !== form.persistentId) continue;
      picked.add(recordIdOfItem(itemId));
      if (isHeld) this.foundItemIds.add(itemId);
    }
    return picked;
  }

  /** Gives the id of its record. */
  private async captureEditor(editor: wire.Dialog, { form }: Visit) {
    const { remote } = this;
    const record = await this.capture(() =>
      genericCaptureRecord(...remote, editor.id, form.id, form.referringObject?.dialogId, STAGING_NAME),
    );
    const recordId = record.visitRecordId() ?? '';
    await this.cachePropertiesOfRecord(editor, recordId);
    return recordId;
  }

  private async cachePropertiesOfRecord({ id, recordDef }: wire.Dialog, recordId: string) {
    const { remote } = this;
    const { dropDownPropertiesList, largePropertiesList } = getPropertiesListForCrawl(recordDef);
    for (const { propertyName } of dropDownPropertiesList)
      await this.capture(() => genericCaptureDropDownProperties(...remote, id, recordId, propertyName, STAGING_NAME));
    for (const definition of largePropertiesList)
      await this.capture(() =>
        genericCaptureLargeProperties(...remote, id, recordId, definition, 'Edit', STAGING_NAME),
      );
  }

  private async cacheActionsOnRecord(recordId: string, actionIds: string[], source: wire.Dialog, from: Visit) {
    const { id } = source;
    for (const actionId of actionIds) {
      const captured = await this.capture(
        () => genericCaptureMenuActionRedirectionAndDialog(...this.remote, id, id, actionId, recordId, STAGING_NAME),
        `Caching object ${recordId || 'null'} ...`,
      );
      const form = captured.beforeDialog?.enclosedJsonObject();
      if (!form) continue;
      if (source.offlineMode === 'EXPLICIT')
        this.associateOfflineInfoToRecords(recordId, actionId, source, from, captured);
      const { persistentId = from.form.persistentId ?? '' } = source;
      const step = menuCrumb(persistentId, actionId, [recordId], '', { sourceRecordId: source.recordId });
      const breadCrumbs = [...from.breadCrumbs, step];
      const visit = { form, breadCrumbs, formsBeneath: [...from.formsBeneath, from.form] };
      const earlier = earlierFormOf(visit);
      if (earlier && earlier.recordId === form.recordId) await this.linkCircle(id, actionId, recordId, form, earlier);
      else this.start(this.captureDialogChildren(visit));
    }
  }

  /** Offline, the action that opened the form a second time leads back to the first. */
  private async linkCircle(sourceId: string, actionId: string, recordId: string, form: wire.Dialog, to: wire.Dialog) {
    const staging = [stagingUserOf(STAGING_NAME, this.briefcase.userId), this.briefcase.tenantId] as const;
    for (const key of new Set([actionId, actionKeyOf(actionId, recordIdsIn([recordId])[0])])) {
      const stored = await readDialogRedirectionAsVisitor(...staging, sourceId, key);
      if (stored?.visitDialogId() !== form.id) continue;
      stored.propagateDialogId(to.id);
      await readAndUpdateExistingDialogRedirection(...staging, sourceId, key, stored.enclosedJsonObject());
    }
  }

  private associateOfflineInfoToRecords(
    id: string,
    actionId: string,
    { id: containingDialogId, persistentId }: wire.Dialog,
    { form, breadCrumbs }: Visit,
    { beforeDialog, afterDialogRedirection }: CapturedAction,
  ) {
    const place = {
      [actionId]: beforeDialog?.visitId(),
      parentDialogOfflineId: form.id,
      parentDialogPersistentId: afterDialogRedirection?.referringObject?.rootPersistentId,
      breadcrumbs: breadCrumbs,
    };
    const known = this.recordsWithOfflineInfo.find((info) => info.id === id && info.persistentId === persistentId);
    if (known) Object.assign(known, place);
    else this.recordsWithOfflineInfo.push({ ...place, id, persistentId, containingDialogId });
  }
}

const earlierFormOf = ({ form, formsBeneath }: Visit) =>
  formsBeneath.find(({ persistentId }) => persistentId === form.persistentId);

/** The ids of the actions that may run offline: those in the action bar, and unless `isTopLevelOnly` one level below. */
function getActionsList({ view }: wire.Dialog, isTopLevelOnly: boolean) {
  const entries = (view.menu?.children ?? []).flatMap((entry) => {
    if (!entry.children?.length) return entry;
    return isTopLevelOnly ? [] : entry.children;
  });
  return [...new Set(entries.filter(isForOffline).flatMap(({ actionId }) => actionId || []))];
}

function getPropertiesListForCrawl(recordDef?: wire.RecordDef) {
  const definitions = recordDef?.propertyDefs?.filter(({ canCauseSideEffects }) => !canCauseSideEffects) ?? [];
  const isChoice = ({ format }: wire.PropertyDef) => format === 'code-ref';
  const isPicture = ({ semanticType, contentType }: wire.PropertyDef) =>
    (semanticType === 'LARGE_PROPERTY' || semanticType === 'USER_SIGNATURE') &&
    contentType !== 'application/octet-stream';
  return {
    dropDownPropertiesList: definitions.filter(isChoice),
    largePropertiesList: definitions.filter((definition) => !isChoice(definition) && isPicture(definition)),
  };
}
