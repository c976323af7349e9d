/*
 * Shows the busy status that the UI store holds for a dialog, and feeds it with the events of the
 * SDK. A message becomes a new status in the store, and the observer draws it from there. Whether
 * the work can be cancelled is kept in the component's own state instead. The listener stays
 * registered while the component is mounted, even when there is no status and nothing is drawn.
 */
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { constants } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import type { UiStore } from '@/core/stores/UiStore';
import { SdkBusyStatus } from '@/core/utilities/SdkBusyStatus';
import { loginController } from '@/quarl/controllers/loginController';
import { Brisvane, type ClientEvent, ClientEventType } from '@/sdk';
import { getSdkBusyIndicatorStyles } from './getSdkBusyIndicatorStyles';

interface Props {
  dialogId: string;
  uiStore: UiStore;
}

/** Lies over a busy dialog and tells what the SDK reports of its progress. */
export const SdkBusyIndicator = observer(function SdkBusyIndicator({ dialogId, uiStore }: Props) {
  const [canCancel, setCanCancel] = useState(false);

  useEffect(() => {
    // Each message decides anew whether there is an offer to cancel. Events of other types than
    // these three change nothing, so an offer outlasts them.
    const listener = ({ eventType, message }: ClientEvent) => {
      if (eventType === ClientEventType.MESSAGE || eventType === ClientEventType.MESSAGEWITHCANCELOPTION) {
        showDetail({ dialogId, uiStore }, message);
        setCanCancel(eventType === ClientEventType.MESSAGEWITHCANCELOPTION);
      } else if (eventType === ClientEventType.OFFLINE) {
        markLaunchersOffline();
        setCanCancel(false);
      }
    };
    // The listener holds on to its dialog and store, so a change of either replaces it. Otherwise
    // messages would go on to the former dialog.
    Brisvane.addClientListener(listener);
    return () => Brisvane.removeClientListener(listener);
  }, [dialogId, uiStore]);

  // Reading it here lets `observer` draw again when it changes. The check of `canCancel` below
  // keeps the state from being set in every drawing, which would never end.
  const status = getBusy({ dialogId, uiStore })?.status;
  // A download that has completed sends no word that takes its offer back.
  if (!status && canCancel) setCanCancel(false);
  if (!status) return null;

  const styles = getSdkBusyIndicatorStyles();
  const separator = (
    <View style={styles.separatorContainer}>
      <View style={styles.separator} />
    </View>
  );
  return (
    <View style={styles.absoluteContainer}>
      <View role="status" style={styles.borderedContainer}>
        <View style={styles.spinnerTextContainer}>
          <ActivityIndicator size={styles.spinnerSize} color={styles.spinnerColor} />
          <Text style={styles.majorText}>{status.getLoadingText()}</Text>
        </View>
        {separator}
        <Text style={styles.minorText}>{status.getDetailText()}</Text>
        {canCancel && (
          <View style={{ gap: 8 }}>
            {separator}
            <ThemedButton buttonText={serviceFactory.lang.generic.cancel} onPress={cancel} />
          </View>
        )}
      </View>
    </View>
  );
});

const getBusy = ({ dialogId, uiStore }: Props) => uiStore.getValueForUIObject(dialogId, constants.ui.GLOBAL_SDK_BUSY);

/**
 * Makes a status from the new text and the former status. If the dialog is not busy there is no
 * entry to hold it, and the message is dropped. An equal status is not stored, so a repeated
 * message causes no new drawing.
 */
function showDetail(owner: Props, detailText?: string) {
  const busy = getBusy(owner);
  const status = new SdkBusyStatus(owner.dialogId, { detailText }, busy?.status, serviceFactory.lang);
  if (busy && status.differsFrom(busy.status)) runInAction(() => (busy.status = status));
}

/**
 * Marks every action of every workbench, then hands the session back to the store. The order
 * matters: the selection is renewed last, from the workbenches that were marked. Without a session
 * there is nothing to do.
 */
function markLaunchersOffline() {
  const { sessionStore } = rootStore;
  const session = sessionStore.getSanitizedSession();
  if (!session) return;
  for (const workbench of session.appWindow.workbenches) {
    for (const action of workbench.actions) action.isOffline = true;
  }
  sessionStore.setSession(session);
  // The selected workbench is still the unmarked one of the session that was replaced.
  const selectedId = sessionStore.selectedWorkbenchStore.workbench?.id;
  // The former selection is found again by its id. If no workbench has that id, the selection
  // becomes undefined.
  sessionStore.setSelectedWorkbench(session.appWindow.workbenches.find(({ id }) => id === selectedId));
}

/**
 * Only passes the wish on. The button stays until a later event or the end of the busy status
 * removes it.
 */
function cancel() {
  loginController.triggerLoaderCancelEvent(rootStore.sessionStore, rootStore.settingsStore);
}
