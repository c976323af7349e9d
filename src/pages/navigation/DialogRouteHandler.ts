import { when } from 'mobx';
import { findDialogStoreWithMenu } from '@/core/uiHelper/menus';
import {
  askToOpen,
  constants,
  DetailsDialogStore,
  type DialogStore,
  LogLabels,
  onTransitionRegistry,
  rootStore,
  serviceFactory,
  type UiError,
} from '@/core/zucore';
import { addresses } from '@/device/addresses';
import { UnopenableAddress } from '@/device/addresses/UnopenableAddress';
import { alert } from '@/device/alert';
import {
  isRefusal,
  Log,
  messageOf,
  RedirectionUtil,
  TypeNames,
  type ContentRedirection,
  type DialogRedirection,
  type Redirection,
  type WebRedirection,
} from '@/sdk';
import { hasUnsavedEdits } from '@/pages/dialog/unsavedEntries';
import { fileUtils } from '@/pages/fileUtils';
import { showLost, tellOfClosed } from '@/quarl/controllers/pageController/lostEdits';
import { unsavedTextOf } from '@/quarl/controllers/pageController/unsavedText';
import { releaseUnlessHeld } from './dialogRelease';
import { fates, type Whereabouts } from './fates';
import type { Navigator } from './Navigator';
import { paramsOf, pathTo } from './paths';

/** "#close" or "#home", which the controllers hand over in place of a redirection. */
interface ClientAction {
  type?: undefined;
  dialogId: string;
}

/** Acts on the server's answers for one page: that of a dialog or, without a dialog id, the workbench page. */
export class DialogRouteHandler {
  private readonly sessionId = rootStore.sessionStore.session?.id;
  private readonly location: Navigator['location'];
  /** Known also when a save fails after the page was left, and its dialog let go. */
  private readonly firstOpenerId: string | undefined;
  private isDetached = false;

  constructor(
    private readonly navigator: Navigator,
    private readonly dialogId?: string,
  ) {
    this.location = navigator.location;
    this.firstOpenerId = this.openerId;
  }

  /** Gives the way to say that the page has gone. It has not if Android only makes the screen anew. */
  attach() {
    this.isDetached = false;
    return () => {
      this.isDetached = true;
    };
  }

  /** Never fails: it shows its failures itself. */
  readonly handleTransition = async (
    redirection?: Redirection | ClientAction | null,
    _modifiers?: unknown,
  ): Promise<void> => {
    if (!redirection) return;
    if (redirection.type) this.passOnReload(redirection);
    logRoute(`Handling route for ${redirection.type}`);
    try {
      if (this.fateOf('ownMatter') === 'follow' && onTransitionRegistry.notify(redirection as Redirection) === null)
        logRoute('Redirection handled by component');
      else await this.follow(redirection);
    } catch (error) {
      this.showOpenFailed(error);
    }
  };

  /** For what the bell in a form's header has led to. A form that is covered while it is being saved could not follow that. */
  readonly handleLaunch = async (redirection: Redirection) => {
    if (this.isBusy()) await when(() => !this.isBusy() || this.fateOf('dialog') !== 'follow');
    await this.handleTransition(redirection);
  };

  readonly handleError = (error: UiError) => {
    const { title = '', err, isRefusedSave, isFailedAction } = error;
    if ((isRefusedSave || isFailedAction) && !isRefusal(err)) this.passOnDoubt();
    const failure = isFailedAction ? 'failedAction' : 'otherError';
    const fate = this.fateOf(isRefusedSave ? 'refusedSave' : failure);
    if (fate === 'page') this.showOnPage(error);
    if (fate !== 'alert') return;
    // The server's reasons are nothing for the next user.
    if (isFailedAction && this.whereabouts === 'loggedOut' && rootStore.sessionStore.session) return;
    const { notSavedTitle, unsureTitle } = serviceFactory.lang.dialog.errors;
    // Whoever took a save without an answer for lost would enter a new record twice.
    const titleOfSave = isRefusal(err) ? notSavedTitle : unsureTitle;
    this.handlePopupError(isRefusedSave ? titleOfSave : title, err);
  };

  handlePopupError(title: string, error: unknown) {
    const { generic } = serviceFactory.lang;
    void alert.show(title, messageOf(error) || generic.unknown, [{ text: generic.continue }]);
  }

  private isBusy() {
    return Boolean(rootStore.uiStore.getValueForUIObject(this.dialogId ?? '', constants.ui.GLOBAL_SDK_BUSY));
  }

  private fateOf<Subject extends keyof typeof fates>(subject: Subject) {
    return fates[subject][this.whereabouts];
  }

