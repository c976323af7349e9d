import { createElement, type ReactNode } from 'react';
import { isObject } from '@/core/objectHelpers';
import { engineComponentFactory } from './engineComponentFactory';
import { soundAttributes } from './soundAttributes';
import { writesGlobalReference } from './writesGlobalReference';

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
  Array.isArray(content) ? content.some(definesReferences) : withReferences.has(content as object);

/** These draw a text by themselves. For all others it stands for a text node, since a phone shows none outside one. */
const textKinds = new Set(['text', 'action']);

function elementsOf(content: unknown, isInText = false, key?: number): ReactNode {
  if (Array.isArray(content)) return content.map((each, index) => elementsOf(each, isInText, index));
  if (!isObject(content)) {
    const isText = typeof content === 'number' || (typeof content === 'string' && content !== '');
    return isText && !isInText ? elementsOf({ text: { children: content } }, false, key) : (content as ReactNode);
  }

  const kind = Object.keys(content)[0] ?? '';
  const Node = engineComponentFactory.getAbstractComponent(kind);
  if (!Node) throw new Error(`There is no node kind "${kind}"`);
  // React would take attributes named `key` and `ref` as meant for itself. Even for an empty `ref` it gives each
  // node a copy of the properties, and the rows of a list could not share what these come to.
  const { ref: _ref, ...props }: Record<string, unknown> = { ...soundAttributes(content[kind]), key };
  // These three attributes hold nodes. Every other one stays data.
  if (props.children) props.children = elementsOf(props.children, textKinds.has(kind));
  if (props.elseChildren) props.elseChildren = elementsOf(props.elseChildren);
  if (props.rows) props.rows = elementsOf(props.rows);

  const element = createElement(Node, props);
  const holdsReferences =
    definesReferences(props.children) || definesReferences(props.elseChildren) || definesReferences(props.rows);
  if (holdsReferences || (kind === 'ref' && writesGlobalReference(props))) withReferences.add(element);
  return element;
}
