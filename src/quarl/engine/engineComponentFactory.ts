import type { ComponentType, JSXElementConstructor } from 'react';
import type { PlatformComponentProvider, PlatformComponents } from '@/quarl/platform/PlatformComponents';

/** The node components by kind. A document may give any attributes, so the table says nothing about them. */
export type NodeKinds = Record<string, JSXElementConstructor<never>>;

let nodeKinds: NodeKinds | undefined;
let platform: PlatformComponentProvider | undefined;

/** How nodes find each other, and the components that draw them, without an import. Start-up fills it. */
export const engineComponentFactory = {
  setAbstractComponentProvider(table: NodeKinds) {
    nodeKinds = table;
  },

  setPlatformComponentProvider(map: PlatformComponentProvider) {
    platform = map;
  },

  getAbstractComponent(kind: string) {
    if (!nodeKinds) throw new Error('No component provider set on engine component factory');
    return Object.hasOwn(nodeKinds, kind) ? (nodeKinds[kind] as ComponentType<Record<string, unknown>>) : undefined;
  },

  /** For a kind that another node cannot do without. */
  requireAbstractComponent(kind: string) {
    const component = this.getAbstractComponent(kind);
    if (!component) throw new Error(`There is no node kind "${kind}"`);
    return component;
  },

  getPlatformComponent<Name extends keyof PlatformComponents>(name: Name): PlatformComponents[Name] {
    return platformMap()[name];
  },

  /** For a component that a platform need not have. The failure takes the place of the document. */
  requirePlatformComponent<Name extends 'maintainableList' | 'viz'>(name: Name) {
    const component = platformMap()[name];
    if (!component) throw new Error(`This platform has no component "${name}"`);
    return component;
  },

  getPlatformDefaultFlexDirection: () => platformMap().PLATFORM_DEFAULT_FLEX_DIRECTION,
  getPlatformFormOverflowPolicy: () => platformMap().PLATFORM_FORM_OVERFLOW_POLICY,
  getPlatformSaveConfirmationPolicy: () => platformMap().PLATFORM_SAVE_CONFIRMATION_POLICY,
};

function platformMap() {
  if (!platform) throw new Error('No platform component provider set on engine component factory');
  return platform;
}
