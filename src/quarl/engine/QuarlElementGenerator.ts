import { createElement, type ReactNode } from 'react';
import { isObject } from '@/core/objectHelpers/isObject';
import { engineComponentFactory } from './engineComponentFactory';

/** The attributes that hold nodes. Every other one stays data. */
const nodeAttributes = ['children', 'elseChildren', 'rows'];

/** One tree always gives the same elements, so that drawing its page again passes over all its nodes. */
const generated = new WeakMap<object, ReactNode>();

const withReferences = new WeakSet<object>();

export const QuarlElementGenerator = {
  generate(tree: unknown): ReactNode {
    if (typeof tree !== 'object' || tree === null) throw new Error('There is no document to draw');
    if (!generated.has(tree)) generated.set(tree, elementsOf(tree));
    return generated.get(tree);
  },
};

/** Whether the rest of the document may depend on these elements, so that they must be drawn even out of sight. */
export const definesReferences = (content: unknown): boolean =>
  Array.isArray(content) ? content.some(definesReferences) : isObject(content) && withReferences.has(content);

function elementsOf(content: unknown, key?: number): ReactNode {
  if (Array.isArray(content)) return content.map(elementsOf);
  if (!isObject(content)) return content as ReactNode;

  const [kind = ''] = Object.keys(content);
  const Node = engineComponentFactory.getAbstractComponent(kind);
  if (!Node) throw new Error(`There is no node kind "${kind}"`);
  const attributes = content[kind];
  // React would take attributes named `key` and `ref` as meant for itself.
  const props: Record<string, unknown> = { ...(isObject(attributes) && attributes), key, ref: undefined };
  for (const name of nodeAttributes) if (name in props) props[name] = elementsOf(props[name]);
  const element = createElement(Node, props);
  const isGlobalRef =
    kind === 'ref' && props.name && (props.value || props.expr) && (!props.children || props.scope === 'global');
  if (isGlobalRef || nodeAttributes.some((name) => definesReferences(props[name]))) withReferences.add(element);
  return element;
}
