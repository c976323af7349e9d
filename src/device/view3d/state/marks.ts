/*
 * Turns the state of measurement, axes, clip planes and fly navigation into flat lines, dots and
 * labels in view coordinates. Both exported functions work everything out anew from the view and
 * change nothing in it. Places in space pass through the stage's project, and a mark whose place
 * gets no point is left out. Labels are placed one after another, each making way for the dots and
 * labels placed before it, so their order decides who moves.
 */
import type { Triple } from '../types';
import type { ZEMColor } from '../values';
import type { ClipPlanes } from './ClipPlanes';
import type { Measurement } from './Measurement';
import { axes, distanceInSpace, partWay, tripleOf } from './space';
import type { Axis, Point } from './Stage';
import type { ViewState } from './ViewState';

/** A flat shape over the view. */
export type Mark = Line | Dot | Label;
type Line = { kind: 'line'; from: Point; to: Point; color: string; width: number; isDashed?: boolean };
type Dot = { kind: 'dot'; at: Point; color: string; radius: number; testID?: string };
/**
 * The point is the middle of the label: keptInSight and covers count half its size to either side.
 */
type Label = { kind: 'label'; at: Point; color: string; text: string; width: number; height: number };

export const LABEL_FONT_SIZE = 13;

const axisColors = ['#c8372d', '#2e8b3d', '#2f5fd0'] as const;
const axisNames = ['X', 'Y', 'Z'] as const;
const INK = '#222222';
const LABEL_STEP = 10;
/** Where a label may stand on its stretch, from the middle outwards. */
const LABEL_SHARES = [0.5, 0.4, 0.6, 0.3, 0.7, 0.2, 0.8, 0.1, 0.9];
/** Closer to the lower edge than this, the labels under a point would end up behind the floating tool bars. */
const ROOM_UNDER_END = 190;

/** What belongs to the picture, and is saved with it. */
export const pictureMarks = (view: ViewState): Mark[] => [
  ...(view.measurement?.visible ? measurementMarks(view, view.measurement) : []),
  ...(view.isAxisShown ? axisMarks(view) : []),
];

/** What only serves to work the tools. */
export const toolMarks = (view: ViewState): Mark[] => [
  ...(view.clipPlanes?.isActive ? clipMarks(view, view.clipPlanes) : []),
  ...(view.flyNavigation?.isActive ? crossHair(view) : []),
];

/**
 * Goes through the chains first, collecting lines, dots and wanted labels, and places the labels
 * only afterwards.
 */
function measurementMarks(view: ViewState, { chains, settings, dragged, latest }: Measurement) {
  const { localizer } = view.model;
  const unit = localizer.getLocaleString('DISTANCE_UNITS', 'm');
  const lengthLabel = (at: Point, letter: string, metres: number, color = INK) =>
    labelOf(at, `${letter} ${metres.toFixed(settings.precision)} ${unit}`, color);
  const lines: Mark[] = [];
  const dots: Dot[] = [];
  /** For each stretch, its label in all the places where it may stand. */
  const overStretches: Label[][] = [];
  const underEnds: Label[] = [];

  for (const chain of chains) {
    const isCurrent = chain === chains.at(-1);
    let total = 0;
    chain.forEach((point, index) => {
      const at = view.stage.project(point.place);
      let color = isCurrent ? settings.defaultColor : settings.deSelectedPointColor;
      // The latest point stands out from its chain, with a colour of its own while it is being
      // dragged.
      if (point === latest) color = point === dragged ? settings.movingPointColor : settings.selectedPointColor;
      // Comes before the check for a previous point, so that a chain of one point already shows
      // its dot.
      if (at) dots.push({ kind: 'dot', at, color: cssOf(color), radius: 8 });

      const before = chain[index - 1]?.place;
      if (!before) return;
      const length = distanceInSpace(before, point.place);
      const from = view.stage.project(before);
      // Added before the check for sight, so the total also counts stretches that cannot be drawn.
      total += length;
      if (!from || !at) return;
      lines.push({ kind: 'line', from, to: at, color: cssOf(settings.lineColor), width: 3 });
      const label = lengthLabel(at, localizer.getLocaleString('DISTANCE', 'D'), length);
      // The same label at nine places; from x 0 to 400 these begin with 200, 160 and 240.
      overStretches.push(LABEL_SHARES.map((share) => ({ ...label, at: partWay(from, at, share) })));

      if (index < chain.length - 1) return;
      // A total needs at least three points, as with two it would only repeat the length of the
      // single stretch.
      if (index > 1) underEnds.push(lengthLabel(at, localizer.getLocaleString('TOTAL_DISTANCE', 'T'), total));
      if (!isCurrent || !settings.showDimesionsAlongXYZ) return;
      for (const axis of axes) {
        const along = Math.abs(point.place[axis] - before[axis]);
        underEnds.push(lengthLabel(at, letterOf(view, axis), along, axisColors[axis]));
      }
    });
  }

  // The dots of all chains go in first, so a label also keeps clear of points in chains that come
  // later.
  const placed: (Dot | Label)[] = [...dots];
  for (const choices of overStretches) {
    const inSight = choices.flatMap((label) => keptInSight(view, label));
    // The first free place wins. If all are taken, the one nearest the middle is used and clearOf
    // moves it upwards; if none is in sight, the stretch goes without a label.
    const label = inSight.find((each) => !covers(placed, each)) ?? inSight[0];
    if (label) placed.push(clearOf(placed, label, -LABEL_STEP));
  }
  for (const label of underEnds.flatMap((each) => keptInSight(view, each)))
    placed.push(clearOf(placed, label, label.at.y < view.viewHeight - ROOM_UNDER_END ? LABEL_STEP : -LABEL_STEP));
  return [...lines, ...placed];
}

