/*
 * Draws a check box as an SVG rectangle inside a pressable, with a cross of two lines on top while
 * it is both checked and told to show lines. It keeps no state: a press is reported to `onChange`,
 * and the picture changes once the owner passes another `checked`. The size from the merged styles
 * serves the pressable, the drawing and the ends of the lines alike, so they cannot drift apart.
 */
import { Pressable, View, type ColorValue, type GestureResponderEvent, type ViewStyle } from 'react-native';
import Svg, { Line, Rect } from 'react-native-svg';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';

interface Styles {
  container: ViewStyle;
  folvoCheckbox: {
    width?: number;
    height?: number;
    checkedColor?: ColorValue;
    uncheckedColor?: ColorValue;
    lineColor?: ColorValue;
    lineWidth?: number;
    /** A checked box is crossed. */
    showLines?: boolean;
  };
}

/**
 * `disabled` is left out because the box works it out: without an `onChange` it cannot be pressed.
 */
export interface FolvoCheckboxProps extends Omit<KitProps<Styles>, 'disabled'> {
  checked?: boolean;
  /**
   * The props are those of the drawing that was pressed, so `checked` in them is the state before
   * the press.
   */
  onChange?: (event: GestureResponderEvent, props: FolvoCheckboxProps) => void;
  'aria-label'?: string;
}

/** The check box of a Folvo form, whose markup decides its size and colours. */
export function FolvoCheckbox(props: FolvoCheckboxProps) {
  const { checked = false, onChange } = props;
  const { container, folvoCheckbox: box } = mergeStyles(defaults, props.contextStyles);
  const { width, height } = box;
  const line = { stroke: box.lineColor, strokeWidth: box.lineWidth };
  const marks = { className: 'c-folvo-checkbox__container', 'data-test-id': partId(props.testID, 'folvo__checkbox') };
  return (
    <View style={container}>
      <Pressable
        role="checkbox"
        aria-checked={checked}
        aria-label={props['aria-label']}
        disabled={!onChange}
        onPress={(event) => onChange?.(event, props)}
        style={({ pressed }) => ({ width, height, opacity: pressed ? 0.6 : 1 })}
      >
        <Svg {...marks} width={width} height={height}>
          <Rect
            {...line}
            x={0}
            y={0}
            width={width}
            height={height}
            fill={checked ? box.checkedColor : box.uncheckedColor}
          />
          {checked && box.showLines ? (
            <>
              <Line {...line} x1={0} y1={0} x2={width} y2={height} />
              <Line {...line} x1={0} y1={height} x2={width} y2={0} />
            </>
          ) : null}
        </Svg>
      </Pressable>
    </View>
  );
}

/**
 * There is no `showLines` here, so by default only the fill tells a checked box from an unchecked
 * one.
 */
const defaults: Styles = {
  container: {},
  folvoCheckbox: { width: 24, height: 24, checkedColor: '#004E72', uncheckedColor: '#ffffff', lineColor: '#000000' },
};
