import { isObject } from '@/core/objectHelpers';
import type { Style } from '@/quarl/platform/PlatformProps';
import { engineComponentFactory } from './engineComponentFactory';
import { LayoutNode } from './LayoutNode';

const noStyle: Style = Object.freeze({});

export const engineStyleUtils = {
  /** One record out of records and lists of records; the later wins. What is no record counts as no style. */
  combineStyles: (first: unknown, second?: unknown) => mergeLeft(flatten(first), flatten(second)),
  mergeLeft,

  /** A layout is a style in which `width` or `height` may be "fill": all the room that the container leaves. */
  getStyleForLayout: (layout: unknown, parentNode?: LayoutNode): Style => {
    if (!isObject(layout) || Object.keys(layout).length === 0) return noStyle;
    const direction =
      LayoutNode.getNearestFlexNode(parentNode)?.props.style?.flexDirection ??
      engineComponentFactory.getPlatformDefaultFlexDirection();
    const along = direction === 'row' || direction === 'row-reverse' ? 'width' : 'height';
    const members = Object.entries(layout).map(([name, value]) =>
      value !== 'fill' ? [name, value] : name === along ? ['flexGrow', 1] : ['alignSelf', 'stretch'],
    );
    return Object.fromEntries(members);
  },
};

const merges = new WeakMap<Style, WeakMap<Style, Style>>();

/** The same two styles always give the same object, so that what draws it can tell that nothing has changed. */
function mergeLeft(first: Style, next: Style): Style {
  if (next === noStyle) return first;
  if (first === noStyle) return next;
  const withFirst = merges.get(first) ?? new WeakMap<Style, Style>();
  const merged = withFirst.get(next) ?? { ...first, ...next };
  merges.set(first, withFirst.set(next, merged));
  return merged;
}

function flatten(style: unknown): Style {
  if (Array.isArray(style)) return style.map(flatten).reduce(mergeLeft, noStyle);
  return isObject(style) && Object.keys(style).length > 0 ? style : noStyle;
}
