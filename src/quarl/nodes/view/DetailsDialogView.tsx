import { observer } from 'mobx-react-lite';
import { useCallback, useContext, useEffect, useLayoutEffect, useRef } from 'react';
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { focus } from '@/device/focus';
import { FocusPlace } from '@/device/focus/FocusPlace';
import { openLayers } from '@/device/layers/openLayers';
import { pageController } from '@/quarl/controllers/pageController';
import { EngineContext } from '@/quarl/engine/EngineContext';
import { FocusPropertyName } from '@/quarl/platform/PlatformProps';
import type { PageBodyProps } from './PageBodyProps';
import { tellOnce, useRefreshTimer } from './useRefreshTimer';
import { ViewContainer } from './ViewContainer';
import { whenStale } from './whenStale';

/** Shows a view of one record once that has been read. It reads again on demand, and in read mode on a timer. */
export const DetailsDialogView = observer(function DetailsDialogView({
  dialogStore,
  ...attributes
}: PageBodyProps<DetailsDialogStore>) {
  const { onError } = useContext(EngineContext);
  const { isWriteMode, view } = dialogStore.dialog;
  const read = useCallback(
    (report: OnError) => {
      const title = serviceFactory.lang.dialog.errors.errorReadingRecordTitle;
      return pageController.performReadRecord({ dialogStore, title, onError: report });
    },
    [dialogStore],
  );

  useEffect(() => whenStale(dialogStore, () => void read(onError)), [dialogStore, read, onError]);
  const timedReads = useRef(0);
  const readOnTimer = useCallback(() => {
    // An entry of an open menu is meant for the record beneath it. "My current job" may be another one after a read.
    if (openLayers.topWindow) return dialogStore.setRefreshTriggerByTimer(false);
    // Android sends five requests to one server at once. On a slow line a save would have to wait for these.
    if (timedReads.current === 2) return;
    timedReads.current++;
    void read(tellOnce(dialogStore, onError)).finally(() => timedReads.current--);
  }, [dialogStore, read, onError]);
  useRefreshTimer(dialogStore, isWriteMode ? undefined : readOnTimer);

  const returnToEdit = useRef<() => void>(undefined);
  // "Edit" goes with the read mode, and comes back with it.
  useLayoutEffect(() => {
    if (isWriteMode) return undefined;
    return () => {
      returnToEdit.current = focus.remember();
    };
  }, [isWriteMode]);
  useEffect(() => {
    if (!isWriteMode) returnToEdit.current?.();
  }, [isWriteMode]);

  if (!dialogStore.record) return null;
  return (
    <FocusPropertyName value={isWriteMode ? view.focusPropertyName : undefined}>
      <FocusPlace content={isWriteMode} />
      <ViewContainer {...attributes} />
    </FocusPropertyName>
  );
});