/** A label shows whole or not at all: cut by the edge, "13.5 m" would read "3.5 m". */
function keptInSight({ viewWidth, viewHeight }: ViewState, label: Label): Label[] {
  const { x, y } = label.at;
  if (x < 0 || x > viewWidth || y < 0 || y > viewHeight) return [];
  // Pulls the middle inwards until both ends fit: in a view 400 wide, a label 74.35 wide at x 380
  // moves to about 362.8.
  const within = (middle: number, size: number, room: number) => Math.min(Math.max(middle, size / 2), room - size / 2);
  return [{ ...label, at: { x: within(x, label.width, viewWidth), y: within(y, label.height, viewHeight) } }];
}

/** Moves a label up or down until it covers no point and no other label. */
const clearOf = (others: (Dot | Label)[], label: Label, step: number): Label =>
  covers(others, label) ? clearOf(others, { ...label, at: { ...label.at, y: label.at.y + step } }, step) : label;

/**
 * Labels may touch side by side, but one above the other they need a gap, hence the two different
 * comparisons. A dot counts as a square: with radius 8 and a label 18 high, they are clear once
 * their middles are more than 17 apart in height, which takes two steps of 10.
 */
const covers = (others: (Dot | Label)[], label: Label) =>
  others.some((other) => {
    const { width, height } = other.kind === 'dot' ? { width: 2 * other.radius, height: 2 * other.radius } : other;
    return (
      Math.abs(other.at.x - label.at.x) < (width + label.width) / 2 &&
      Math.abs(other.at.y - label.at.y) <= (height + label.height) / 2
    );
  });

/** The edges of the box, and a handle in the middle of each side. */
function clipMarks({ stage }: ViewState, tool: ClipPlanes) {
  const { min, max } = tool.box;
  const selected = tool.getSelectedPlaneIds();
  // Each bit of the number stands for an axis and chooses max when set: corner 5, binary 101, has
  // the max of X, the min of Y and the max of Z.
  const cornerOf = (bits: number): Triple => tripleOf((axis) => (bits & (1 << axis) ? max : min)[axis]);
  const marks: Mark[] = [];
  for (let corner = 0; corner < 8; corner += 1) {
    // An edge is drawn only from its end on the min side, which gives each of the twelve edges
    // once: corner 0 starts three, corner 7 none.
    for (const axis of axes.filter((each) => !(corner & (1 << each)))) {
      const [from, to] = [corner, corner | (1 << axis)].map((bits) => stage.project(cornerOf(bits)));
      if (from && to) marks.push({ kind: 'line', from, to, color: '#555555', width: 1, isDashed: true });
    }
  }
  for (const { side, place } of tool.grips) {
    const at = stage.project(place);
    if (!at) continue;
    const name = `${side.end}-${axisNames[side.axis].toLowerCase()}`;
    const color = tool.isPlaneEnabled(side.id) ? '#33506b' : '#33506b55';
    // Larger than the handle and listed before it, so it shows as a ring when marks are drawn in
    // order.
    if (selected.includes(side.id)) marks.push({ kind: 'dot', at, color: '#02adff', radius: 16 });
    marks.push({ kind: 'dot', at, color, radius: 10, testID: `clip-handle-${name}` });
  }
  return marks;
}

function crossHair({ viewWidth, viewHeight }: ViewState) {
  const at = (dx: number, dy: number) => ({ x: viewWidth / 2 + dx, y: viewHeight / 2 + dy });
  const cross = (color: string, width: number): Mark[] => [
    { kind: 'line', from: at(-14, 0), to: at(14, 0), color, width },
    { kind: 'line', from: at(0, -14), to: at(0, 14), color, width },
  ];
  // The wider white strokes come first and leave a rim of 1 on both sides of the dark ones, which
  // keeps the cross visible on dark and light models.
  return [...cross('white', 4), ...cross(INK, 2)];
}

/** In the lower right corner, above where the tool bars float. */
function axisMarks(view: ViewState) {
  const origin = { x: view.viewWidth - 56, y: view.viewHeight - 150 };
  return axes.flatMap((axis): Mark[] => {
    const { x, y } = view.stage.directionOf(axis);
    const out = (points: number) => ({ x: origin.x + x * points, y: origin.y + y * points });
    const color = axisColors[axis];
    return [
      { kind: 'line', from: origin, to: out(32), color, width: 2 },
      labelOf(out(42), letterOf(view, axis), color),
    ];
  });
}

/** Its width is a guess: measuring a text takes a phone a turn, and labels move with each frame. */
function labelOf(at: Point, text: string, color: string): Label {
  // Nine characters, as in "D 4.000 m", give 9 * 13 * 0.55 + 10 = 74.35.
  return { kind: 'label', at, text, color, width: text.length * LABEL_FONT_SIZE * 0.55 + 10, height: 18 };
}

const letterOf = ({ model }: ViewState, axis: Axis) =>
  model.localizer.getLocaleString(`AXIS_${axisNames[axis]}`, axisNames[axis]);

/**
 * Colour shares run from 0 to 1 and become 0 to 255, so 0.93 gives 237; the alpha stays as it is.
 */
const cssOf = ({ r, g, b, a }: ZEMColor) => `rgba(${[r, g, b].map((share) => Math.round(share * 255)).join()},${a})`;
