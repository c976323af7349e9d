import type { Triple } from '../types';
import type { ZEMColor } from '../values';
import type { ClipPlanes } from './ClipPlanes';
import type { Measurement } from './Measurement';
import { axes, distanceInSpace, distanceOnView, middleOf, tripleOf } from './space';
import type { Axis, Point } from './Stage';
import type { ViewState } from './ViewState';

/** A flat shape over the view. */
export type Mark =
  | { kind: 'line'; from: Point; to: Point; color: string; width: number; isDashed?: boolean }
  | { kind: 'dot'; at: Point; color: string; radius: number; testID: string }
  | { kind: 'label'; at: Point; color: string; text: string };

const axisColors = ['#c8372d', '#2e8b3d', '#2f5fd0'] as const;
const axisNames = ['X', 'Y', 'Z'] as const;
const INK = '#222222';
/** From one label's middle to that of the next below it. */
const LABEL_PITCH = 20;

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

function measurementMarks(view: ViewState, { chains, settings, dragged, latest }: Measurement) {
  const { localizer } = view.model;
  const unit = localizer.getLocaleString('DISTANCE_UNITS', 'm');
  const labelAt = (at: Point, row: number, letter: string, metres: number, color = INK): Mark => ({
    kind: 'label',
    at: { x: at.x, y: at.y + row * LABEL_PITCH },
    text: `${letter} ${metres.toFixed(settings.precision)} ${unit}`,
    color,
  });
  const lines: Mark[] = [];
  const dots: Mark[] = [];
  const labels: Mark[] = [];

  for (const chain of chains) {
    const isCurrent = chain === chains.at(-1);
    let total = 0;
    chain.forEach((point, index) => {
      const at = view.stage.project(point.place);
      let color = isCurrent ? settings.defaultColor : settings.deSelectedPointColor;
      if (point === latest) color = point === dragged ? settings.movingPointColor : settings.selectedPointColor;
      if (at) dots.push({ kind: 'dot', at, color: cssOf(color), radius: 8, testID: 'measured-point' });

      const before = chain[index - 1]?.place;
      if (!before) return;
      const length = distanceInSpace(before, point.place);
      const from = view.stage.project(before);
      total += length;
      if (!from || !at) return;
      const middle = middleOf(from, at);
      lines.push({ kind: 'line', from, to: at, color: cssOf(settings.lineColor), width: 3 });
      labels.push(labelAt(middle, -1, localizer.getLocaleString('DISTANCE', 'D'), length));

      if (index < chain.length - 1) return;
      if (index > 1) {
        // A short stretch has its own label where the total would stand.
        const row = distanceOnView(middle, at) < 60 ? -2.5 : -1.2;
        labels.push(labelAt(at, row, localizer.getLocaleString('TOTAL_DISTANCE', 'T'), total));
      }
      if (!isCurrent || !settings.showDimesionsAlongXYZ) return;
      for (const axis of axes) {
        const along = Math.abs(point.place[axis] - before[axis]);
        labels.push(labelAt(middle, 1.2 + axis, letterOf(view, axis), along, axisColors[axis]));
      }
    });
  }
  return [...lines, ...labels, ...dots];
}

/** The edges of the box, and a handle in the middle of each side. */
function clipMarks({ stage }: ViewState, tool: ClipPlanes) {
  const { min, max } = tool.box;
  const selected = tool.getSelectedPlaneIds();
  const cornerOf = (bits: number): Triple => tripleOf((axis) => (bits & (1 << axis) ? max : min)[axis]);
  const marks: Mark[] = [];
  for (let corner = 0; corner < 8; corner += 1) {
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
    if (selected.includes(side.id))
      marks.push({ kind: 'dot', at, color: '#02adff', radius: 16, testID: `selected-${name}` });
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
      { kind: 'label', at: out(42), text: letterOf(view, axis), color },
    ];
  });
}

const letterOf = ({ model }: ViewState, axis: Axis) =>
  model.localizer.getLocaleString(`AXIS_${axisNames[axis]}`, axisNames[axis]);

const cssOf = ({ r, g, b, a }: ZEMColor) => `rgba(${[r, g, b].map((share) => Math.round(share * 255)).join()},${a})`;
