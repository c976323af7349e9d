/*
 * Writes the expressions that decide, while a document is shown, whether an element is visible.
 */
import { UnknownMarkup } from './UnknownMarkup';
import type { Attributes } from './YarrowElement';

const QUALIFIER_GROUPS: Record<string, string>[] = [
  { portrait: '$isPortrait', landscape: '$not($isPortrait)' },
  { read: '$not($dialog.isWriteMode)', write: '$dialog.isWriteMode' },
];

/** The expressions under which elements show. */
export const conditions = {
  /** The empty text if the element always shows. */
  ofQualifiers(qualifiers: string[]) {
    // Looks at own keys, since a word such as constructor would otherwise be found on any object.
    const stranger = qualifiers.find((word) => !QUALIFIER_GROUPS.some((group) => Object.hasOwn(group, word)));
    if (stranger) throw new UnknownMarkup(`unknown qualifier "${stranger}"`);
    // Words of one group are alternatives, and the groups must hold together: portrait with read
    // gives ($isPortrait) and ($not($dialog.isWriteMode)).
    return QUALIFIER_GROUPS.map((group) => qualifiers.flatMap((word) => group[word] ?? []))
      .filter((choices) => choices.length > 0)
      .map((choices) => `(${choices.join(' or ')})`)
      .join(' and ');
  },

  ofProperty(name: string, { equals, notEquals }: Attributes) {
    // Written as JSON, so that quotes in the name cannot end the text early.
    const value = `$prop(${JSON.stringify(name)}).value`;
    const text = `$string($or(${value}, ""))`;
    if (equals !== undefined) return `${text} = ${JSON.stringify(equals)}`;
    return notEquals === undefined ? value : `${text} != ${JSON.stringify(notEquals)}`;
  },
};
