/*
 * Draws one mark as SVG, a stroke as a path and a note as a box with its lines of text. `memo`
 * skips a mark that is still the same object, so a mark must be replaced and not altered in place.
 */
import { memo } from 'react';
import { G, Path, Rect, Text } from 'react-native-svg';
import { NOTE_FONT } from './layOutNote';
import type { Mark, Note, Point, Stroke } from './Mark';

export const MarkShape = memo(function MarkShape({ mark }: { mark: Mark }) {
  return mark.kind === 'stroke' ? <StrokeShape {...mark} /> : <NoteShape {...mark} />;
});

function StrokeShape({ points, color, thickness }: Stroke) {
  return (
    <Path
      d={curveThrough(points)}
      stroke={color}
      strokeWidth={thickness}
      strokeLinecap="round"
      strokeLinejoin="round"
      fill="none"
    />
  );
}

/** Rounds the corners between the few points that a quick hand leaves. A single point gives a dot. */
function curveThrough(points: Point[]) {
  const write = ({ x, y }: Point) => `${x.toFixed(2)} ${y.toFixed(2)}`;
  // Each point but the last bends a curve that ends halfway to the next. For (0,0), (10,0),
  // (10,10) the curves end at (5,0) and (10,5), passing the corner by.
  const parts = points.map((point, index) => {
    const next = points[index + 1];
    const start = index ? '' : `M${write(point)}`;
    // The extra 0.01 gives a lone point a length for the round caps to show.
    if (!next) return `${start}L${write({ x: point.x + 0.01, y: point.y })}`;
    return `${start}Q${write(point)} ${write({ x: (point.x + next.x) / 2, y: (point.y + next.y) / 2 })}`;
  });
  return parts.join('');
}

/**
 * The lines come already broken, and `y` sets the baseline of each.
 */
function NoteShape({ item, lines, fontSize, lineHeight, x, y, width, height }: Note) {
  return (
    <G>
      <Rect
        {...{ x, y, width, height }}
        rx={fontSize / 5}
        fill={item.backgroundColor}
        opacity={item.backgroundOpacity}
      />
      {lines.map((line, index) => (
        <Text
          key={index}
          x={x + fontSize / 2}
          y={y + (index + 0.98) * lineHeight}
          fill={item.color}
          fontFamily={NOTE_FONT}
          fontSize={fontSize}
        >
          {line}
        </Text>
      ))}
    </G>
  );
}
