/*
 * Draws the still part of a gauge: coloured bands along the arc, ticks inside them and labels
 * inside the ticks. The layers are placed from the outside in, so the width of the bands moves the
 * ticks, and the length of the primary ticks moves the labels. Positions are shares of the scale
 * from 0 to 1 until the dial turns them into points.
 */
import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { chartText, faintLine } from './chartLooks';
import { tidy } from './chartValue';
import type { Dial } from './Dial';
import type { GaugeChartProps } from './GaugeChartProps';
import { TextAt } from './TextAt';

const tickColor = '#63677A';

/** The arc of a gauge with its ticks and their labels. */
export function GaugeScale(props: GaugeChartProps & { dial: Dial }) {
  const { dial, primaryTickIntervals = 10, secondaryTickIntervals = 5 } = props;
  const { showPrimaryTicks = true, showSecondaryTicks = true } = props;
  const { axisLine, primaryAxisTick, secondaryAxisTick } = props.contextStyles ?? {};
  const lineWidth = axisLine?.width ?? 10 * dial.scale;
  // Each band is an end and a colour, and begins where the one before it ends, so the ends have to
  // ascend: [0.3, a], [1, b] paints a up to 0.3 and b from there to 1.
  const bands = props.axisLineColors ?? [[1, axisLine?.color ?? faintLine]];
  const ticksEdge = dial.radius - lineWidth - 2 * dial.scale;
  // A length of 0 also falls back to the default. The labels keep clear of this length even where
  // the primary ticks are hidden.
  const primaryLength = props.primaryAxisTickLength || 9 * dial.scale;
  const secondaryLength = props.secondaryAxisTickLength || 5 * dial.scale;
  return (
    <>
      <Svg width={dial.centre.x * 2} height={dial.centre.y * 2} style={StyleSheet.absoluteFill}>
        {bands.map(([end, color], index) => (
          <Path
            key={index}
            d={arc(dial, bands[index - 1]?.[0] ?? 0, end, dial.radius - lineWidth / 2)}
            fill="none"
            stroke={color}
            strokeWidth={lineWidth}
          />
        ))}
        {showSecondaryTicks && (
          <Path
            d={ticks(dial, primaryTickIntervals * secondaryTickIntervals, ticksEdge, secondaryLength)}
            stroke={secondaryAxisTick?.color ?? tickColor}
            strokeWidth={secondaryAxisTick?.width ?? dial.scale}
          />
        )}
        {showPrimaryTicks && (
          <Path
            d={ticks(dial, primaryTickIntervals, ticksEdge, primaryLength)}
            stroke={primaryAxisTick?.color ?? tickColor}
            strokeWidth={primaryAxisTick?.width ?? 2 * dial.scale}
          />
        )}
      </Svg>
      <ScaleLabels {...props} intervals={primaryTickIntervals} edge={ticksEdge - primaryLength} />
    </>
  );
}

function ScaleLabels(props: GaugeChartProps & { dial: Dial; intervals: number; edge: number }) {
  const { dial, intervals, edge, axisLabelFormatter: format = '{value}' } = props;
  const fontSize = props.axisLabelSize || Math.max(11 * dial.scale, 8);
  const labels = sharesOf(intervals).map((share) => {
    const value = tidy(dial.valueAt(share));
    return { share, text: typeof format === 'string' ? format.replace('{value}', String(value)) : format(value) };
  });
  // The width is estimated, not measured: a letter counts as 0.6 of the font size, so "100" at
  // size 11 takes 19.8. The longest label decides for all.
  const labelWidth = 0.6 * fontSize * Math.max(...labels.map(({ text }) => text.length));
  const distance = edge - 2 - labelWidth / 2;
  if (distance < 2 * fontSize) return null;

  // Where labels would touch, only every second, fifth ... shows. On a full circle the last would cover the first.
  const room = (distance * dial.sweep * Math.PI) / 180 / intervals;
  // The stride has to divide the intervals, so that the last label stays in the row; step 0 fails
  // because a remainder by 0 is NaN. With 10 intervals, labels 20 wide and a room of 15, step 1
  // gives 15, less than the 24 needed, and step 2 gives 30 and is taken.
  const stride = labels.findIndex((_, step) => intervals % step === 0 && step * room > labelWidth * 1.2);
  if (stride < 0) return null;
  const shown = labels.filter(({ share }, index) => index % stride === 0 && (share < 1 || dial.sweep < 340));
  return shown.map(({ share, text }) => (
    <TextAt
      key={share}
      {...dial.pointAt(share, distance)}
      style={{ color: props.axisLabelColor ?? chartText.color, fontSize }}
    >
      {text}
    </TextAt>
  ));
}

/**
 * Both ends count, so 4 intervals give 0, 0.25, 0.5, 0.75 and 1. Without the `|| 1`, 0 intervals
 * would give NaN in place of the share 0.
 */
const sharesOf = (intervals: number) => Array.from({ length: intervals + 1 }, (_, index) => index / (intervals || 1));

function pathPoint(dial: Dial, share: number, distance: number) {
  const { x, y } = dial.pointAt(share, distance);
  return `${x.toFixed(2)} ${y.toFixed(2)}`;
}

/** In two halves, because one arc cannot close a circle. */
function arc(dial: Dial, from: number, to: number, radius: number) {
  // The flags choose the shorter arc, drawn clockwise. Half of a full circle is 180 degrees, so
  // the shorter arc is enough for each half.
  const arcTo = (share: number) => `A${radius} ${radius} 0 0 1 ${pathPoint(dial, share, radius)}`;
  return `M${pathPoint(dial, from, radius)}${arcTo((from + to) / 2)}${arcTo(to)}`;
}

const ticks = (dial: Dial, intervals: number, edge: number, length: number) =>
  sharesOf(intervals)
    .map((share) => `M${pathPoint(dial, share, edge)}L${pathPoint(dial, share, edge - length)}`)
    .join('');
