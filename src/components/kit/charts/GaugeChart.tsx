/*
 * Turns the props of a gauge into an ECharts option with a single series and lets `ChartView` draw
 * it. The value goes out twice, as the drawn pointer and text and as the ARIA values of a meter,
 * and the chart is laid over a background image if there is one. `gaugeOption` builds the option
 * afresh on each render; `ChartView` compares it by content, so an unchanged gauge keeps its
 * former option object.
 */
import { ImageBackground, type ImageResizeMode, type ViewStyle } from 'react-native';
import { type ChartValue, formatValue, numberOf } from './chartValue';
import { ChartView } from './ChartView';

/** Points, or a part of the radius such as "40%". */
type Length = number | string;

interface LineStyle {
  color?: string;
  width?: number;
}

/**
 * `container` and `text` go to `ChartView`, the others into the option.
 */
interface Styles {
  container: ViewStyle;
  axisLine: LineStyle;
  pointer: { color?: string };
  primaryAxisTick: LineStyle;
  secondaryAxisTick: LineStyle;
  text: { color?: string };
}

export interface GaugeChartProps {
  gaugeValue: ChartValue;
  minValue?: number;
  maxValue?: number;
  /** Degrees, counter-clockwise from three o'clock. The scale runs clockwise from the start to the end. */
  startAngle?: number;
  endAngle?: number;
  /** Points, or a part of half the chart's shorter side. */
  radius?: Length;
  /** The scale runs counter-clockwise from the largest value, so over the other arc between the angles. */
  reverse?: boolean;
  animation?: boolean;
  title?: string;
  gaugeName?: string;
  gaugeNameColor?: string;
  gaugeNameTextSize?: number;
  gaugeNameWidth?: number;
  gaugeNameHeight?: number;
  gaugeNameHorizontalPosition?: Length;
  gaugeNameVerticalPosition?: Length;
  /** "${0}" stands for the value. */
  gaugeValueFormatter?: string;
  gaugeValueColor?: string;
  gaugeValueTextSize?: number;
  gaugeValueWidth?: number;
  gaugeValueHeight?: number;
  gaugeValueHorizontalPosition?: Length;
  gaugeValueVerticalPosition?: Length;
  showDetail?: boolean;
  axisLabelColor?: string;
  axisLabelSize?: number;
  /** In a text, "{value}" stands for the value. */
  axisLabelFormatter?: string | ((value: number) => string);
  /** Bands: up to which part of the scale, from 0 to 1, each colour reaches. */
  axisLineColors?: [number, string][];
  primaryTickIntervals?: number;
  showPrimaryTicks?: boolean;
  primaryAxisTickLength?: number;
  secondaryTickIntervals?: number;
  showSecondaryTicks?: boolean;
  secondaryAxisTickLength?: number;
  pointerLength?: Length;
  pointerWidth?: number;
  gaugeBackgroundImage?: string;
  gaugeBackgroundImageMode?: ImageResizeMode;
  contextStyles?: Partial<Styles>;
  'aria-label'?: string;
  testID?: string;
}

/** A dial whose pointer shows one value. */
export function GaugeChart(props: GaugeChartProps) {
  // These defaults repeat those of `gaugeOption`. If the two differed, a screen reader would be
  // told another range than the scale shows.
  const {
    gaugeValue,
    minValue = 0,
    maxValue = 100,
    gaugeBackgroundImage,
    gaugeBackgroundImageMode = 'contain',
  } = props;
  const chart = (
    <ChartView
      option={gaugeOption(props)}
      accessibility={{
        role: 'meter',
        'aria-label': props['aria-label'] ?? props.gaugeName ?? props.title,
        'aria-valuemin': minValue,
        'aria-valuemax': maxValue,
        'aria-valuenow': numberOf(gaugeValue),
        'aria-valuetext': formatValue(gaugeValue, props.gaugeValueFormatter),
      }}
      contextStyles={{ container: props.contextStyles?.container, text: props.contextStyles?.text }}
      testID={props.testID}
    />
  );
  // The option has a transparent background, so the image shows through the chart.
  if (!gaugeBackgroundImage) return chart;
  return (
    <ImageBackground
      source={{ uri: gaugeBackgroundImage }}
      resizeMode={gaugeBackgroundImageMode}
      style={{ width: '100%', height: '100%' }}
    >
      {chart}
    </ImageBackground>
  );
}

