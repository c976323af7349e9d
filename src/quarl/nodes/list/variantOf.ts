/*
 * Chooses the component that draws a list, from the node's attributes, the device and whether the
 * query is maintainable. The name is settled first and then looked up in the table, and callers
 * must be ready for undefined.
 */
import type { ComponentType } from 'react';
import type { QuarlGlobals } from '@/core/stores/QuarlStore';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { ListAttributes } from '@/quarl/platform/listProps';
import { CompactListVariant } from './CompactListVariant';
import { DefaultListVariant } from './DefaultListVariant';
import { GridListVariant } from './GridListVariant';
import type { VariantProps } from './ListPage';
import { MaintainableListVariant } from './MaintainableListVariant';

const variants = new Map<string, ComponentType<VariantProps>>([
  ['compact', CompactListVariant],
  ['default', DefaultListVariant],
  ['grid', GridListVariant],
  ['maintainable', MaintainableListVariant],
]);

/** None for a name that is no variant's. */
export function variantOf(attributes: ListAttributes, globals: QuarlGlobals, isMaintainable: boolean) {
  const name = variantNameOf(attributes, globals, isMaintainable);
  // On a platform that has no maintainable list, the default one takes its place.
  const isMissing = name === 'maintainable' && !engineComponentFactory.getPlatformComponent('maintainableList');
  return variants.get(isMissing ? 'default' : name);
}

function variantNameOf({ type, portrait, landscape }: ListAttributes, globals: QuarlGlobals, isMaintainable: boolean) {
  // A browser ignores type and portrait. Elsewhere the attribute for the current orientation comes
  // first, then type: with landscape 'grid', type 'compact' and no portrait, an upright device
  // gets 'compact'.
  if (globals.isBrowser) return isMaintainable ? 'maintainable' : landscape || 'default';
  return (globals.device.orientation === 'LANDSCAPE' ? landscape : portrait) || type || 'default';
}
