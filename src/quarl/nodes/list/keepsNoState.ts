import { isValidElement, type ReactNode } from 'react';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';

type Attributes = Record<string, unknown> & { children?: ReactNode; elseChildren?: ReactNode };

const always = () => true;

const statelessKinds: Record<string, (attributes: Attributes) => boolean> = {
  action: always,
  box: ({ scroll, animate, zoom }) => !scroll && !animate && !zoom,
  image: ({ children, adjustAspect }) => !children && !adjustAspect,
  iterator: always,
  label: always,
  // A picture that is still being prepared belongs to the record that the field showed when it was chosen.
  property: ({ isReadMode = true }) => Boolean(isReadMode),
  ref: always,
  text: always,
  when: always,
};

/** Whether all these nodes draw from their record alone, so that they can go on to show another one. */
export function keepsNoState(nodes: ReactNode): boolean {
  if (Array.isArray(nodes)) return nodes.every(keepsNoState);
  if (!isValidElement<Attributes>(nodes)) return true;
  const { type, props } = nodes;
  const isStateless = Object.entries(statelessKinds).some(
    ([kind, holds]) => type === engineComponentFactory.getAbstractComponent(kind) && holds(props),
  );
  return isStateless && keepsNoState([props.children, props.elseChildren]);
}