  private get whereabouts(): Whereabouts {
    const { session } = rootStore.sessionStore;
    if (!session || (this.isDetached && session.id !== this.sessionId)) return 'loggedOut';
    const { location, trail } = this.navigator.history;
    if (this.isOwn(location)) return 'shown';
    return trail.some(this.isOwn) ? 'covered' : 'left';
  }

  /** A dialog's id may come again at its next visit. The workbenches share one page. */
  private readonly isOwn = (location: Navigator['location']) =>
    this.dialogId
      ? location === this.location
      : paramsOf(location.pathname).route === paramsOf(this.location.pathname).route;

  private showOnPage({ id, title, err, type = 'SOFT', isFailedCancel }: UiError) {
    const uiObjectId = this.dialogId ? (id ?? this.dialogId) : constants.ui.WORKBENCH_UI_OBJECT_ID;
    const { uiStore } = rootStore;
    // A refresh timer without a connection fails in the same way at every tick.
    const isShown = uiStore
      .getErrorsForUIObject(uiObjectId)
      .some((shown) => shown.title === title && shown.type === type && messageOf(shown.err) === messageOf(err));
    if (!isShown) uiStore.addErrorForUIObject(uiObjectId, { title, err, type, isFailedCancel });
  }

  /** A dialog that has ended cannot reload: the server's call for that is left to the ones which it covered. */
  private passOnReload(redirection: Redirection) {
    const { type, refreshNeeded, referringObject } = redirection;
    // Whoever has gone back since would miss in those what was done here, and do it again.
    if (this.whereabouts === 'left' && !this.isTapOnRow(redirection)) this.readOthersAgain();
    // A part was saved in a form that stays.
    else if (refreshNeeded && !RedirectionUtil.isRedirection(redirection)) this.readOthersAgain();
    const isReadNext = refreshNeeded || type === TypeNames.DialogRedirectionTypeName;
    if (!isReadNext || !referringObject?.sourceDestroyed || this.fateOf('reload') === 'drop') return;
    const { openerIds } = this;
    const page = rootStore.sessionStore.getOpenDialogStore(this.dialogId ?? '');
    const source = page && findDialogStoreWithMenu<DialogStore>(page, { dialogId: referringObject.dialogId });
    // Hours that were saved in a form may have changed the job's state. A scanner saves what it has found, too.
    const isBooked = !referringObject.actionId && source?.dialog.view.type === TypeNames.DetailsTypeName;
    for (const [dialogId, store] of rootStore.sessionStore.openDialogStoresMap) {
      if (dialogId === this.dialogId) continue;
      for (const openerId of openerIds) store.dialog.noteReturn(openerId, isBooked);
      if (!refreshNeeded) continue;
      keepIfUnread(store, false);
      store.setIsRefreshNeeded(true);
    }
  }

  /**
   * The answer would have called for a reload. Whoever goes back to look whether the hours are booked must not see the total
   * from before. A "Yes" may have stored the edits for which "Save anyway?" was asked, too.
   */
  private passOnDoubt() {
    const { openerId } = this;
    for (const [dialogId, store] of rootStore.sessionStore.openDialogStoresMap)
      if (dialogId !== this.dialogId && store.storesWithUnsavedChanges.some(({ dialog }) => dialog.id === openerId))
        store.dialog.noteReturn(openerId);
    this.readOthersAgain();
  }

  /** On a line that is dead by then the user keeps the pages, as when a timer's refresh fails. */
  private readOthersAgain() {
    for (const [dialogId, store] of rootStore.sessionStore.openDialogStoresMap) {
      if (dialogId === this.dialogId) continue;
      if (!store.isRefreshNeeded) keepIfUnread(store, true);
      store.setIsRefreshNeeded(true);
    }
  }

  /** What has led to this page's dialog. */
  private get openerId() {
    const store = rootStore.sessionStore.getOpenDialogStore(this.dialogId ?? '');
    return store?.dialog.referringObject?.dialogId ?? this.firstOpenerId;
  }

  /**
   * With what has led to that: a customer may be taken on a page that the list of them has opened. What is found for a form
   * that is being filled in stays there.
   */
  private get openerIds() {
    const ids = [this.openerId];
    for (const dialogId of ids) {
      const forms = dialogId ? [...rootStore.sessionStore.openDialogStoresMap.values()] : [];
      const form = forms.find((store) => findDialogStoreWithMenu<DialogStore>(store, { dialogId }));
      const isFilledIn = form?.dialog.children?.some((part) => part.isWriteMode);
      const next = isFilledIn ? undefined : form?.dialog.referringObject?.dialogId;
      if (next && !ids.includes(next)) ids.push(next);
    }
    return ids.filter((id) => id !== undefined);
  }

