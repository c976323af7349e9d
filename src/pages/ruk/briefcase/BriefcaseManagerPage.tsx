/*
 * Shows the state of the briefcase in a header with buttons and, below it, two tabs of lists. The
 * form store is split into three child stores, which reach every part of the page through the same
 * props. The buttons change nothing themselves but open prompts or the settings. Removing a queued
 * edit goes from the row through a prompt to the dialog store, and then reads the dialog again.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { TabsFormLayout } from '@/components/platform/layouts/TabsFormLayout';
import { Panel } from '@/components/platform/panel/Panel';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { constants, pageController, serviceFactory } from '@/core/zucore';
import {
  listPropsOf,
  productPage,
  type ProductPageProps,
  useRecord,
  useShortTitle,
} from '@/pages/ruk/shared/productPage';
import { onlineLooks, OnlineStatusHeader } from '@/pages/ruk/shared/RukPanelHeader';
import { QueuedEdit } from '@/sdk';
import { DownloadedItemList, OfflineTransactionList, type RemovedItem } from './briefcaseLists';
import type { BriefcaseFormStore } from './briefcaseStores';
import { promptClearDownloads, promptDownloadAll, promptGoOffline, promptGoOnline, promptRemoveEdit } from './prompts';
import { PageText } from '@/pages/ruk/shared/PageText';

const { ACTIVE_TAB_INDEX } = constants.ui;

/**
 * The keys become props of the page, and the Props type is derived from this function, so a child
 * added here reaches Controls and QueuedEdits as well.
 */
const childrenOf = (form: BriefcaseFormStore) => ({
  detailsStore: form.detailsStore,
  itemsStore: form.workpackagesListStore,
  queueStore: form.mobileCommentsListStore,
});

type Props = ProductPageProps<BriefcaseFormStore, ReturnType<typeof childrenOf>>;

/** The "Download Manager": the way offline and back, what is in the briefcase, and the queued edits. */
export const BriefcaseManagerPage = productPage(childrenOf, function BriefcaseManagerPage(page) {
  const { detailsStore, dialogStore, itemsStore, onError, uiStore } = page;
  useRecord(detailsStore, onError);
  useShortTitle(page);

  const texts = serviceFactory.lang.ruk.briefcase;
  const items = <DownloadedItemList {...listPropsOf(page, itemsStore)} />;
  // The chosen tab is kept in the UI store under the dialog's id, not in this component, so it
  // does not depend on the component staying mounted.
  return (
    <Panel markupTitle>
      <Controls {...page} />
      <TabsFormLayout
        activeIndex={uiStore.getValueForUIObject(dialogStore.dialog.id, ACTIVE_TAB_INDEX)}
        onChangeTab={({ i }) => uiStore.setValueForUIObject(dialogStore.dialog.id, ACTIVE_TAB_INDEX, i, false)}
        labeledFormElements={[
          { title: texts.downloadedItems, childElement: items },
          { title: texts.offlineTransactions, childElement: <QueuedEdits {...page} /> },
        ]}
      />
    </Panel>
  );
});

/**
 * An observer of its own, since it reads the details store itself: going online or offline changes
 * the label, look and prompt of the first button. Downloading everything is offered only online,
 * and the date only once there is downloaded data.
 */
