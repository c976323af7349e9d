/**
 * Holds the looks that the charts share.
 */
export const chartFrame = { flex: 1, alignSelf: 'stretch', minHeight: 200 } as const;
export const chartText = { color: '#464646', fontSize: 12 };
export const chartTitle = { ...chartText, fontSize: 16, fontWeight: 'bold', padding: 4 } as const;
export const faintLine = '#DDE3EA';

const defaultColors = ['#2A7AB0', '#E8963A', '#3E9F6E', '#C9504C', '#8268B5', '#3AA9B8', '#B5638F', '#7B8794'];

/**
 * Beyond the palette the colours start over: index 8 gets the first again.
 */
export const seriesColor = (index: number) => defaultColors[index % defaultColors.length];
