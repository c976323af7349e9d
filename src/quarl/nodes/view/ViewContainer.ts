import { createElement } from 'react';
import type { NodeAttributes } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';

/** The box node that holds the content of a view. */
export function ViewContainer(attributes: NodeAttributes) {
  return createElement(engineComponentFactory.requireAbstractComponent('box'), { ...attributes });
}
