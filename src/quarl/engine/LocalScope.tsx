import { type ReactNode, useContext, useMemo } from 'react';
import { EngineContext } from './EngineContext';

/** Gives the nodes inside, and only them, one more reference. They draw again only when its value is another. */
export function LocalScope({ name, value, children }: { name: string; value: unknown; children?: ReactNode }) {
  const around = useContext(EngineContext);
  const context = useMemo(
    () => ({ ...around, scopeManager: around.scopeManager.newScopeWithLocal(name, value) }),
    [around, name, value],
  );
  return <EngineContext value={context}>{children}</EngineContext>;
}
