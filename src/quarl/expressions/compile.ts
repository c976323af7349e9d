import jsonata from 'jsonata';
import { hasMembers } from '@/sdk';
import { codeOf } from './dataView';

interface Compiled {
  expression: jsonata.Expression;
  /** The names after a "$" in the text. A bound value counts as read, so no others are bound. */
  names: string[];
  /** The texts in it that its value may hold as forms. */
  forms: string[];
}

type SyntaxNode = Record<string, unknown>;

const MOST_KEPT = 5000;
const kept = new Map<string, Compiled>();

export const isForm = (text: string) => text.startsWith('$ref(') || text.startsWith('$expr(');

export function compile(text: string): Compiled {
  let compiled = kept.get(text);
  if (!compiled) {
    compiled = compileAnew(text);
    if (kept.size >= MOST_KEPT) kept.clear();
    kept.set(text, compiled);
  }
  return compiled;
}

export function compiles(text: string) {
  try {
    compile(text);
    return true;
  } catch {
    return false;
  }
}

function compileAnew(text: string): Compiled {
  const expression = jsonata(text);
  const nodes = [...nodesOf(expression.ast())];
  writeCodedValuesAsCodes(expression, nodes);
  const texts = nodes.filter(({ type }) => type === 'string').map(({ value }) => String(value));
  return {
    expression,
    names: [...new Set(text.match(/\$\w+/g))].map((name) => name.slice(1)),
    forms: texts.includes('$expr') ? texts : texts.filter(isForm),
  };
}

function nodesOf(tree: unknown, found = new Set<SyntaxNode>()) {
  if (!hasMembers(tree) || found.has(tree)) return found;
  found.add(tree);
  for (const branch of Object.values(tree)) nodesOf(branch, found);
  return found;
}

const { implementation: asText } = jsonata('$string').evaluate({}) as {
  implementation: (value: unknown, isPretty?: boolean) => string | undefined;
};

/** The language writes every record as its JSON. It lets `$string` be replaced, but not "&": that is made to call it. */
function writeCodedValuesAsCodes(expression: jsonata.Expression, nodes: SyntaxNode[]) {
  const string = (value: unknown, isPretty?: boolean) => asText(codeOf(value) ?? value, isPretty);
  expression.registerFunction('string', string, '<x-b?:s>');
  const throughString = (operand: unknown) => ({
    type: 'function',
    procedure: { type: 'variable', value: 'string' },
    arguments: [operand],
  });
  for (const node of nodes.filter(({ type, value }) => type === 'binary' && value === '&'))
    Object.assign(node, { lhs: throughString(node.lhs), rhs: throughString(node.rhs) });
}
