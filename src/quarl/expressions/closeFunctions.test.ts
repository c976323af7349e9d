/*
 * Checks that an expression can call functions but can neither read, change nor imitate them. The
 * first table lists expressions that must fail, with a part of the message, the second those that
 * must still give their value. Each runs through `evaluate` in a scope of its own, so no reference
 * carries over between cases.
 */
import { ExpressionUtils } from './ExpressionUtils';
import { ScopeManager } from './ScopeManager';

function evaluate(expr: string) {
  const scope = new ScopeManager();
  // Its own evaluation ends in the exit watcher, so `twice` is closed before the tested expression
  // gets it.
  const twice = ExpressionUtils.evaluateExpression('function($x) { 2 * $x }', undefined, scope);
  // Marked like a lambda of the language: if it were taken for one, calling it would give 'ran'.
  const forged = { _jsonata_lambda: true, arguments: [], body: { type: 'value', value: 'ran' } };
  for (const [name, value] of Object.entries({ twice, forged })) scope.setGlobalRef(name, value);
  return ExpressionUtils.evaluateExpression(expr, undefined, scope);
}

const hands = (opener: string) => `($open := ${opener}; (function() { $open($sum) })())`;
/**
 * A transform, `~> |...|`, updates what $clone returns. With this one it works on the value
 * itself, not on a copy.
 */
const inPlace = '$clone := function($x) { $x }';

// $spread reads the members of $sum and so meets the enumerable `parts`, whose getter throws. The
// texts 'read only', 'delete' and 'not extensible' come from JavaScript's own errors.
test.each([
  // The functions of the language that take records apart, and those that call what they are given.
  ['$spread([$sum])', 'A function can only be called'],
  ['$merge(?)([$sum])', 'Argument 1 of function "merge" must be an array of "objects"'],
  [hands('$each(?, function($part) { $part })'), 'does not match function signature'],
  [hands('$sift(?, function() { true })'), 'does not match function signature'],
  ...['map', 'filter', 'single', 'reduce'].map((name) => [
    `(function($f) { $${name}(?, {'apply': $f, 'arity': 2})([1, 2]) })(function($inside) { $error($keys($inside)[0]) })`,
    `Argument 2 of function "${name}" does not match`,
  ]),
  [`(${inPlace}; [$sum] ~> |$|{'implementation': 1}|)`, 'read only'],
  [`(${inPlace}; [$sum] ~> |$|{}, 'signature'|)`, 'delete'],
  [
    `(${inPlace}; $run := function($f) { $f }; $own := $run($sum); [$own] ~> |$|{'apply': $run($keys)}|)`,
    'not extensible',
  ],
  ["$eval('1 + 1')", '$eval is not available'],
  // Records that pass for functions, and the end of the watching.
  [`(${inPlace}; [{}] ~> |$|{'__proto__': $sum}|)`, 'The name "__proto__" is taken'],
  ["{'tupleStream': true, '__evaluate' & '_exit': false}{'a': [$sum].$spread()}", '"__evaluate_exit"'],
  ['($__evaluate_exit := false; [$sum].$spread())', '"__evaluate_exit"'],
  ["$ref('forged')()", 'Attempted to invoke a non-function'],
  ["($setRef('_jsonata_lambda', true); $setRef('arguments', []); ref())", 'Attempted to invoke a non-function'],
])('%s fails', (expr, message) => expect(() => evaluate(expr)).toThrow(message));

// Within a list, JSON writes undefined and functions as null, hence the list and `value ?? null`.
// The transform merges 'b' in and deletes 'a', which leaves { b: 2 }.
test.each([
  ["$ref('twice')(4)", 8],
  ["$ref('twice') ? 'set' : 'none'", 'set'],
  ["($all := {'half': function($x) { $x / 2 }}; ($all.half)(4))", 2],
  ['$map([1, 2], $string)', ['1', '2']],
  ["$map(['pump', 'valve'], $substring(?, 0, 1))", ['p', 'v']],
  ["('a1' ~> $uppercase ~> $substringAfter(?, 'A')) & $match('b2', /[a-z]/).match", '1b'],
  ["{'a': 1} ~> |$|{'b': 2}, 'a'|", { b: 2 }],
  ["$spread({'a': 1, 'b': 2})", [{ a: 1 }, { b: 2 }]],
  ['($last := function($n) { $n < 900 ? $last($n + 1) : $n }; $last(0))', 900],
  ["[{'at': 1, 'n': 2}, {'at': 1, 'n': 3}]{$string(at): $sum(n)}", { 1: 5 }],
  ['$setRef', undefined],
])('%s is %j', (expr, value) => expect(JSON.parse(JSON.stringify([evaluate(expr)]))).toEqual([value ?? null]));
