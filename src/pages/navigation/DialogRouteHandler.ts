import { constants, LogLabels, onTransitionRegistry, rootStore, serviceFactory, type UiError } from '@/core/zucore';
import { addresses } from '@/device/addresses';
import { UnopenableAddress } from '@/device/addresses/UnopenableAddress';
import { alert } from '@/device/alert';
import {
  Log,
  messageOf,
  TypeNames,
  type ContentRedirection,
  type DialogRedirection,
  type Redirection,
  type WebRedirection,
} from '@/sdk';
import { fileUtils } from '@/pages/fileUtils';
import { releaseUnlessHeld } from './dialogRelease';
import type { Navigator } from './Navigator';
import { pathTo } from './paths';

/** "#close" or "#home", which the controllers hand over in place of a redirection. */
interface ClientAction {
  type?: undefined;
  dialogId: string;
}

/** Acts on the server's answers for one page: that of a dialog or, without a dialog id, the workbench page. */
export class DialogRouteHandler {
  private readonly sessionId = rootStore.sessionStore.session?.id;
  private readonly route?: string;
  private isDetached = false;

  constructor(
    private readonly navigator: Navigator,
    private readonly dialogId?: string,
  ) {
    this.route = navigator.match.params.route;
  }

  /** What is on show again has its page back. The path changes a moment before a page goes. */
  private get isLeft() {
    if (this.isDetached && this.isSessionOver) return true;
    const { route, dialogId } = this.navigator.match.params;
    return route !== this.route || dialogId !== this.dialogId;
  }

  private get isSessionOver() {
    const { session } = rootStore.sessionStore;
    return !session || (this.isDetached && session.id !== this.sessionId);
  }

  /** Gives the way to say that the page has gone; answers that come later navigate nowhere. */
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
    if (this.isLeft) return this.discard(redirection);
    logRoute(`Handling route for ${redirection.type}`);
    try {
      if (onTransitionRegistry.notify(redirection as Redirection) === null)
        logRoute('Redirection handled by component');
      else await this.follow(redirection);
    } catch (error) {
      this.showOpenFailed(error);
    }
  };

  readonly handleError = ({ id, title, err, type = 'SOFT', isRefusedSave, isFailedAction, ...rest }: UiError) => {
    if (isRefusedSave && (this.isLeft || this.isSessionOver))
      return this.handlePopupError(serviceFactory.lang.dialog.errors.notSavedTitle, err);
    if (this.isSessionOver) return;
    if (isFailedAction && this.isLeft) return this.handlePopupError(title ?? '', err);
    const uiObjectId = this.dialogId ? (id ?? this.dialogId) : constants.ui.WORKBENCH_UI_OBJECT_ID;
    const { uiStore } = rootStore;
    // A refresh timer without a connection fails in the same way at every tick.
    const isShown = uiStore
      .getErrorsForUIObject(uiObjectId)
      .some((shown) => shown.title === title && shown.type === type && messageOf(shown.err) === messageOf(err));
    if (!isShown) uiStore.addErrorForUIObject(uiObjectId, { title, err, type, ...rest });
  };

  handlePopupError(title: string, error: unknown) {
    const { generic } = serviceFactory.lang;
    void alert.show(title, messageOf(error) || generic.unknown, [{ text: generic.continue }]);
  }

  /** A dialog that has ended cannot reload: the server's call for that is left to the ones which it covered. */
  private passOnReload({ refreshNeeded, referringObject }: Redirection) {
    if (!refreshNeeded || !referringObject?.sourceDestroyed) return;
    for (const [dialogId, store] of rootStore.sessionStore.openDialogStoresMap)
      if (dialogId !== this.dialogId) store.setIsRefreshNeeded(true);
  }

  /** A dialog that the server has opened for a page that was left will never be shown. */
  private discard(redirection: Redirection | ClientAction) {
    if (redirection.type !== TypeNames.DialogRedirectionTypeName || this.isSessionOver) return;
    const { dialogId } = redirection;
    if (!rootStore.sessionStore.getOpenDialogStore(dialogId)) releaseUnlessHeld(this.navigator, dialogId);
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
        if ('dialogId' in redirection && redirection.dialogId === '#close') this.handleCloseDialog();
    }
  }

  private handleWebUrl(redirection: WebRedirection) {
    this.handleSourceDestroyed(redirection);
    this.openAddress(redirection.url).catch(this.showOpenFailed);
  }

  private async openAddress(url: string) {
    try {
      await addresses.open(url);
    } catch (error) {
      if (error instanceof UnopenableAddress) this.showNoProgram(url);
      else throw error;
    }
  }

  private showNoProgram(url: string) {
    const { lang } = serviceFactory;
    const title = lang.dialog.errors.errorOpenDialogTitle;
    const err = new Error(lang.formatString(lang.dialog.errors.noProgramForUrlMsg, url));
    // A page that has gone can show no error of its own.
    if (this.isLeft) this.showOpenFailed(err);
    else this.handleError({ title, err });
  }

  private async handleContentRedirection(redirection: ContentRedirection) {
    this.handleSourceDestroyed(redirection);
    const contentId = redirection.id;
    const fileName = String(redirection.fileName || contentId);
    const { contentType } = await download(contentId, fileName);
    fileUtils.requestOpenFile(fileName, contentType).catch(this.showOpenFailed);
  }

  private async handleRouteToDialogPage(redirection: DialogRedirection) {
    const { sessionStore } = rootStore;
    const { dialogId } = redirection;
    const wasOpen = Boolean(sessionStore.getOpenDialogStore(dialogId));
    try {
      await sessionStore.openOrRefreshDialogStore(dialogId);
      if (!this.isLeft && dialogId !== this.dialogId) this.moveTo(redirection);
    } catch (error) {
      // A form that its save has ended would invite a second entry.
      if (!this.isLeft) this.handleSourceDestroyed(redirection);
      throw error;
    } finally {
      if (!wasOpen && !this.isSessionOver) releaseUnlessHeld(this.navigator, dialogId);
    }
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

  private handleCloseDialog() {
    if (this.dialogId) this.navigator.goBack({ dialogId: this.dialogId });
  }

  private readonly showOpenFailed = (error: unknown) => {
    if (!this.isSessionOver) this.handlePopupError(serviceFactory.lang.dialog.errors.errorOpenDialogTitle, error);
  };
}

const logRoute = (text: string) => Log.debug(LogLabels.ROUTENAV, text, Log.gold);

let downloads = 0;

/** Two files of one name may be on their way at the same time, so each takes the name when it is whole. */
async function download(contentId: string, fileName: string) {
  const part = `${fileName}.${++downloads}.part`;
  try {
    const content = await rootStore.sessionStore.streamContent(contentId, fileUtils.getStreamConsumer(part));
    await fileUtils.renameFile(part, fileName);
    return content;
  } catch (error) {
    await fileUtils.deleteFile(part);
    throw error;
  }
}
