/*
 * Resolves references, evaluates expressions and substitutes values for one node of a rendering.
 * The caller passes the node's `Place`, from which the evaluator's input is built, with the
 * globals taken from the Quarl store if there is one. An assertion goes through getRef, which
 * either evaluates an expression or looks a name up in the scope.
 */
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { QuarlStore } from '@/core/stores/QuarlStore';
import { ExpressionEvaluator } from './ExpressionEvaluator';
import { asRegEx, getMatchesByPattern, getMatchesByTarget } from './namePatterns';
import type { ScopeManager } from './ScopeManager';
import { extractExpr, needsSubstitution, substitute } from './substitute';
import { withinTimeLimit } from './timeLimit';

export interface Assertion {
  refName?: string;
  expr?: string;
}

interface Substitution {
  param: unknown;
  scopeManager: ScopeManager;
  modelStore?: DialogStore;
  quarlStore?: QuarlStore;
}

/** Where a node stands: the store of its view, its references, its rendering. */
type Place = [modelStore: DialogStore | undefined, scopeManager: ScopeManager, quarlStore?: QuarlStore];

export const ExpressionUtils = {
  getRef(refName: string | undefined, expr: string | undefined, ...place: Place): unknown {
    // An expression wins over a name, and an empty one counts as none.
    if (expr) return ExpressionUtils.evaluateExpression(expr, ...place);
    // A stored false, zero or empty text comes back as undefined, since the scope counts these as
    // absent.
    return refName ? place[1].getRef(refName) : undefined;
  },

  evaluateExpression: (expr: string, ...[modelStore, scopeManager, quarlStore]: Place) =>
    ExpressionEvaluator.getValueForExpr({ modelStore, scopeManager, globals: quarlStore?.globals }, expr),

  // With no assertion the answer is true, but one with neither name nor expression yields
  // undefined, which counts as false.
  evalAssertion: (assert: Assertion | undefined, ...place: Place): unknown =>
    assert ? ExpressionUtils.getRef(assert.refName, assert.expr, ...place) : true,

  getValueForSubstitution: ({ param, scopeManager, modelStore, quarlStore }: Substitution) =>
    withinTimeLimit(() => substitute(param, { modelStore, scopeManager, globals: quarlStore?.globals })),
  needsSubstitution,
  extractExpr,
  asRegEx,
  getMatchesByTarget,
  getMatchesByPattern,

  // For documents and products that build on this; nothing here calls these.
  setGlobalRef(name: string | undefined, value: unknown, scopeManager: ScopeManager) {
    // Scopes made by newScopeWithLocal share one global map, so the value is seen beyond this
    // node.
    if (name) scopeManager.setGlobalRef(name, value);
  },
  getRefByName: (name: string, scopeManager: ScopeManager) => scopeManager.getRef(name),
  substituteValues(record: object, scopeManager: ScopeManager, modelStore?: DialogStore, quarlStore?: QuarlStore) {
    const input = { modelStore, scopeManager, globals: quarlStore?.globals };
    return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, substitute(value, input)]));
  },
  resolveRefType: (modelStore?: DialogStore) => modelStore?.dialog,
};
