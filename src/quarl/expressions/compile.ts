import { format } from 'date-fns/format';
import jsonata from 'jsonata';
import { hasMembers } from '@/sdk';
import { withoutInnerName } from './closeFunctions';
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
  const names = [...new Set(text.match(/\$\w+/g))].map((name) => name.slice(1));
  names.forEach(withoutInnerName);
  expression.registerFunction('string', asText, '<x-b?:s>');
  expression.registerFunction('now', writeNow, '<s?s?:s>');
  expression.registerFunction('formatNumber', writeNumber, '<n-so?:s>');
  expression.registerFunction('eval', refuseEval);
  nodes.forEach(writeOperands);
  nodes.forEach(closeSideDoors);
  const texts = nodes.filter(({ type }) => type === 'string').map(({ value }) => String(value));
  return { expression, names, forms: texts.includes('$expr') ? texts : texts.filter(isForm) };
}

function nodesOf(tree: unknown, found = new Set<SyntaxNode>()) {
  if (!hasMembers(tree) || found.has(tree)) return found;
  found.add(tree);
  for (const branch of Object.values(tree)) nodesOf(branch, found);
  return found;
}

const { implementation: asJson } = jsonata('$string').evaluate({}) as {
  implementation: (value: unknown, isPretty?: boolean) => string | undefined;
};

/** The language writes every record as its JSON, also a coded value. */
const asText = (value: unknown, isPretty = false) => asJson(codeOf(value) ?? value, isPretty);

const { implementation: writeMoment } = jsonata('$fromMillis').evaluate({}) as {
  implementation: (millis: number, picture?: string, zone?: string) => string;
};

/** The language tells the time of UTC. In an American evening its date would be tomorrow's. */
function writeNow(picture?: string, zone?: string) {
  const now = new Date();
  if (!picture && !zone) return format(now, "yyyy-MM-dd'T'HH:mm:ss.SSSXXX");
  return writeMoment(now.getTime(), picture, zone ?? format(now, 'xx'));
}

const { implementation: writePositive } = jsonata('$formatNumber').evaluate({}) as {
  implementation: (value?: number, picture?: string, options?: object) => string | undefined;
};

/** With an exponent, as in "0.0e0", the language's own ends for positive numbers only. */
function writeNumber(value = NaN, picture = '', options?: object) {
  if (Number.isNaN(value)) return undefined;
  if (value > 0 || !/[0#]e0/.test(picture)) return writePositive(value, picture, options);
  const [positive = '', negative] = picture.split(';');
  if (value < 0) return (negative ? '' : '-') + writePositive(-value, negative ?? positive, options);
  const digits = /^[^.e]*/.exec(positive)![0].split('0').length - 1;
  return writePositive(10 ** (digits - 1), positive, options)?.replace('1', '0');
}

const literals: unknown[] = ['string', 'number', 'value'];

/** The language lets `$string` be replaced, but not "&", which also writes nothing for an empty value. */
function writeOperands(node: SyntaxNode) {
  const written = (operand: SyntaxNode) =>
    literals.includes(operand.type) ? operand : callOf((value) => (value === null ? '' : asText(value)), operand);
  if (node.type === 'binary' && node.value === '&')
    Object.assign(node, { lhs: written(node.lhs as SyntaxNode), rhs: written(node.rhs as SyntaxNode) });
}

/** The ways around the closing of functions: a record that passes for one, and a call that checks nothing. */
function closeSideDoors(node: SyntaxNode) {
  const isRecord = Array.isArray(node.lhs);
  if (isRecord) node.lhs = (node.lhs as unknown[][]).map(([name, value]) => [callOf(withoutInnerName, name), value]);

  // A partial call hands on whatever it is given. So it gets a function that makes a whole call.
  if (node.type === 'partial') {
    const values = (node.arguments as unknown[]).map((_, at) => ({ type: 'variable', value: ` ${at}` }));
    const body = { type: 'function', procedure: node.procedure, arguments: values };
    node.procedure = { type: 'lambda', arguments: values, body };
  }
}

/** The function stands in the tree itself: under a name, a document could put its own in the place. */
const callOf = (run: (value: unknown) => unknown, operand: unknown) => ({
  type: 'function',
  procedure: { type: 'value', value: run },
  arguments: [operand],
});

/** It would run a text that has not come through here. */
function refuseEval() {
  throw new Error('$eval is not available');
}
