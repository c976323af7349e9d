import { bindings } from './bindings';
import { watchers } from './closeFunctions';
import { compile } from './compile';
import { disarm } from './disarm';
import { type ExpressionInput, visibleInput } from './ExpressionInput';
import { invalidExpression } from './invalidExpression';

type Bindings = Record<string, unknown>;

export const ExpressionEvaluator = {
  getValueForExpr(input: ExpressionInput | undefined, expr: string | undefined, extra?: Bindings): unknown {
    if (!input || !expr) return undefined;
    try {
      const { expression, forms } = compile(expr);
      for (const form of forms) input.scopeManager.heldForms.add(form);
      const run = { ...input, sources: [forms] };
      return disarm(expression.evaluate(visibleInput(run), ExpressionEvaluator.mergeBindings(extra, run, expr)), run);
    } catch (failure) {
      throw invalidExpression(expr, failure);
    }
  },

  mergeBindings(extra: Bindings | undefined, input: ExpressionInput, expr: string) {
    const bound: Bindings = { ...watchers };
    for (const name of compile(expr).names) if (Object.hasOwn(bindings, name)) bound[name] = bindings[name]?.(input);
    return Object.assign(bound, extra);
  },
};
