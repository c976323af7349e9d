/*
 * Evaluates one expression against the stores and references of its input. The text is compiled,
 * its forms are registered with the scope, the names it uses are bound, and the result passes
 * through `disarm` and `withoutNoise`, all under a time limit. A failure at a value gives
 * undefined if a stumbling block was met on the way; others are thrown with the expression's text.
 */
import { isObject } from '@/core/objectHelpers';
import { bindings } from './bindings';
import { watchers } from './closeFunctions';
import { compile } from './compile';
import { countStumblingBlocks } from './dataView';
import { disarm } from './disarm';
import { type ExpressionInput, visibleInput } from './ExpressionInput';
import { invalidExpression } from './invalidExpression';
import { withinTimeLimit } from './timeLimit';
import { withoutNoise } from './withoutNoise';

type Bindings = Record<string, unknown>;

export const ExpressionEvaluator = {
  getValueForExpr(input: ExpressionInput | undefined, expr: string | undefined, extra?: Bindings): unknown {
    if (!input || !expr) return undefined;
    // Taken first, since only a block met during this evaluation may excuse its failure.
    const blocksBefore = countStumblingBlocks();
    try {
      const { expression, forms } = compile(expr);
      for (const form of forms) input.scopeManager.heldForms.add(form);
      // Each run has its own `sources`. `readRef` adds the references that are read, so `disarm`
      // must come after the evaluation.
      const run = { ...input, sources: [forms] };
      const bound = ExpressionEvaluator.mergeBindings(extra, run, expr);
      return withinTimeLimit(() => withoutNoise(disarm(expression.evaluate(visibleInput(run), bound), run)));
    } catch (failure) {
      // The failure would take the form away, with all that was entered.
      if (countStumblingBlocks() > blocksBefore && isFailureAtValue(failure)) return undefined;
      throw invalidExpression(expr, failure);
    }
  },

  // `extra` is assigned last and wins over a binding of the same name.
  mergeBindings(extra: Bindings | undefined, input: ExpressionInput, expr: string) {
    const bound: Bindings = { ...watchers };
    for (const name of compile(expr).names) if (Object.hasOwn(bindings, name)) bound[name] = bindings[name]?.(input);
    return Object.assign(bound, extra);
  },
};

/** The language names the value that a function or an operator cannot take, but not when it sorts a list. */
const isFailureAtValue = (failure: unknown) => isObject(failure) && ('value' in failure || failure.code === 'D3070');
