/*
 * Draws the property's number on a dial, in the looks of the `gaugeChartProp` sub-style. The
 * number and the box come from the base class, so the pointer also follows a value that is still
 * being typed. One colour and one text size serve both the value and the name.
 */
import { ThemedGaugeChart } from '@/components/platform/charts/themedCharts';
import { ChartPropBuilder } from './ChartPropBuilder';

/** A number as the pointer of a dial. */
export class GaugeChartPropBuilder extends ChartPropBuilder {
  override build() {
    // A `minDegrees` of 0 is handed on as a start angle of 1; 10 stays 10, and undefined stays
    // undefined.
    const gauge = this.props.contextStyles?.gaugeChartProp ?? {};
    return (
      <ThemedGaugeChart
        aria-label={this.data.label}
        animation={gauge.animate}
        startAngle={gauge.minDegrees === 0 ? 1 : gauge.minDegrees}
        endAngle={gauge.maxDegrees}
        gaugeBackgroundImage={gauge.gaugeImageURL}
        gaugeValue={this.value}
        gaugeValueFormatter={gauge.valueFormat}
        gaugeValueColor={gauge.valueColor}
        gaugeNameColor={gauge.valueColor}
        gaugeValueTextSize={gauge.valueTextSize}
        gaugeNameTextSize={gauge.valueTextSize}
        minValue={gauge.minValue}
        maxValue={gauge.maxValue}
        pointerWidth={gauge.pointerThickness}
        reverse={gauge.reverse}
        contextStyles={{ container: this.container, pointer: { color: gauge.pointerColor } }}
      />
    );
  }
}
