/*
 * Turns a record into name and value pairs for a section, and gives its chevron, fold style and
 * next open state.
 */
import { chevronOf, foldStyleOf, type CoreContext } from '../context';

type Section = CoreContext<{ data: Record<string, string>; isCollapsible: boolean }, { isOpen: boolean }>;

export const pavPropertySectionCore = {
  getProperties: ({ props }: Section) => Object.entries(props?.data ?? {}).map(([name, value]) => ({ name, value })),
  getGlyphIconName: ({ state }: Section) => chevronOf(state?.isOpen),
  // Gives undefined, not a state, when the section cannot collapse.
  handleHeaderClick: ({ props, state }: Section) => (props?.isCollapsible ? { isOpen: !state?.isOpen } : undefined),

  // For documents and products that build on this; nothing here calls it.
  getBodyStyle: ({ state }: Section) => foldStyleOf(state?.isOpen),
};
