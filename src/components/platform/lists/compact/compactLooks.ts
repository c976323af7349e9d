/*
 * Merges the theme's styles for a compact list with those of the document's extended style into
 * one object. The theme's values are read first and the document's are spread over them, so a
 * document needs to name only what differs. The indent found on the way places the further lines
 * of a row and also enters the guessed row height.
 */
import { touchTarget } from '@/components/kit/contract';
import { subStyle, type ExtendedStyle } from '@/quarl/platform/PlatformProps';
import { isObject } from '@/core/objectHelpers';
import { rootStore } from '@/core/stores/rootStore';
import { plain } from '@/device/plain';
import { textIn } from '@/components/platform/lists/textIn';
import { getCompactListDisclosureButtonStyles } from './getCompactListDisclosureButtonStyles';
import { getCompactListRowStyles } from './getCompactListRowStyles';
import { getCompactListStyles } from './getCompactListStyles';

export type CompactLooks = ReturnType<typeof compactLooks>;

/** The theme's looks with the document's over them, worked out once for all rows. */
export function compactLooks(xStyle: ExtendedStyle | undefined) {
  const themed = getCompactListStyles();
  const own = section(xStyle, 'compactList');
  const disclosure = getCompactListDisclosureButtonStyles(section(xStyle, 'disclosureButton'));
  const col0Value = { ...themed.col0Value, ...subStyle(own, 'col0Value') };
  const colNValue = { ...themed.colNValue, ...subStyle(own, 'colNValue') };
  // The column for the disclosure button is never narrower than a touch target: with an icon of 20
  // and a target of 44 the indent is 44.
  const indent = Math.max(disclosure.iconSize, touchTarget);
  const line = { flexDirection: 'row', alignItems: 'center', paddingRight: 12 } as const;

  // An empty selected colour falls back to the theme's through ||, but an empty separator text is
  // kept by ??, so a document can do without a separator.
  return {
    disclosure,
    selectedColor:
      textIn(xStyle, 'listSelectedUnderlayColor') || rootStore.themeStore.getSanitizedTheme().listSelectedUnderlayColor,
    separatorText: textIn(own, 'colNSeparatorContent') ?? themed.colNSeparatorContent,
    // The first column shares the line of the button, and each further one adds one and a half
    // font sizes. With an indent of 44, a font size of 14 and 3 columns that is 44 + 2 * 21 = 86.
    // The Math.max keeps zero columns from going below the indent.
    guessRowHeight: (columnCount: number) => indent + Math.max(columnCount - 1, 0) * 1.5 * themed.colNValue.fontSize,
    rowWrapper: {
      ...getCompactListRowStyles().rowWrapper,
      ...(subStyle(section(xStyle, 'row'), 'rowWrapper') ?? plain.stack),
    },
    col0Value,
    colNValue,
    colNHeading: { maxWidth: '60%' as const, ...themed.colNHeading, ...subStyle(own, 'colNHeading') },
    colNSeparator: { ...themed.colNSeparator, ...subStyle(own, 'colNSeparator') },
    firstLine: line,
    otherLine: { ...line, paddingLeft: indent, paddingBottom: 3 },
    lastLine: { ...line, paddingLeft: indent, paddingBottom: 10 },
  };
}

function section(xStyle: ExtendedStyle | undefined, name: string) {
  // Undefined is a valid answer here: textIn accepts it, and the default parameter of
  // getCompactListDisclosureButtonStyles turns it into an empty object.
  const member = xStyle?.[name];
  return isObject(member) ? member : undefined;
}
