/** The root size of a page, to which the other sizes are relative. */
export const pavFontSizeBase = '16px';

export const pavFontSizeDisplay3 = '3rem';
export const pavFontWeightDisplay3 = 400;
export const pavFontDisplay3 = { fontSize: pavFontSizeDisplay3, fontWeight: pavFontWeightDisplay3 };

export const pavFontSizeDisplay2 = '2.5rem';
export const pavFontWeightDisplay2 = 400;
export const pavFontDisplay2 = { fontSize: pavFontSizeDisplay2, fontWeight: pavFontWeightDisplay2 };

export const pavFontSizeDisplay1 = '2rem';
export const pavFontWeightDisplay1 = 400;
export const pavFontDisplay1 = { fontSize: pavFontSizeDisplay1, fontWeight: pavFontWeightDisplay1 };

export const pavFontSizeHeadline = '1.5rem';
export const pavFontWeightHeadline = 400;
export const pavFontHeadline = { fontSize: pavFontSizeHeadline, fontWeight: pavFontWeightHeadline };

export const pavFontSizeTitle = '1.25rem';
export const pavFontWeightTitle = 600;
export const pavFontTitle = { fontSize: pavFontSizeTitle, fontWeight: pavFontWeightTitle };

export const pavFontSizeSubheader = '1.125rem';
export const pavFontWeightSubheader = 400;
export const pavFontSubheader = { fontSize: pavFontSizeSubheader, fontWeight: pavFontWeightSubheader };

export const pavFontSizeBody2 = '1rem';
export const pavFontWeightBody2 = 600;
export const pavFontBody2 = { fontSize: pavFontSizeBody2, fontWeight: pavFontWeightBody2 };

export const pavFontSizeBody1 = '1rem';
export const pavFontWeightBody1 = 400;
export const pavFontBody1 = { fontSize: pavFontSizeBody1, fontWeight: pavFontWeightBody1 };

export const pavFontSizeSubtle = '0.875rem';
export const pavFontWeightSubtle = 400;
export const pavFontSubtle = { fontSize: pavFontSizeSubtle, fontWeight: pavFontWeightSubtle };
