import { clamp } from '@/device/basics';
import { keyCodes, type CoreContext, type CoreEvent, type WithEvent } from '../context';
import type { InputEvent } from '../logic/input';

interface Props {
  leftTrackStyles: object;
  maxValue: number;
  minValue: number;
  rightTrackStyles: object;
  /** With 0 a pointer can choose any value, and the arrow keys do nothing. */
  stepSize: number;
  value: number;
  onValueChange: (value: number) => void;
}

type Slider = CoreContext<Props, { isDragging: boolean }> & { sliderEl?: Element | null };

type PointerEvent = CoreEvent & { clientX?: number; touches?: ArrayLike<{ clientX: number }>; persist?(): void };

export const pavSliderCore = {
  getClassMap: ({ props, state }: Slider) => ({
    'pav-slider--at-zero': props?.value === 0,
    'pav-slider--dragging': !!state?.isDragging,
  }),
  getSliderThumbStyle: (context: Slider) => ({ left: `${percentOf(context)}%` }),
  getSliderLeftTrackStyle: (context: Slider) => ({
    right: `${100 - percentOf(context)}%`,
    ...context.props?.leftTrackStyles,
  }),
  getSliderRightTrackStyle(context: Slider) {
    const percent = percentOf(context);
    return { left: percent ? `${percent}%` : '6px', ...context.props?.rightTrackStyles };
  },
  getTooltipPopupVertical: (context: Slider) => (hasRoomAbove(context) ? 'bottom' : 'top'),
  getTooltipTargetVertical: (context: Slider) => (hasRoomAbove(context) ? 'top' : 'bottom'),
  handleKeyUp(context: Slider & WithEvent) {
    const { stepSize, value } = numbersOf(context);
    if (!stepSize) return;
    if (context.e?.keyCode === keyCodes.left) report(context, snapped(context, value - stepSize));
    if (context.e?.keyCode === keyCodes.right) report(context, snapped(context, value + stepSize));
  },
  handleSliderThumbDragStart(context: Slider & WithEvent<PointerEvent>) {
    context.e?.persist?.();
    report(context, valueAtPointer(context));
  },
  handleSliderThumbDrag(context: Slider & WithEvent<PointerEvent>) {
    if (!context.sliderEl) return;
    context.e?.preventDefault();
    report(context, valueAtPointer(context));
  },
  handleInputChange({ props, e }: Slider & WithEvent<InputEvent>) {
    const { maxValue, minValue } = numbersOf({ props });
    const value = parseInt(e?.target?.value ?? '0', 10);
    if (value >= minValue && value <= maxValue) props?.onValueChange?.(value);
  },
};

const numbersOf = ({ props }: Slider) => ({
  maxValue: props?.maxValue ?? -1,
  minValue: props?.minValue ?? -1,
  stepSize: props?.stepSize ?? 1,
  value: props?.value ?? -1,
});

function report(context: Slider, value: number) {
  if (value !== numbersOf(context).value) context.props?.onValueChange?.(value);
}

const hasRoomAbove = ({ sliderEl }: Slider) => (sliderEl?.getBoundingClientRect().top ?? 0) > 80;

/** Between 0 and 1, and 0 where the two ends are the same. */
function fractionOf(position: number, start: number, end: number, decimals: number) {
  if (start === end) return 0;
  return clamp(Math.round(((position - start) / (end - start)) * 10 ** decimals) / 10 ** decimals, 0, 1);
}

function percentOf(context: Slider) {
  const { maxValue, minValue, value } = numbersOf(context);
  return fractionOf(value, minValue, maxValue, 10) * 100;
}

function valueAtPointer(context: Slider & WithEvent<PointerEvent>) {
  const { e, sliderEl } = context;
  const { maxValue, minValue, stepSize } = numbersOf(context);
  const { left = 0, right = 0 } = sliderEl?.getBoundingClientRect() ?? {};
  const fraction = fractionOf(e?.touches?.[0]?.clientX ?? e?.clientX ?? 0, left, right, 2);
  const value = (maxValue - minValue) * fraction + minValue;
  // The two ends can be reached also where they are no multiple of the step.
  return fraction === 0 || fraction === 1 || !stepSize ? value : snapped(context, value);
}

function snapped(context: Slider, value: number) {
  const { maxValue, minValue, stepSize } = numbersOf(context);
  // Rounding a little below zero gives a negative zero, which the addition turns into zero.
  return clamp(Math.round(Math.round(value) / stepSize) * stepSize + 0, minValue, maxValue);
}
