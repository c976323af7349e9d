import type { ComponentType } from 'react';
import type { QuarlGlobals } from '@/core/stores/QuarlStore';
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
export function variantOf(
  { type, portrait, landscape }: ListAttributes,
  globals: QuarlGlobals,
  isMaintainable: boolean,
) {
  if (globals.isBrowser) return variants.get(isMaintainable ? 'maintainable' : landscape || 'default');
  return variants.get((globals.device.orientation === 'LANDSCAPE' ? landscape : portrait) || type || 'default');
}
