import { useState } from 'react';
import { Image, StyleSheet, Text, View, type LayoutRectangle } from 'react-native';
import { chartFrame, chartText, chartTitle } from './chartLooks';
import { formatValue, numberOf } from './chartValue';
import { Dial } from './Dial';
import type { GaugeChartProps } from './GaugeChartProps';
import { GaugePointer } from './GaugePointer';
import { GaugeScale } from './GaugeScale';
import { TextAt } from './TextAt';

/** A dial whose pointer shows one value. */
export function GaugeChart(props: GaugeChartProps) {
  const { gaugeValue, minValue = 0, maxValue = 100, title, gaugeBackgroundImage } = props;
  const [size, setSize] = useState<LayoutRectangle>();
  return (
    <View
      accessible
      role="meter"
      aria-label={props['aria-label'] ?? props.gaugeName ?? title}
      aria-valuemin={minValue}
      aria-valuemax={maxValue}
      aria-valuenow={numberOf(gaugeValue)}
      aria-valuetext={formatValue(gaugeValue, props.gaugeValueFormatter)}
      style={[chartFrame, { overflow: 'hidden' }, props.contextStyles?.container]}
      testID={props.testID}
    >
      <View style={StyleSheet.absoluteFill} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
        {gaugeBackgroundImage ? (
          <Image
            source={{ uri: gaugeBackgroundImage }}
            resizeMode={props.gaugeBackgroundImageMode ?? 'contain'}
            style={StyleSheet.absoluteFill}
          />
        ) : null}
        {size && <GaugeFace {...props} dial={new Dial(props, size)} />}
        {title ? <Text style={chartTitle}>{title}</Text> : null}
      </View>
    </View>
  );
}

function GaugeFace(props: GaugeChartProps & { dial: Dial }) {
  const { dial, gaugeName, showDetail = true } = props;
  const value = numberOf(props.gaugeValue);
  return (
    <>
      <GaugeScale {...props} />
      {value !== undefined && <GaugePointer {...props} value={value} />}
      {gaugeName ? (
        <TextAt
          x={dial.centre.x + dial.lengthOf(props.gaugeNameHorizontalPosition || 0)}
          y={dial.centre.y + dial.lengthOf(props.gaugeNameVerticalPosition || '-40%')}
          width={props.gaugeNameWidth}
          height={props.gaugeNameHeight}
          style={{
            color: props.gaugeNameColor ?? chartText.color,
            fontSize: props.gaugeNameTextSize || Math.max(14 * dial.scale, 9),
          }}
        >
          {gaugeName}
        </TextAt>
      ) : null}
      {showDetail && (
        <TextAt
          x={dial.centre.x + dial.lengthOf(props.gaugeValueHorizontalPosition || 0)}
          y={dial.centre.y + dial.lengthOf(props.gaugeValueVerticalPosition || '40%')}
          width={props.gaugeValueWidth}
          height={props.gaugeValueHeight}
          style={{
            color: props.gaugeValueColor ?? chartText.color,
            fontSize: props.gaugeValueTextSize || Math.max(22 * dial.scale, 11),
            fontWeight: 'bold',
          }}
        >
          {formatValue(props.gaugeValue, props.gaugeValueFormatter)}
        </TextAt>
      )}
    </>
  );
}
