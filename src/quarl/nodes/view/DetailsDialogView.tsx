import { observer } from 'mobx-react-lite';
import { useCallback, useContext, useEffect } from 'react';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { EngineContext } from '@/quarl/engine/EngineContext';
import { FocusPropertyName } from '@/quarl/platform/PlatformProps';
import type { PageBodyProps } from './PageBodyProps';
import { useRefreshTimer } from './useRefreshTimer';
import { ViewContainer } from './ViewContainer';
import { whenStale } from './whenStale';

/** Shows a view of one record once that has been read. It reads again on demand, and in read mode on a timer. */
export const DetailsDialogView = observer(function DetailsDialogView({
  dialogStore,
  ...attributes
}: PageBodyProps<DetailsDialogStore>) {
  const { onError } = useContext(EngineContext);
  const read = useCallback(() => {
    const title = serviceFactory.lang.dialog.errors.errorReadingRecordTitle;
    void pageController.performReadRecord({ dialogStore, title, onError });
  }, [dialogStore, onError]);

  useEffect(() => whenStale(dialogStore, read), [dialogStore, read]);
  useRefreshTimer(dialogStore, dialogStore.dialog.isWriteMode ? undefined : read);

  if (!dialogStore.record) return null;
  const { isWriteMode, view } = dialogStore.dialog;
  return (
    <FocusPropertyName value={isWriteMode ? view.focusPropertyName : undefined}>
      <ViewContainer {...attributes} />
    </FocusPropertyName>
  );
});
