import type * as wire from '@/sdk/wire';

/** The children of a form, each followed by what a form among them holds itself. */
export const dialogsWithin = ({ children }: Pick<wire.Dialog, 'children'>): wire.Dialog[] =>
  (children ?? []).flatMap((child) => [child, ...dialogsWithin(child)]);