  private async follow(redirection: Redirection | ClientAction) {
    switch (redirection.type) {
      case TypeNames.WebRedirectionTypeName:
        return this.handleWebUrl(redirection);
      case TypeNames.ContentRedirectionTypeName:
        return this.handleContentRedirection(redirection);
      case TypeNames.NullRedirectionTypeName:
        return this.handleSourceDestroyed(redirection);
      case TypeNames.DialogRedirectionTypeName:
        return this.handleRouteToDialogPage(redirection);
      default:
        if ('dialogId' in redirection && redirection.dialogId === '#close') this.closeByAction();
    }
  }

  private handleWebUrl(redirection: WebRedirection) {
    if (this.fateOf('fileOrAddress') === 'drop') return;
    this.handleSourceDestroyed(redirection);
    void this.openAddress(redirection.url);
  }

  private async openAddress(url: string) {
    try {
      await addresses.open(url);
    } catch (error) {
      if (error instanceof UnopenableAddress) this.showNoProgram(url);
      else askToOpen(url, () => this.openWhenPressed(url));
    }
  }

  /** The question outlasts its session, and the address may hold a key: the next user must not be let in with it. */
  private openWhenPressed(url: string) {
    if (this.fateOf('fileOrAddress') === 'follow') void addresses.open(url).catch(this.showOpenFailed);
  }

  private showNoProgram(url: string) {
    const { lang } = serviceFactory;
    const title = lang.dialog.errors.errorOpenDialogTitle;
    const err = new Error(lang.formatString(lang.dialog.errors.noProgramForUrlMsg, url));
    this.handleError({ title, err, isFailedAction: true });
  }

  private async handleContentRedirection(redirection: ContentRedirection) {
    if (this.fateOf('fileOrAddress') === 'drop') return;
    this.handleSourceDestroyed(redirection);
    const contentId = redirection.id;
    const fileName = String(redirection.fileName || contentId);
    const { contentType } = await this.download(contentId, fileName);
    fileUtils.requestOpenFile(fileName, contentType).catch(this.showOpenFailed);
  }

  private async handleRouteToDialogPage(redirection: DialogRedirection) {
    const { sessionStore, uiStore } = rootStore;
    const { dialogId } = redirection;
    const wasOpen = Boolean(sessionStore.getOpenDialogStore(dialogId));
    const isFollowed = () => this.fateOf('dialog') === 'follow';
    // The page's own answers come while it is busy with them.
    const isOwn = this.isBusy();
    const isTaken = () => uiStore.openDrawings > 0 || (!isOwn && this.isBusy());
    try {
      const mayAsk = !wasOpen && redirection.referringObject?.sourceDestroyed === true;
      while (isFollowed())
        try {
          await sessionStore.openOrRefreshDialogStore(dialogId);
          break;
        } catch (error) {
          // Nothing else leads to the next step of a wizard, whose draft holds what was entered before.
          if (!mayAsk || isRefusal(error) || !isFollowed() || !(await this.isTriedAgain(error))) throw error;
        }
      // A launch from a form's bell does not cover the form. What is being drawn there by now would go with the page, and a
      // save could not be followed.
      if (isTaken()) await when(() => !isTaken() || !isFollowed());
      if (!isFollowed()) await this.tellOfUnsaved(redirection);
      else if (dialogId !== this.dialogId) this.moveTo(redirection);
    } catch (error) {
      // The way back has failed, but the page there is still open, and shows nothing of what was done since.
      sessionStore.getOpenDialogStore(dialogId)?.setIsRefreshNeeded(true);
      // A form that its save has ended would invite a second entry.
      this.handleSourceDestroyed(redirection);
      const hasEnded = redirection.referringObject?.sourceDestroyed;
      if (!this.dialogId || (!hasEnded && (isRefusal(error) || this.isTapOnRow(redirection)))) throw error;
      // Nor must "Try again", which is about the next form.
      const { dialog, formatString } = serviceFactory.lang;
      throw new Error(formatString(dialog.errors.nextFormFailedMsg, messageOf(error)), { cause: error });
    } finally {
      if (!wasOpen && this.fateOf('dialog') !== 'drop') releaseUnlessHeld(this.navigator, dialogId);
    }
  }

  private async isTriedAgain(error: unknown) {
    const { generic, dialog } = serviceFactory.lang;
    let isWanted = false;
    await alert.show(dialog.errors.errorOpenDialogTitle, messageOf(error), [
      { text: generic.tryAgain, onPress: () => void (isWanted = true) },
      { text: generic.close, style: 'cancel' },
    ]);
    return isWanted;
  }

