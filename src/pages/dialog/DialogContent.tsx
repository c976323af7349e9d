import { observer } from 'mobx-react-lite';
import { createElement, type ReactNode } from 'react';
import { View } from 'react-native';
import { SdkBusyIndicator } from '@/components/platform/busy/SdkBusyIndicator';
import { constants, dialogComponentFactory, type DialogPageProps, rootStore, serviceFactory } from '@/core/zucore';
import { Coverable } from '@/device/cover';
import { ErrorPanel } from '@/pages/shared/ErrorPanel';

interface Props extends Omit<DialogPageProps, 'uiStore'> {
  onLeave: () => void;
}

/** The page component that the providers have for the dialog, under the busy overlay. */
export const DialogContent = observer(function DialogContent({ onLeave, ...pageProps }: Props) {
  const { dialog } = pageProps.dialogStore;
  let content;
  try {
    const Page = dialogComponentFactory.getDialogPageComponent(dialog);
    if (!Page) throw new Error(`No provider has a page for dialog ${dialog.id}`);
    content = createElement(Page, { ...pageProps, uiStore: rootStore.uiStore });
  } catch (err) {
    const title = serviceFactory.lang.dialog.errors.errorOpenDialogTitle;
    return <ErrorPanel errors={[{ title, err, type: 'HARD' }]} onClose={onLeave} />;
  }
  return <UnderBusyOverlay dialogId={dialog.id}>{content}</UnderBusyOverlay>;
});

/** Observes by itself, so that the dialog is not drawn again each time it becomes busy. */
const UnderBusyOverlay = observer(function UnderBusyOverlay({
  dialogId,
  children,
}: {
  dialogId: string;
  children: ReactNode;
}) {
  const { uiStore } = rootStore;
  const isBusy = Boolean(uiStore.getValueForUIObject(dialogId, constants.ui.GLOBAL_SDK_BUSY));
  return (
    <View style={{ flex: 1 }}>
      <Coverable isCovered={isBusy}>{children}</Coverable>
      {isBusy && <SdkBusyIndicator uiStore={uiStore} dialogId={dialogId} />}
    </View>
  );
});