const Controls = observer(function Controls(page: Props) {
  const { online, hasDownloadedData, downloadedAt } = page.detailsStore;
  const { lang } = serviceFactory;
  const texts = lang.ruk.briefcase;
  const looks = briefcaseStyles();
  return (
    <OnlineStatusHeader online={online} contextStyles={looks.breifcaseOnOffHeaderContainer}>
      <View style={[looks.briefcaseButtonContainer, styles.buttons]}>
        <ThemedButton
          {...onlineLooks(online)}
          aria-label={online ? texts.goOffline : texts.goOnline}
          onPress={() => (online ? promptGoOffline(page) : promptGoOnline(page))}
        />
        <ThemedButton
          iconCls="settings"
          aria-label={texts.settings}
          contextStyles={looks.settingsButton}
          onPress={() => page.dialogStore.showSettings(page)}
        />
        <ThemedButton
          iconCls="delete-sweep"
          aria-label={texts.clearDownloads}
          contextStyles={looks.deleteAllButton}
          onPress={() => promptClearDownloads(page, page.queueStore)}
        />
        {online && (
          <ThemedButton
            iconCls="cloud-download"
            aria-label={texts.downloadAll}
            contextStyles={looks.deleteAllButton}
            onPress={() => promptDownloadAll(page)}
          />
        )}
      </View>
      {hasDownloadedData && (
        <View style={[looks.downloadInfoContainer, styles.date]}>
          <PageText style={looks.downloadDateLabel}>{lang.formatString(texts.downloadedAt, downloadedAt)}</PageText>
        </View>
      )}
    </OnlineStatusHeader>
  );
});

/**
 * Edits wait while online, too, after a new login that an ended session has forced. They cannot be opened then, but
 * whoever has entered one again online removes it.
 */
const QueuedEdits = observer(function QueuedEdits(page: Props) {
  const { detailsStore, queueStore } = page;
  const { online } = detailsStore;
  // The lock does two things: it stops taps on the rows and disables their delete buttons. Being
  // online stops the taps alone, so that edits can still be removed.
  const { remove, isLocked } = useRemoval(page);
  return (
    <View style={styles.fill}>
      {online && queueStore.records.length > 0 && (
        <PageText style={styles.notice}>{serviceFactory.lang.ruk.briefcase.notSentYet}</PageText>
      )}
      <OfflineTransactionList
        {...listPropsOf(page, queueStore)}
        xStyle={{ disableItemTaps: online || isLocked }}
        isLocked={isLocked}
        onRemoveEditedItem={remove}
      />
    </View>
  );
});

/** The list is locked until it has been read again. */
function useRemoval(page: Props) {
  // The remove that this hook returns only asks the user. The inner function of the same name does
  // the work, as the callback handed to the prompt.
  const { dialogStore, queueStore } = page;
  // Covers the whole removal, including any moment in which the queue store does not yet report
  // that it is out of date or loading.
  const [isRemoving, setIsRemoving] = useState(false);

  // Takes the id of the queue entry, not that of the record inside it. The refresh must come after
  // the removal, or the list would still hold the edit. A failure of either step is passed on to
  // the caller.
  async function remove(id: string) {
    setIsRemoving(true);
    try {
      await dialogStore.removeEditedRecord({ ...page, record: id });
      await pageController.refreshDialog(page);
    } finally {
      // Also runs after a failure; otherwise the list would stay locked for as long as the page is
      // mounted.
      setIsRemoving(false);
    }
  }
  // Tells whether other queued edits belong to the same new record. With edits A and B sharing the
  // key "k" and C without a key, A gives true and C false. If B is gone, A gives false, as an edit
  // does not count itself.
  function hasOtherParts(id: string) {
    // Only queued edits carry the key, so records of other kinds are left out.
    const edits = queueStore.records.filter((one) => one instanceof QueuedEdit);
    const key = edits.find((one) => one.id === id)?.newRecordKey;
    return key !== undefined && edits.some((one) => one.id !== id && one.newRecordKey === key);
  }
  // Whether there are other parts is worked out at the press on delete, from the records of that
  // moment, so that the prompt can mention it.
  return {
    remove: ({ id, hasContent }: RemovedItem) =>
      promptRemoveEdit(page, () => remove(id), { hasContent, hasOtherParts: hasOtherParts(id) }),
    isLocked: isRemoving || queueStore.isRefreshNeeded || queueStore.queryInProgress,
  };
}

const styles = StyleSheet.create({
  buttons: { gap: 16, padding: 8 },
  date: { paddingBottom: 8 },
  fill: { flex: 1 },
  notice: { padding: 13, fontWeight: 'bold' },
});