  /** That may be done twice. Any other step, such as "Create follow-up order", would make two. */
  private isTapOnRow({ referringObject }: Redirection) {
    const form = rootStore.sessionStore.getOpenDialogStore(this.dialogId ?? '');
    const defaultActionId = form?.getChildDialogStore(referringObject?.dialogId ?? '')?.dialog.defaultActionId;
    return defaultActionId !== undefined && defaultActionId === referringObject.actionId;
  }

  /**
   * Whoever went back during a save cannot be asked "Save anyway?" any more, nor a map that was left for the place that was
   * picked there.
   */
  private async tellOfUnsaved({ displayHint, referringObject }: DialogRedirection) {
    const form = rootStore.sessionStore.getOpenDialogStore(this.dialogId ?? '');
    const isPlaceWanted = displayHint === constants.displayHints.HINT_NO_VIEW;
    if (this.fateOf('unsaved') === 'drop' || !form || (await form.isGivenUp)) return;
    if (!isPlaceWanted && !hasUnsavedEdits(form)) return;
    const source = form.getChildDialogStore(referringObject?.dialogId ?? '') ?? form;
    const action = isPlaceWanted ? source.dialog.findMenuAt(referringObject?.actionId ?? '')?.label : undefined;
    const text = [action, unsavedTextOf([form]).trim()].filter(Boolean).join('\n');
    const { lostEditsMsg, unsureLossMsg } = serviceFactory.lang.dialog.errors;
    // Only a read tells what the save has stored, and on a dead line there is none.
    const isUnsure = form.storesWithUnsavedChanges.some(
      (part) => part instanceof DetailsDialogStore && part.dialog.isFateOpen,
    );
    showLost(isUnsure ? unsureLossMsg : lostEditsMsg, text);
  }

  private moveTo({ dialogId: newDialogId, referringObject }: DialogRedirection) {
    const { navigator, dialogId } = this;
    const path = pathTo(constants.routes.DIALOG, navigator.match.params.workbenchId ?? '', newDialogId);
    if (!dialogId || !referringObject?.sourceDestroyed) navigator.push(path, { newDialogId });
    else if (navigator.dialogIdBeneath === newDialogId) navigator.goBack({ dialogId, newDialogId });
    else navigator.replace(path, { dialogId, newDialogId });
  }

  /** The source may be a child dialog; what is left, and so released, is always the page's own. */
  private handleSourceDestroyed({ referringObject }: Redirection) {
    if (!referringObject?.sourceDestroyed) return;
    logRoute(`Dialog source is destroyed ${referringObject.dialogId}`);
    this.handleCloseDialog();
  }

  private closeByAction() {
    const form = rootStore.sessionStore.getOpenDialogStore(this.dialogId ?? '');
    if (form && this.fateOf('ownMatter') === 'follow' && !this.navigator.keepsDialogOnBack) tellOfClosed(form);
    this.handleCloseDialog();
  }

  private handleCloseDialog() {
    if (this.dialogId && this.fateOf('ownMatter') === 'follow') this.navigator.goBack({ dialogId: this.dialogId });
  }

  /** Two files of one name may be on their way at the same time, so each takes the name when it is whole. */
  private async download(contentId: string, fileName: string) {
    const part = `${fileName}.${++downloads}.part`;
    const store = fileUtils.getStreamConsumer(part);
    try {
      const content = await rootStore.sessionStore.streamContent(contentId, async (chunk) => {
        await store(chunk);
        if (this.fateOf('fileOrAddress') === 'drop') throw new Error('The session of the file has ended');
      });
      await fileUtils.renameFile(part, fileName);
      return content;
    } catch (error) {
      await fileUtils.deleteFile(part);
      throw error;
    }
  }

  private readonly showOpenFailed = (error: unknown) => {
    if (this.fateOf('failedOpening') === 'alert')
      this.handlePopupError(serviceFactory.lang.dialog.errors.errorOpenDialogTitle, error);
  };
}

/** Whether a page stays when its next read fails. */
function keepIfUnread(store: DialogStore, isKept: boolean) {
  store.isKeptIfUnread = isKept;
  // A list would hide that it is being read.
  if (store instanceof DetailsDialogStore) store.setRefreshTriggerByTimer(isKept);
  for (const part of store.childDialogStores) keepIfUnread(part, isKept);
}

const logRoute = (text: string) => Log.debug(LogLabels.ROUTENAV, text, Log.gold);

let downloads = 0;
