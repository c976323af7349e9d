import {
  constants,
  type DialogPageProps,
  type ListDialogStore,
  pageController,
  rootStore,
  serviceFactory,
  workbenchController,
} from '@/core/zucore';
import { alert } from '@/device/alert';
import { clipboard } from '@/device/clipboard';
import { hasMembers, Log, storage, tagOf } from '@/sdk';
import { GenericDialogDelegateTools } from '@/sdk/offline';
import type { BriefcaseFormStore } from './briefcaseStores';

type Page = DialogPageProps & { dialogStore: BriefcaseFormStore };

const FIVE_MINUTES = 300_000;

/** That downloads nothing where there is a download, and whoever works on an old one writes over what is newer. */
export function promptGoOffline(page: Page) {
  const { lang } = serviceFactory;
  const { prompt } = lang.goOffline;
  const { downloadAll, oldDownload } = lang.ruk.briefcase;
  const { hasDownloadedData, downloadDate, downloadedAt } = page.dialogStore.detailsStore ?? {};
  // At noon the morning's download lacks what was done online since, also by the user himself.
  const isOld = hasDownloadedData && Date.now() - Number(new Date(downloadDate ?? 0)) > FIVE_MINUTES;
  const message = isOld ? `${prompt.message} ${lang.formatString(oldDownload, downloadedAt)}` : prompt.message;
  ask(
    page,
    { ...prompt, message },
    {
      ...(isOld && { [downloadAll]: () => page.dialogStore.downloadAllSelectedItems(page) }),
      async [prompt.confirm]() {
        if (isFailure(await page.dialogStore.enterOrExitOffline(page))) return pageController.refreshDialog(page);
        // A launch that still waits on a dead line would hold up all others.
        return workbenchController.clearGloballyBusy(constants.ui.WORKBENCH_UI_OBJECT_ID, page.uiStore);
      },
    },
  );
}

/** Online work begins with a new login. After a failed "Sync" the user stays, to see what the server has refused. */
export function promptGoOnline(page: Page) {
  const { prompt } = serviceFactory.lang.goOnline;
  const discard = async () => {
    await page.dialogStore.enterOrExitOffline(page, true);
    await tellOfReplaced(page);
    await pageController.logout();
  };
  ask(page, prompt, {
    async [prompt.discardChanges]() {
      const queue = page.dialogStore.mobileCommentsListStore;
      // The tab with the queued edits may never have been shown, and so never read.
      await queue?.resetList().catch(Log.error);
      if (!queue?.records.length) return discard();
      const { discardChanges: title, discardMessage, keepEntries: keep } = prompt;
      const message = serviceFactory.lang.formatString(discardMessage, queue.records.length);
      return ask(page, { title, message, keep }, { [title]: discard });
    },
    async [prompt.confirm]() {
      const outcome = await page.dialogStore.enterOrExitOffline(page).catch(async (error: unknown) => {
        // The edits that went before the session ended must leave the list.
        await pageController.refreshDialog(page);
        throw error;
      });
      if (isFailure(outcome)) return pageController.refreshDialog(page);
      await tellOfReplaced(page);
      rootStore.sessionStore.setHasSentWork(true);
      await pageController.logout();
    },
  });
}

/** The last save wins, as online. But offline nobody could see what had been entered before it. */
async function tellOfReplaced({ dialogStore }: Page) {
  const { goOnline, generic, formatString } = serviceFactory.lang;
  const { title, message, otherValues } = goOnline.replacedPrompt;
  const { replacedOnline, storedOtherwise } = dialogStore.detailsStore ?? {};
  const replaced = replacedOnline && formatString(message, replacedOnline);
  const others = storedOtherwise && formatString(otherValues, storedOtherwise);
  const text = [replaced, others].filter(Boolean).join('\n\n');
  if (!text) return;
  const copy = () => void clipboard.setText(text).catch(Log.error);
  await alert.show(title, text, [{ text: generic.copy, onPress: copy }, { text: generic.ok }]);
}

export function promptDownloadAll(page: Page) {
  const prompt = serviceFactory.lang.goOffline.downloadPrompt;
  ask(page, prompt, { [prompt.confirm]: () => page.dialogStore.downloadAllSelectedItems(page) });
}

export async function promptClearDownloads(page: Page, queue: ListDialogStore) {
  const { goOffline, ruk, dialog } = serviceFactory.lang;
  try {
    // The tab with the queued edits may never have been shown, and so never read.
    await queue.resetList();
  } catch (err) {
    return page.onError({ title: dialog.errors.errorRefreshingQueryTitle, err });
  }
  const { title, message, confirm } = goOffline.deletePrompt;
  ask(
    page,
    { title, message: queue.records.length > 0 ? `${message} ${ruk.briefcase.unsentWillBeDeleted}` : message },
    { [confirm]: () => page.dialogStore.clearofflineCache(page) },
  );
}

/**
 * Whoever corrects a refused reading in a new entry mostly believes that its photo is there, too. And one part of a new
 * report that is entered anew does not find its way back to the others.
 */
export function promptRemoveEdit(
  page: Page,
  remove: () => Promise<unknown>,
  { hasContent, hasOtherParts }: { hasContent: boolean; hasOtherParts: boolean },
) {
  const { title, message, withContent, otherPartsStay, confirm } = serviceFactory.lang.goOffline.removePrompt;
  const question = hasContent ? withContent : message;
  ask(page, { title, message: hasOtherParts ? `${otherPartsStay}\n\n${question}` : question }, { [confirm]: remove });
}

function promptSessionExpired(page: Page) {
  const { goOnline, generic } = serviceFactory.lang;
  ask(page, goOnline.refreshSessionPrompt, {
    [generic.continue]() {
      // From now on the briefcase offers no offline login, until the user has logged in online.
      storage.setJson(GenericDialogDelegateTools.RELOGIN_USER_AFFIRMATION_KEY, true).catch(Log.error);
      return pageController.logout();
    },
  });
}

/**
 * Offers "Cancel" and the choices by their texts. On a page that has become busy meanwhile they do nothing: what follows
 * an operation would come without it. One reports its own failures, all but an ended session. `keep` replaces "Cancel",
 * and stands last, where the question before had "Sync": whoever has pressed beside that presses there again. Only iPhones
 * choose its place themselves.
 */
function ask(
  page: Page,
  { title, message, keep }: { title: string; message: string; keep?: string },
  choices: Record<string, () => Promise<unknown>>,
) {
  const isBusy = () => page.uiStore.getValueForUIObject(page.dialogStore.dialog.id, constants.ui.GLOBAL_SDK_BUSY);
  const { session } = rootStore.sessionStore;
  // The question and a download may outlast their session, and are none of the next user's business.
  const isOver = () => rootStore.sessionStore.session !== session;
  const onFailure = (error: unknown) =>
    tagOf(error) === 'InvalidSession' && !isOver() ? promptSessionExpired(page) : Log.error(error);
  const buttons = [
    { text: keep ?? serviceFactory.lang.generic.cancel, style: 'cancel' as const },
    ...Object.entries(choices).map(([text, perform]) => ({
      text,
      // Takes with it what has not been sent.
      style: text === serviceFactory.lang.goOnline.prompt.discardChanges ? ('destructive' as const) : undefined,
      onPress() {
        if (!isBusy() && !isOver()) void perform().catch(onFailure);
      },
    })),
  ];
  void alert.show(title, message, keep ? buttons.reverse() : buttons);
}

/** An action completes with nothing, or with the error record that it has reported. */
const isFailure = (outcome: unknown) => hasMembers(outcome) && 'title' in outcome;
