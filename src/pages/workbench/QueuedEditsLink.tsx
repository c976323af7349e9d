/*
 * Draws a line about edits that wait to be sent, and opens the briefcase at their tab when
 * pressed. useCount starts a query when the line is mounted and when the session changes, and
 * keeps the answer as state. countQueuedEdits spares the server that query if the session has no
 * briefcase. Until an answer arrives nothing is drawn, so the line may appear some time after the
 * launchers.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, Text } from 'react-native';
import { Icon } from '@/components/kit';
import { touchTarget } from '@/components/kit/contract';
import { constants, defaultPromiseHandler, type PageCallbacks, rootStore, serviceFactory } from '@/core/zucore';
import { Brisvane, type Session, TypeNames } from '@/sdk';
import { GenericDialogDelegateTools } from '@/sdk/offline';
import { openBriefcase, QUEUED_EDITS_TAB } from './openBriefcase';

/**
 * A line that leads to what waits to be sent, if anything does. A session may have ended before its "Sync". It stands
 * below the launchers, so that none moves under a finger when it appears.
 */
export const QueuedEditsLink = observer(function QueuedEditsLink(page: PageCallbacks) {
  const { sessionStore, themeStore } = rootStore;
  const count = useCount(sessionStore.session);
  // Stands after useCount, since React needs the same hooks to run on each drawing. A 0 may also
  // mean that the answer is still on its way.
  if (!count) return null;
  const { lang } = serviceFactory;
  const { fonts, navigationBarBackgroundColor, navigationBarMenuIconColor: color } = themeStore.getSanitizedTheme();
  return (
    <Pressable
      role="button"
      onPress={() => void openBriefcase(page, QUEUED_EDITS_TAB)}
      style={{ ...row, backgroundColor: navigationBarBackgroundColor }}
    >
      <Text style={{ ...fonts.default, color, flex: 1 }}>
        {lang.formatString(lang.ruk.briefcase.queuedEdits, count)}
      </Text>
      <Icon name="chevron-right" size={24} contextStyles={{ icon: { color } }} />
    </Pressable>
  );
});

/** Read anew whenever the launchers appear. */
function useCount(session: Session | null | undefined) {
  const [count, setCount] = useState(0);
  useEffect(() => {
    // Belongs to this run of the effect. Its cleanup clears it, so an answer that comes after the
    // session has changed or the line has gone is dropped and cannot replace a newer one.
    let isShown = true;
    // If the query fails, setCount is not called and the count stays as it was.
    if (session) void defaultPromiseHandler(countQueuedEdits(session).then((found) => isShown && setCount(found)));
    return () => void (isShown = false);
  }, [session]);
  return count;
}

async function countQueuedEdits({ tenantId, id, appWindow }: Session) {
  // Without the briefcase among the session's workbenches the line would lead nowhere. A missing
  // `appWindow` ends here as well.
  if (!appWindow?.workbenches.some((workbench) => workbench.id === constants.routes.BRIEFCASE_MANAGER)) return 0;
  const { records } = await Brisvane.dialogApi.getRecords(
    tenantId,
    id,
    GenericDialogDelegateTools.BRIEFCASE_COMMENTS_DIALOG_ID,
    { type: TypeNames.QueryParametersTypeName, fetchDirection: 'FORWARD', fetchMaxRecords: 1 },
  );
  return records.length;
}

/**
 * The minimum height keeps the line easy to hit even if its text is small.
 */
const row = { flexDirection: 'row', alignItems: 'center', minHeight: touchTarget, paddingHorizontal: 16 } as const;
