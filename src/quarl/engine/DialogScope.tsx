import { type ReactNode, useContext, useMemo } from 'react';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { EngineContext } from './EngineContext';

/** Has the nodes inside look for their views in this dialog before they look in the rest of the page. */
export function DialogScope({ dialogStore, children }: { dialogStore: DialogStore; children?: ReactNode }) {
  const around = useContext(EngineContext);
  const quarlStore = useMemo(() => around.quarlStore.within(dialogStore), [around.quarlStore, dialogStore]);
  const context = useMemo(() => ({ ...around, quarlStore }), [around, quarlStore]);
  return <EngineContext value={context}>{children}</EngineContext>;
}
