import { type ReactNode, useContext, useMemo } from 'react';
import { EngineContext } from './EngineContext';

/** Has the nodes inside use the dialog store of one view. They draw again only when the view is another. */
export function ViewScope({ viewId, children }: { viewId?: string; children?: ReactNode }) {
  const around = useContext(EngineContext);
  const context = useMemo(() => ({ ...around, viewId }), [around, viewId]);
  return <EngineContext value={context}>{children}</EngineContext>;
}
