/*
 * Holds the logic of a text field: focus changes, value changes, class names and the path of its
 * outline. Focus handlers return the new state for the host to store, while a typed value goes
 * straight to the owner's listener. Whether the label is raised follows from value and focus
 * together, and both the class names and the outline depend on it.
 */
import type { CoreContext, CoreEvent, WithEvent } from '../context';
import { getTextWidth } from '../utilities';

export type InputEvent = CoreEvent & { target?: { value?: string } };

type Input = CoreContext<
  {
    iconName: string;
    isMultiline: boolean;
    label: string;
    progressBarValue: number;
    type: string;
    value: string;
    onIconMouseDownCapture: (e?: CoreEvent) => void;
    onValueChange: (value: string, e?: InputEvent) => void;
  },
  { isFocused: boolean }
>;

export const pavInputCore = {
  handleInputBlur: () => ({ isFocused: false }),
  handleInputFocus: () => ({ isFocused: true }),

  // For documents and products that build on this; nothing here calls these.
  getClassMap: ({ props, state }: Input) => ({
    'pav-input--focused': !!state?.isFocused,
    'pav-input--has-icon': !!props?.iconName && !props.isMultiline,
    'pav-input--is-multiline': !!props?.isMultiline,
    'pav-input--label-raised': isLabelRaised({ props, state }),
  }),
  getInputType: ({ props }: Input) => props?.type ?? 'text',
  // A missing value counts as -1 and so as indeterminate, whereas 0 is real progress.
  getIsProgressBarIndeterminate: ({ props }: Input) => (props?.progressBarValue ?? -1) < 0,
  /** The field's outline, clockwise from the gap that a raised label leaves in its top edge. */
  getOutlinePathData(context: Input & { width?: number; height?: number; outlineEl?: object | null }) {
    const { props, width = 0, height = 0, outlineEl } = context;
    if (!outlineEl) return '';
    const labelWidth = isLabelRaised(context) ? getTextWidth('12px Roboto', props?.label ?? '') : 0;
    // Keeps the gap at 0 when there is no label width, instead of leaving the 8 of spacing.
    const gap = labelWidth && labelWidth + 8;
    // At 106.4 by 46.4 without a gap, the top edge runs 94.2 from x = 9, the sides 40 and the
    // bottom 100. With the four corners of radius 2, the last 5.8 ends at x = 9 again. With a gap
    // the path ends there too but starts further right, so the numbers must change together.
    return [
      `M${9 + gap},1h${width - 6.4 - gap - 5.8}`,
      `a2,2 0 0 1 2,2v${height - 6.4}`,
      `a2,2 0 0 1 -2,2h${6.4 - width}`,
      `a2,2 0 0 1 -2,-2v${6.4 - height}`,
      'a2,2 0 0 1 2,-2h5.8',
    ].join('');
  },
  // Preventing the default of a mouse-down keeps the press on the icon from moving focus out of
  // the field.
  handleIconMouseDownCapture({ props, e }: Input & WithEvent) {
    e?.preventDefault();
    props?.onIconMouseDownCapture?.(e);
  },
  // An event without a target or value is told as empty text.
  handleInputValueChange: ({ props, e }: Input & WithEvent<InputEvent>) =>
    props?.onValueChange?.(e?.target?.value ?? '', e),
};

const isLabelRaised = ({ props, state }: Input) => !!(props?.value || state?.isFocused);
