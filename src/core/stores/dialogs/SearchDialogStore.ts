import type { SearchDialog } from '@/sdk';
import { DetailsDialogStore } from './DetailsDialogStore';

/** The search of a list. Its record holds the keyword, the sort order and a value for each searchable property. */
export class SearchDialogStore extends DetailsDialogStore<SearchDialog> {}
