/*
 * Turns a tree of markup elements into the node data of a Quarl document. `toNodes` walks siblings
 * and sends each to `toWhen` or `toNode`; containers and conditions call back into it for their
 * children. On the way down, `around` hands over the inherited text looks and the direction of the
 * nearest container. Markup that can't be mapped throws `UnknownMarkup`, which nothing here
 * catches, so one bad element fails the whole conversion.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import { conditions } from './conditions';
import { type Looks, looksOf } from './looksOf';
import { UnknownMarkup } from './UnknownMarkup';
import type { YarrowElement } from './YarrowElement';

/** What an element takes from those around it. */
interface Surroundings {
  text: Looks;
  isInRow: boolean;
}

const TOUCH_TARGET = { minWidth: 44, minHeight: 44, justifyContent: 'center' };
const IMAGE_SIZE = 24;

export function toNodes(elements: YarrowElement[], around: Surroundings): QuarlNodeData[] {
  return elements.map((element) => {
    const node = element.name === 'when' ? toWhen(element, around) : toNode(element, around);
    // Qualifiers wrap the finished node in a condition of its own, so a qualified `when` ends up
    // as two nested conditions.
    const expr = conditions.ofQualifiers(element.qualifiers);
    return expr ? { when: { assert: { expr }, children: [node] } } : node;
  });
}

function toWhen(element: YarrowElement, around: Surroundings) {
  // Several `else` elements join in order into one branch; without any, `elseChildren` is an empty
  // list.
  const otherwise = element.children.filter(({ name }) => name === 'else').flatMap(({ children }) => children);
  const children = element.children.filter(({ name }) => name !== 'else');
  return {
    when: {
      assert: { expr: conditions.ofProperty(required(element, 'property'), element.attributes) },
      children: toNodes(children, around),
      elseChildren: toNodes(otherwise, around),
    },
  };
}

function toNode(element: YarrowElement, around: Surroundings): QuarlNodeData {
  const { name, attributes, children } = element;
  const own = looksOf(attributes, around.isInRow);
  // Later spreads win: an element's own text looks override the inherited ones.
  const text = { ...around.text, ...own.text };
  // Nothing shrinks by itself on a device: a long text would push its neighbours off the screen.
  const box = around.isInRow ? { flexShrink: 1, ...own.box } : own.box;

  // A button with children becomes a container; one without falls through to `toButton`.
  if (name === 'box' || name === 'column' || name === 'row' || (name === 'button' && children.length > 0)) {
    const isInRow = name === 'row' || attributes.orientation === 'horizontal';
    const style = {
      flexDirection: isInRow ? 'row' : 'column',
      ...(name === 'button' && { ...TOUCH_TARGET, alignItems: 'center' }),
      ...box,
    };
    return framed(element, style, toNodes(children, { text, isInRow }));
  }
  // Only leaves get this far, so a child here would be lost silently if this didn't throw.
  if (children[0]) throw new UnknownMarkup(`unknown element <${children[0].name}> in <${name}>`);

  switch (name) {
    case 'text':
    case 'label':
      return attributes.action ? framed(element, box, [toLabel(element, text)]) : toLabel(element, { ...box, ...text });
    case 'property':
      // In a row, a property without a width takes the free space, unless its own `flexGrow` in
      // `box` says otherwise.
      return toProperty(element, around.isInRow && !box.width ? { flexGrow: 1, ...box } : box, text);
    case 'image':
      // Takes `own.box`, without the `flexShrink` added for rows, so images keep their size.
      return toImage(element, own.box, text);
    case 'button':
      return toButton(element, box);
    default:
      throw new UnknownMarkup(`unknown element <${name}>`);
  }
}

/** A box, or an action in its place if the element names one. */
function framed({ attributes }: YarrowElement, style: object, children: QuarlNodeData[]): QuarlNodeData {
  const { action: id, description: accessibilityLabel } = attributes;
  if (!id) return { box: { style, children } };
  return { action: { id, type: 'custom', accessibilityLabel, style: { ...TOUCH_TARGET, ...style }, children } };
}

function toLabel(element: YarrowElement, style: Looks) {
  // An empty text still counts as a text; only a missing one calls for a property.
  if (element.text !== undefined) return { label: { value: element.text, style } };
  return { label: { propertyName: required(element, 'property'), style } };
}

function toProperty(element: YarrowElement, box: Looks, text: Looks) {
  const property = { property: { name: required(element, 'name'), style: text } };
  return element.attributes.action || Object.keys(box).length > 0 ? framed(element, box, [property]) : property;
}

function toImage(element: YarrowElement, box: Looks, text: Looks) {
  const source = required(element, 'src');
  // A numeric width alone makes a square: width 40 gives 40 by 40. A width of '50%' gets height
  // 24, and neither gives 24 by 24.
  const height = box.height ?? (typeof box.width === 'number' ? box.width : IMAGE_SIZE);
  // Stays undefined for a growing or stretched image, because a fixed width would work against the
  // layout.
  const width = box.width ?? (box.flexGrow || box.alignSelf === 'stretch' ? undefined : height);
  const image = source.startsWith('icon:')
    ? {
        source,
        iconProps: { size: typeof height === 'number' ? height : IMAGE_SIZE, ...(text.color && { color: text.color }) },
      }
    : { source, resizeMode: element.attributes.resizeMode ?? 'contain' };
  return framed(element, { alignItems: 'center', justifyContent: 'center', ...box, width, height }, [{ image }]);
}

function toButton(element: YarrowElement, box: Looks) {
  const button = { id: required(element, 'action'), type: 'button', ...(element.text && { buttonText: element.text }) };
  return { box: { style: box, children: [{ action: button }] } };
}

function required({ name, attributes }: YarrowElement, attribute: string) {
  const value = attributes[attribute];
  // An empty value counts as missing too.
  if (!value) throw new UnknownMarkup(`<${name}> without "${attribute}"`);
  return value;
}
