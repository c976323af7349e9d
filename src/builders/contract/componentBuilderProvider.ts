/*
 * Keeps one table of builder classes for the whole module, set once or replaced by
 * setBuilderProvider and read by the factory. Asking for a class before a table is set, or for one
 * it lacks, throws.
 */
import type { BaseComponentBuilder } from './BaseComponentBuilder';
import type { ComponentBuilderType } from './componentBuilderTypes';

export type ComponentBuilderTable = Record<
  Exclude<ComponentBuilderType, 'Composite'>,
  new () => BaseComponentBuilder
> & {
  Composite: new (primary: BaseComponentBuilder, secondary: BaseComponentBuilder) => BaseComponentBuilder;
};

let builderProvider: Partial<ComponentBuilderTable> | undefined;

/** Holds the builder classes, which start-up hands over. */
export const componentBuilderProvider = {
  // The result's type follows the name, so only 'Composite' yields a constructor that takes two
  // builders.
  getBuilder<Type extends ComponentBuilderType>(type: Type): ComponentBuilderTable[Type] {
    if (!builderProvider) throw new Error('No component builder provider set.');
    const Builder: ComponentBuilderTable[Type] | undefined = builderProvider[type];
    if (!Builder) throw new Error(`No component builder for component: ${type}`);
    return Builder;
  },

  getBuilderProvider: () => builderProvider,

  setBuilderProvider(table: typeof builderProvider) {
    builderProvider = table;
  },
};
