import { observer } from 'mobx-react-lite';
import { constants, rootStore, serviceFactory } from '@/core/zucore';
import { useFocusReturn } from '@/device/focus/useFocusReturn';
import type { PageProps } from '@/pages/navigation/PageProps';
import { useDialogRouteHandler } from '@/pages/navigation/useDialogRouteHandler';
import { ErrorPanel } from '@/pages/shared/ErrorPanel';
import { SubPage } from '@/pages/shared/SubPage';
import { confirmLossOfEdits } from './confirmLossOfEdits';
import { DialogContent } from './DialogContent';
import { DialogLoading } from './DialogLoading';
import { DialogTools } from './DialogTools';
import { PageBoundary } from './PageBoundary';
import { SoftErrors } from './SoftErrors';
import { useShownDialogStore } from './useShownDialogStore';

const BRIEFCASE_DIALOG_ID = 'briefcase';

/** Shows one dialog of the server under a header, and its errors: soft ones over it, hard ones in its place. */
export const DialogPage = observer(function DialogPage({ navigator, dialogId = '' }: PageProps) {
  const { uiStore } = rootStore;
  const {
    handleTransition: onTransition,
    handleLaunch,
    handleError: onError,
  } = useDialogRouteHandler({ navigator, dialogId });
  const dialogStore = useShownDialogStore(navigator, dialogId, onError);

  const clearErrors = () => uiStore.clearErrorsForUIObject(dialogId);
  const leave = () => {
    clearErrors();
    // A second press may come before the page has gone.
    if (navigator.match.params.dialogId === dialogId) navigator.goBack({ dialogId });
  };
  const goBack = (onStay?: () => void) =>
    navigator.keepsDialogOnBack ? leave() : confirmLossOfEdits(dialogStore, leave, onStay);

  // They wait for a drawing to end: a hard one would take it away, a soft one break into a stroke.
  const errors = uiStore.openDrawings > 0 ? [] : uiStore.getErrorsForUIObject(dialogId);
  const hardErrors = errors.filter(({ type }) => type === 'HARD');
  const softErrors = errors.filter(({ type }) => type === 'SOFT');
  const hasHardErrors = hardErrors.length > 0;
  const returnFocus = useFocusReturn(hasHardErrors);
  if (hasHardErrors) {
    const stay = () => {
      // The tab that has failed would only fail again.
      uiStore.removeValueForUIObject(dialogId, constants.ui.ACTIVE_TAB_INDEX);
      clearErrors();
      returnFocus();
    };
    const hasGivenUpEdits = hardErrors.some(({ isFailedCancel }) => isFailedCancel);
    return <ErrorPanel errors={hardErrors} onClose={hasGivenUpEdits ? leave : () => goBack(stay)} />;
  }
  if (!dialogStore) return <DialogLoading onBack={leave} />;

  const isBriefcase = dialogId === BRIEFCASE_DIALOG_ID;
  // The content may set a title of its own.
  const title = uiStore.getValueForUIObject(dialogId, constants.ui.DIALOG_PAGE_TITLE) ?? dialogStore.dialog.description;
  const showFailure = (err: unknown) =>
    onError({ title: serviceFactory.lang.dialog.errors.errorOpenDialogTitle, err, type: 'HARD' });
  return (
    <PageBoundary onFailure={showFailure}>
      <SubPage
        title={isBriefcase ? serviceFactory.lang.mainMenu.downloadManager : title}
        uiObjectId={dialogId}
        tools={<DialogTools dialogId={dialogId} isHidden={isBriefcase} onTransition={handleLaunch} onError={onError} />}
        onBack={() => goBack()}
        isHeld={uiStore.getValueForUIObject(dialogId, constants.ui.DIALOG_PAGE_HELD)}
      >
        <DialogContent dialogStore={dialogStore} onTransition={onTransition} onError={onError} onLeave={leave} />
      </SubPage>
      {softErrors.length > 0 && <SoftErrors errors={softErrors} onClose={clearErrors} />}
    </PageBoundary>
  );
});
