/**
 * Sets the font family, base sizes and line heights. A line is 1.4 times its font size, rounded:
 * 16 gives 22.4, so 22.
 */
const calcLineHeight = (fontSize: number) => Math.round((fontSize * 14) / 10);

const baseFontSize = 16;
const baseMetaSize = 10;
const baseMegaSize = 25;

export const typography = {
  baseFontFamily: 'Open Sans',
  baseFontSize,
  baseMetaSize,
  baseMegaSize,
  baseLineHeight: calcLineHeight(baseFontSize),
  metaLineHeight: calcLineHeight(baseMetaSize),
  megaLineHeight: calcLineHeight(baseMegaSize),
  calcLineHeight,
};
