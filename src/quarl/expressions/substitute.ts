import { isObject } from '@/core/objectHelpers';
import { hasMembers, isSafeName } from '@/sdk';
import { compile, compiles, isForm } from './compile';
import { isPlainData } from './dataView';
import { ExpressionEvaluator } from './ExpressionEvaluator';
import { type ExpressionInput, visibleRef } from './ExpressionInput';
import { invalidExpression } from './invalidExpression';
import type { ScopeManager } from './ScopeManager';
import { checkTime } from './timeLimit';

/** How many references may lead to one another. More than that is a circle. */
const DEPTH_LIMIT = 40;

/**
 * The value with its `$ref` and `$expr` forms resolved, and those that they lead to. What holds none is handed back as
 * it is, and so is a text that looks like a form and that no document holds.
 */
export function substitute(value: unknown, input: ExpressionInput, depth = 0): unknown {
  if (!needsSubstitution(value)) return value;

  const follow = (form: string, find: () => unknown) => {
    checkTime();
    if (depth >= DEPTH_LIMIT) throw invalidExpression(form, 'The references lead back to themselves');
    return substitute(find(), input, depth + 1);
  };
  const evaluated = (expr: string) => follow(expr, () => ExpressionEvaluator.getValueForExpr(input, expr));
  const referenced = (name: string) => follow(name, () => visibleRef(input.scopeManager.getRef(name)));
  const { heldForms } = input.scopeManager;

  if (typeof value === 'string')
    return heldForms.has(value) ? evaluated(value.startsWith('$ref(') ? value : extractExpr(value)) : value;
  if (Array.isArray(value)) return value.map((item) => substitute(item, input, depth));

  const members = Object.entries(value as object);
  const result: Record<string, unknown> = {};
  for (const [name, member] of members) {
    if (name === '$ref') {
      const record = referenced(String(member));
      // All nodes of one named style get the same object, so that what follows from it is worked out once.
      if (members.length === 1 && isPlainData(record)) return record;
      mergeInto(result, record);
    } else if (name === '$expr') {
      if (heldForms.has(String(member))) mergeInto(result, evaluated(String(member)));
    } else if (isSafeName(name)) result[name] = substitute(member, input, depth);
  }
  return result;
}

/** Lets the forms of a document be resolved, wherever in the rendering references and expressions carry them. */
export function holdFormsOf(document: unknown, scopeManager: ScopeManager) {
  if (typeof document === 'string') for (const form of formsIn(document)) scopeManager.heldForms.add(form);
  if (!hasMembers(document)) return;
  if (typeof document.$expr === 'string') scopeManager.heldForms.add(document.$expr);
  for (const member of Object.values(document)) holdFormsOf(member, scopeManager);
}

/** The text itself if it is a form, and those that it quotes. They must be known before a stored text passes by. */
function formsIn(text: string) {
  const expr = text.startsWith('$expr(') && quotesForm(text) ? extractExpr(text) : text;
  const quoted = quotesForm(expr) && compiles(expr) ? compile(expr).forms : [];
  return isForm(text) ? [text, ...quoted] : quoted;
}

const quotesForm = (text: string) => /['"]\$(ref|expr)/.test(text);

export function needsSubstitution(value: unknown): boolean {
  if (typeof value === 'string') return isForm(value);
  if (Array.isArray(value)) return value.some(needsSubstitution);
  return isPlainData(value) && ('$ref' in value || '$expr' in value || Object.values(value).some(needsSubstitution));
}

/** What stands in "$expr(…)". Quotes around it are dropped only when the rest is an expression by itself. */
export function extractExpr(text: string) {
  const inside = text.slice('$expr('.length, -1);
  const unquoted = inside.slice(1, -1);
  return /^(['"]).*\1$/s.test(inside) && compiles(unquoted) ? unquoted : inside;
}

function mergeInto(result: Record<string, unknown>, members: unknown) {
  for (const record of [members].flat().filter(isObject))
    for (const name of Object.keys(record)) if (isSafeName(name)) result[name] = record[name];
}
