import type { Dialog } from '@/sdk';

/** The id by which a document names the dialog's view. */
export const viewIdOf = ({ view }: Dialog) => view.persistentId || view.id;
