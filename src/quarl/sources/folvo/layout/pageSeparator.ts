/*
 * Builds the bar of icons that separates pages. Up to ten pages get an icon each, with an arrow
 * for the page at hand and dots for the rest.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import { box } from '@/quarl/sources/folvo/box';
import type { Size } from '@/quarl/sources/folvo/ConversionContext';

const mostPageIcons = 10;

/** The grey bar under a page, which shows where that page stands among the others. */
export function pageSeparator(place: Size & { top: number }, pageIndex: number, totalPages: number) {
  // With 3 pages and index 1 this gives dot, arrow, dot. Past ten pages two dots replace the row,
  // and the index no longer matters.
  const icons =
    totalPages > mostPageIcons
      ? [otherPage, otherPage]
      : Array.from({ length: totalPages }, (_, index) => (index === pageIndex ? currentPage : otherPage));
  return box(
    {
      position: 'absolute',
      flexDirection: 'row',
      left: 0,
      ...place,
      backgroundColor: 'lightGrey',
      alignItems: 'center',
      justifyContent: 'center',
    },
    icons,
  );
}

const pageIcon = (source: string, iconSize: number, margin: number): QuarlNodeData => ({
  image: {
    'resize-mode': 'contain',
    source,
    style: { color: 'grey', marginLeft: margin, marginRight: margin },
    iconProps: { iconSize },
  },
});

const currentPage = pageIcon('icon:arrow_drop_up', 30, 0);
const otherPage = pageIcon('icon:lens', 10, 4);