/**
 * At the default angles the scale sweeps 270 degrees clockwise from 225 to -45, so 50 on a scale
 * of 0 to 100 stands at 225 - 135 = 90, straight up. With `reverse` the bounds swap and the
 * direction turns: 100 stands at 225 and 0 at -45, over the 90 degrees at the bottom, and 50
 * points straight down.
 */
function gaugeOption(props: GaugeChartProps) {
  const { gaugeValue, minValue = 0, maxValue = 100, startAngle = 225, endAngle = -45, radius = '75%' } = props;
  const { animation = true, showDetail = true, pointerLength = '100%', contextStyles: styles = {} } = props;
  const { primaryTickIntervals = 10, showPrimaryTicks = true } = props;
  // Primary intervals divide the whole scale, secondary ones each primary interval: from 0 to 100
  // the defaults put long marks 10 apart and short ones 2 apart.
  const { secondaryTickIntervals = 5, showSecondaryTicks = true } = props;
  const value = numberOf(gaugeValue);
  // Zero counts as absent for tick lengths and vertical text positions, because of `||`. A tick
  // length of 0 becomes undefined, which `ChartView` strips so that the library's default holds. A
  // vertical position of 0 becomes -40% for the name and 40% for the value, above and below the
  // middle, while "0%" stays as written. Bands in `axisLineColors` replace a colour from
  // `styles.axisLine`, as they are spread after it.
  const gauge = {
    type: 'gauge',
    startAngle,
    endAngle,
    radius,
    splitNumber: primaryTickIntervals,
    ...(props.reverse ? { min: maxValue, max: minValue, clockwise: false } : { min: minValue, max: maxValue }),
    // An entry without a value would show "NaN".
    data: value === undefined ? [] : [{ name: props.gaugeName, value }],
    axisLabel: { color: props.axisLabelColor, fontSize: props.axisLabelSize, formatter: props.axisLabelFormatter },
    axisLine: { lineStyle: { ...styles.axisLine, ...(props.axisLineColors && { color: props.axisLineColors }) } },
    splitLine: {
      lineStyle: { ...styles.primaryAxisTick },
      show: showPrimaryTicks,
      length: props.primaryAxisTickLength || undefined,
    },
    axisTick: {
      lineStyle: { ...styles.secondaryAxisTick },
      show: showSecondaryTicks,
      splitNumber: secondaryTickIntervals,
      length: props.secondaryAxisTickLength || undefined,
    },
    pointer: { length: pointerLength, width: props.pointerWidth },
    itemStyle: { ...styles.pointer },
    title: {
      textStyle: { color: props.gaugeNameColor, fontSize: props.gaugeNameTextSize },
      width: props.gaugeNameWidth,
      height: props.gaugeNameHeight,
      offsetCenter: [props.gaugeNameHorizontalPosition || 0, props.gaugeNameVerticalPosition || '-40%'],
      rich: {},
    },
    detail: {
      show: showDetail,
      textStyle: { color: props.gaugeValueColor, fontSize: props.gaugeValueTextSize },
      width: props.gaugeValueWidth,
      height: props.gaugeValueHeight,
      offsetCenter: [props.gaugeValueHorizontalPosition || 0, props.gaugeValueVerticalPosition || '40%'],
      rich: {},
      formatter: formatValue(gaugeValue, props.gaugeValueFormatter),
    },
  };
  // `ChartView` compares a formatter function by identity, so one written inline makes the option
  // of each render count as new.
  return { animation, backgroundColor: 'transparent', series: [gauge], title: { text: props.title } };
}
