import { createContext } from 'react';
import type { PageCallbacks } from '@/core/dialogPages/DialogPageProps';
import type { QuarlStore } from '@/core/stores/QuarlStore';
import type { ScopeManager } from '@/quarl/expressions/ScopeManager';
import type { LayoutNode } from './LayoutNode';

export interface EngineContextValue extends PageCallbacks {
  /** The view whose dialog store the nodes below use; none means the page's own. */
  viewId?: string;
  quarlStore: QuarlStore;
  scopeManager: ScopeManager;
  parentNode?: LayoutNode;
}

/** What every node reads from its surroundings. Nodes are only ever drawn inside an `EngineProvider`. */
export const EngineContext = createContext({} as EngineContextValue);
