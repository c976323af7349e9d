import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { QuarlGlobals } from '@/core/stores/QuarlStore';
import { dataView, isPlainData } from './dataView';
import type { ScopeManager } from './ScopeManager';

/** What an expression is evaluated against. The expression itself only ever sees `visibleInput` of it. */
export interface ExpressionInput {
  modelStore?: DialogStore;
  scopeManager: ScopeManager;
  globals?: QuarlGlobals;
}

export function visibleInput(input: ExpressionInput) {
  const allRefs = () =>
    Object.fromEntries(Object.entries(input.scopeManager.allRefs).map(([name, value]) => [name, visibleRef(value)]));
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
export const visibleRef = (value: unknown) => (isPlainData(value) ? value : dataView(value));

/** The SDK's models are not observable, so whoever reads them follows the store's stamp. */
export function observedStore({ modelStore }: Pick<ExpressionInput, 'modelStore'>) {
  return modelStore?.dataChange ? modelStore : undefined;
}
