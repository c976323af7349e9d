import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { QuarlGlobals } from '@/core/stores/QuarlStore';
import { isInnerName } from './closeFunctions';
import { dataView, isPlainData } from './dataView';
import type { ScopeManager } from './ScopeManager';

/** What an expression is evaluated against. The expression itself only ever sees `visibleInput` of it. */
export interface ExpressionInput {
  modelStore?: DialogStore;
  scopeManager: ScopeManager;
  globals?: QuarlGlobals;
  /** Where the forms in an expression's value may come from: its own texts, and the references that it has read. */
  sources?: unknown[];
}

export function visibleInput(input: ExpressionInput) {
  const allRefs = () => {
    const refs = {};
    for (const [name, value] of Object.entries(input.scopeManager.allRefs).filter(([name]) => !isInnerName(name)))
      Object.defineProperty(refs, name, { enumerable: true, get: () => readRef(input, value) });
    return refs;
  };
  return {
    get modelStore() {
      return dataView(observedStore(input));
    },
    get _() {
      return dataView(observedStore(input)?.dialog);
    },
    get ref() {
      return allRefs();
    },
    get globals() {
      return dataView(input.globals);
    },
    get scopeManager() {
      return { allRefs: allRefs() };
    },
  };
}

/** The engine binds models as references too. What documents and expressions made is data already. */
export const visibleRef = (value: unknown) => (isPlainData(value) && !holdsInnerName(value) ? value : dataView(value));

const harmless = new WeakSet<object>();

/** Only documents can hold one, since expressions make no such record. A view leaves it out. */
function holdsInnerName(value: unknown): boolean {
  if (!(Array.isArray(value) || isPlainData(value)) || harmless.has(value)) return false;
  const isFound = Object.entries(value).some(([name, member]) => isInnerName(name) || holdsInnerName(member));
  if (!isFound) harmless.add(value);
  return isFound;
}

export function readRef({ sources }: ExpressionInput, value: unknown) {
  sources?.push(value);
  return visibleRef(value);
}

/** The SDK's models are not observable, so whoever reads them follows the store's stamp. */
export function observedStore({ modelStore }: Pick<ExpressionInput, 'modelStore'>) {
  return modelStore?.dataChange ? modelStore : undefined;
}
