/*
 * Turns the props of simple layout components into class maps and, for the progress bar, a fill
 * style. The class maps with named choices share `classesOf`, which sets at most one class of a
 * group; a value outside the group sets none.
 */
import { clamp } from '@/device/basics';
import type { CoreContext } from '../context';

type ProgressBar = CoreContext<{ isIndeterminate: boolean; value: number }>;

/**
 * One transform for each whole percent, so index and percent are the same number. At 25 the fill
 * is scaled to a quarter about its centre, covering 37.5% to 62.5%, and the shift of -37.5% brings
 * it back to the left edge.
 */
const fillTransforms = Array.from(
  { length: 101 },
  (_, value) => `translateX(${(value - 100) / 2}%) scaleX(${value / 100})`,
);

/**
 * A missing value or NaN counts as 0, and the result is a whole number from 0 to 100, as the
 * lookup in `fillTransforms` needs.
 */
const getSafeValue = ({ props }: ProgressBar) => Math.round(clamp(props?.value || 0, 0, 100));

export const pavProgressBarCore = {
  getClassMap: ({ props }: ProgressBar) => ({ 'pav-progress-bar--indeterminate': !!props?.isIndeterminate }),
  getSafeValue,
  getFillStyle: (context: ProgressBar) => ({ transform: fillTransforms[getSafeValue(context)] }),
};

export const pavSpinnerCore = {
  getClassMap({ props }: CoreContext<{ size: string }>) {
    const [size, sizes] = [props?.size ?? 'medium', ['small', 'medium', 'large']];
    // A size outside the three names, even an empty one, sets `auto` alone; a missing size is
    // medium.
    return { ...classesOf('pav-spinner--', sizes, size), 'pav-spinner--auto': !sizes.includes(size) };
  },
};

export const pavStackPanelCore = {
  getClassMap: ({ props }: CoreContext<{ orientation: string }>) =>
    classesOf('pav-stack-panel--', ['horizontal', 'vertical'], props?.orientation ?? 'vertical'),
};

export const pavToolbarCore = {
  // There is no default here: without a position both classes are off.
  getClassMap: ({ props }: CoreContext<{ position: string }>) =>
    classesOf('pav-toolbar--', ['top', 'bottom'], props?.position),
};

type ScrollViewer = CoreContext<{ horizontalScrollBarVisibility: string; verticalScrollBarVisibility: string }>;

const visibilities = ['auto', 'hidden', 'visible'];

export const pavScrollViewerCore = {
  // The axis is part of the prefix, so the second spread cannot overwrite keys of the first.
  getClassMap: ({ props }: ScrollViewer) => ({
    ...classesOf('pav-scroll-viewer--horizontal-', visibilities, props?.horizontalScrollBarVisibility ?? 'auto'),
    ...classesOf('pav-scroll-viewer--vertical-', visibilities, props?.verticalScrollBarVisibility ?? 'auto'),
  }),
};

/** One class for each choice, of which only the chosen one is set. */
const classesOf = (prefix: string, choices: string[], chosen?: string) =>
  Object.fromEntries(choices.map((choice) => [prefix + choice, choice === chosen]));
