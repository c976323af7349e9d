import {
  constants,
  DetailsDialogStore,
  type DialogPageProps,
  type DialogStore,
  pageController,
  serviceFactory,
  uiHelper,
} from '@/core/zucore';
import { pause } from '@/device/basics';
import * as alias from '@/pages/ruk/aliases';
import { RukFormStore, type RukListStore } from '@/pages/ruk/stores';
import { Brisvane, type Property } from '@/sdk';
import { GenericDialogDelegateTools } from '@/sdk/offline';

export class BriefcaseDetailsStore extends DetailsDialogStore {
  get online() {
    return Boolean(this.record?.propAtName('online')?.value);
  }

  /** Of the last complete download. */
  get downloadDate() {
    return (this.record?.propAtName('downloadDate')?.value ?? null) as string | number | Date | null;
  }

  /** The same as "Tue Mar 03 2020 14:05:09". */
  get downloadedAt() {
    return this.downloadDate ? new Date(this.downloadDate).toString().split(' ').slice(0, 5).join(' ') : '';
  }

  /** What others had entered since the download, and what the last "Sync" has replaced. */
  get replacedOnline() {
    return this.linesOf(GenericDialogDelegateTools.REPLACED_PREFIX);
  }

  /** What the server has stored with other values than the forms had shown, as the last "Sync" has found. */
  get storedOtherwise() {
    return this.linesOf(GenericDialogDelegateTools.SUGGESTED_PREFIX);
  }

  get hasDownloadedData() {
    return Boolean(this.record?.propAtName('hasDownloadedData')?.value);
  }

  private linesOf(prefix: string) {
    const ofKind = this.record?.properties.filter(({ name }) => name.startsWith(prefix)) ?? [];
    const lineOf = (one: Property) => `${one.name.slice(prefix.length)}: ${uiHelper.formatPropertyForRead(one)}`;
    return ofKind.map(lineOf).join('\n');
  }
}

type Callers = Omit<DialogPageProps, 'dialogStore'>;

/** On a dead line one takes minutes to fail, and offline the user could work on. */
const LONGEST_SAVE_MILLIS = 20_000;

/** Its operations are actions that the briefcase answers on the device. They end as `performAction` does. */
export class BriefcaseFormStore extends RukFormStore {
  override readonly isOnDevice = true;

  get detailsStore() {
    return this.childAt<BriefcaseDetailsStore>(alias.BRIEFCASE_DETAILS_ALIAS);
  }

  get workpackagesListStore() {
    return this.childAt<RukListStore>(alias.BRIEFCASE_WORKPACKAGE_LIST_ALIAS);
  }

  get mobileCommentsListStore() {
    return this.childAt<RukListStore>(alias.BRIEFCASE_MOBILE_COMMENT_LIST_ALIAS);
  }

  getOnline() {
    return this.detailsStore?.online ?? false;
  }

  /** Those of other forms: a queued edit opens the very form that may still be being saved, and would take its entries. */
  override async finishSaves() {
    await Promise.race([Brisvane.finishSaves(), pause(LONGEST_SAVE_MILLIS)]);
  }

  /** Holds the user on this page: a form opened meanwhile could not be saved in the other mode. */
  async enterOrExitOffline(callers: Callers, discard = false) {
    const exitId = discard ? 'alias_ExitOfflineModeAndDiscardChanges' : 'alias_ExitOfflineMode';
    const { DIALOG_PAGE_HELD } = constants.ui;
    callers.uiStore.setValueForUIObject(this.dialog.id, DIALOG_PAGE_HELD, true, false);
    try {
      return await this.perform(this.getOnline() ? 'alias_EnterOfflineMode' : exitId, callers);
    } finally {
      callers.uiStore.removeValueForUIObject(this.dialog.id, DIALOG_PAGE_HELD);
    }
  }

  showSettings(callers: Callers) {
    return this.perform('settings', callers);
  }

  clearofflineCache(callers: Callers) {
    return this.perform('clearOfflineCache', callers);
  }

  downloadAllSelectedItems(callers: Callers) {
    return this.perform('downloadSelectedItems', callers);
  }

  /** `record` is the id of the queued edit, or its position in the queue. */
  removeEditedRecord({ record, ...callers }: Callers & { record: number | string }) {
    return this.perform('alias_RemoveEditedRecord', callers, this.mobileCommentsListStore, [record]);
  }

  private perform(
    actionId: ManagerAction,
    callers: Callers,
    dialogStore: DialogStore | null = this.detailsStore,
    selectedArray?: (number | string)[],
  ) {
    return pageController.performAction({
      ...callers,
      actionId,
      dialogStore: dialogStore ?? this,
      selectedArray,
      onError: (error) => callers.onError({ ...error, title: failureOf(actionId) }),
    });
  }
}

type ManagerAction = keyof ReturnType<typeof buttons>;

/** The user knows the actions by their buttons. */
const buttons = () => {
  const { ruk, generic } = serviceFactory.lang;
  const { goOffline, goOnline, settings, clearDownloads, downloadAll } = ruk.briefcase;
  return {
    alias_EnterOfflineMode: goOffline,
    alias_ExitOfflineMode: goOnline,
    alias_ExitOfflineModeAndDiscardChanges: goOnline,
    settings,
    clearOfflineCache: clearDownloads,
    downloadSelectedItems: downloadAll,
    alias_RemoveEditedRecord: generic.delete,
  };
};

function failureOf(actionId: ManagerAction) {
  const { dialog, formatString } = serviceFactory.lang;
  return formatString(dialog.errors.errorPerformingActionTitle, buttons()[actionId]);
}
