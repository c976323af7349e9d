/** What Hermes, which runs the app on phones, lacks, though browsers and Node have it. */
const missing = new Set(['toSorted', 'Object.groupBy', 'Map.groupBy', 'Array.fromAsync']);
const iteratorHelpers = new Set('map filter take drop flatMap reduce toArray forEach some every find'.split(' '));

const create = (context) => ({
  MemberExpression({ object, property }) {
    const { name } = property;
    const isMissing = missing.has(name) || missing.has(`${object.name}.${name}`);
    if (isMissing || (iteratorHelpers.has(name) && isIterator(object)))
      context.report({ node: property, message: `Phones have no "${name}" here` });
  },
  Literal(node) {
    // Safari learned it with 16.4. Before that it runs no script that holds one, and the page stays empty.
    if (/\(\?<[=!]/.test(node.regex?.pattern)) context.report({ node, message: 'Older iPhones cannot look behind' });
  },
});

/** "map.values()" is one, "Object.values(map)" a list. */
function isIterator({ type, callee, arguments: given }) {
  const name = type === 'CallExpression' ? callee.property?.name : undefined;
  return name === 'matchAll' || (['values', 'keys', 'entries'].includes(name) && given.length === 0);
}

export default { meta: { name: 'phones' }, rules: { missing: { create } } };
