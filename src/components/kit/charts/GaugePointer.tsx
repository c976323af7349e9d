/*
 * Draws a gauge's pointer as a triangle with a round hub, lying flat to the right in a square
 * view, and turns that view as a whole instead of redrawing the shape. The value becomes a share
 * of the dial, the share glides, and the rotation follows it.
 */
import { Animated } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { partId } from '@/components/kit/contract/partId';
import { seriesColor } from './chartLooks';
import type { Dial } from './Dial';
import type { GaugeChartProps } from './GaugeChartProps';
import { useGlidingValue } from './useGlidingValue';

export function GaugePointer(props: GaugeChartProps & { dial: Dial; value: number }) {
  const { dial, value, minValue = 0, pointerLength = '100%', animation = true } = props;
  const share = useGlidingValue(dial.shareOf(value), dial.shareOf(minValue), animation);
  // Negated because a positive `rotate` turns clockwise: an angle of 90 becomes -90deg and points
  // up.
  const rotate = share.interpolate({
    inputRange: [0, 1],
    outputRange: [`${-dial.angleAt(0)}deg`, `${-dial.angleAt(1)}deg`],
  });
  const length = dial.lengthOf(pointerLength);
  const width = props.pointerWidth || 6 * dial.scale;
  const color = props.contextStyles?.pointer?.color ?? seriesColor(0);
  // A view turns about its middle, so the square is centred on the dial's centre. Taking the
  // larger measure leaves room for the hub even when the pointer is short.
  const reach = Math.max(length, width);
  const square = { left: dial.centre.x - reach, top: dial.centre.y - reach, width: 2 * reach, height: 2 * reach };
  return (
    <Animated.View
      style={{ position: 'absolute', ...square, transform: [{ rotate }] }}
      testID={partId(props.testID, 'pointer')}
    >
      <Svg width={square.width} height={square.height}>
        <Path d={`M${reach} ${reach - width / 2}l${length} ${width / 2}l${-length} ${width / 2}z`} fill={color} />
        <Circle cx={reach} cy={reach} r={width * 0.8} fill={color} />
      </Svg>
    </Animated.View>
  );
}
