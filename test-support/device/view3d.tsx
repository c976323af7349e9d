import { useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import type { Axis, CameraRig, ModelContent, ModelSource, Picked, Point, Stage } from '@/device/view3d/state/Stage';
import type { ViewState } from '@/device/view3d/state/ViewState';
import type { Triple, ZEMViewComponent } from '@/device/view3d/types';
import { useViewState } from '@/device/view3d/useViewState';

const partOf = (moniker: string, x: number) => ({
  moniker,
  oidPath: `${moniker}|body`,
  bounds: { min: [x, 0, 0] as Triple, max: [x + 1, 1, 1] as Triple },
});

/** What every address holds that is not opened as a drawing. The parts have the ids 1 to 3. */
export const station: ModelContent = {
  parts: [partOf('P-101', 0), partOf('V-7', 2), partOf('T-20', 4)],
  triangles: 36,
  bounds: { min: [0, 0, 0], max: [5, 1, 1] },
  sheets: [],
};

export const drawing: ModelContent = {
  ...station,
  sheets: [
    { name: 'Plan', levels: ['Walls', 'Pipes', 'Tags'], bounds: station.bounds },
    { name: 'Section', levels: ['Walls', 'Notes'], bounds: station.bounds },
  ],
  defaultSheet: 'Plan',
};

/** The Base64 of every snapshot. */
export const picture = 'iVBORw0KGgo=';

/** Answers at once, unless a test has it fail or wait: `loadModel.mockRejectedValueOnce(new ModelFault('refused', 401))`. */
export const loadModel = jest.fn(async ({ type }: ModelSource) => (type === 'Edges' ? drawing : station));

/** A stage without geometry. It is seen from the front, 100 points to the metre, and the rig only lists its moves. */
export class FlatStage implements Stage {
  /** What the next taps find. */
  picked?: Picked;
  readonly requestFrame = jest.fn();
  readonly rig = new ListingRig();
  load = (source: ModelSource) => loadModel(source);
  pick = (_at: Point) => this.picked;
  project = ([x, y]: Triple): Point | undefined => ({ x: 100 * x, y: 400 - 100 * y });
  directionOf = (axis: Axis) => ({ x: axis === 0 ? 1 : 0, y: axis === 1 ? -1 : 0 });
  takePicture = async () => picture;
  describe = () => ({ product: { Version: '1.0.0' }, system: { System: 'Test' } });
}

class ListingRig implements CameraRig {
  /** The moves since the camera was last shown the whole model from a heading. */
  pose = 'nowhere';
  takePose = async (pose: string) => void (this.pose = pose);
  frame = async (_: unknown, heading?: string) => void (this.pose = heading ?? `${this.pose}, fit`);
  stop = () => {};
  turn = (dx: number, dy: number) => this.add(`turn ${dx} ${dy}`);
  look = (dx: number, dy: number) => this.add(`look ${dx} ${dy}`);
  move = (dx: number, dy: number) => this.add(`move ${dx} ${dy}`);
  zoom = (factor: number) => this.add(`zoom ${factor}`);
  fly = (metres: number) => this.add(metres > 0 ? 'fly on' : 'fly back');

  private add(move: string) {
    this.pose += `, ${move}`;
  }
}

/** A mounted view: its state, the calls that it got, and what a user can do to it. */
export class ViewDouble {
  /** Such as ["model.close", "M1"]; a write is ["camera.projection=", "perspective"]. */
  readonly calls: [name: string, ...values: unknown[]][] = [];

  constructor(readonly state: ViewState<FlatStage>) {}

  /** The arguments of each call of this name. */
  callsOf(name: string) {
    return this.calls.filter(([called]) => called === name).map(([, ...values]) => values);
  }

  /** On the part with this id, or beside all. */
  tap(partId?: number, modelId = this.state.model.all[0]?.source.id ?? '') {
    this.state.stage.picked = partId === undefined ? undefined : { modelId, partId, place: [partId, 0, 0] };
    this.state.tap({ x: 0, y: 0 });
  }

  /** On the handle of a clip plane, 0 to 5. */
  tapPlane(id: number) {
    this.state.clipPlanes?.grips[id]?.tap({ x: 0, y: 0 });
  }

  /** One whole gesture. */
  drag(dx = 10, dy = 0) {
    this.state.camera.drag(dx, dy);
    this.state.camera.endGesture();
  }
}

let latest: ViewDouble | undefined;

/** The view that was mounted last. */
export function shownView() {
  if (!latest) throw new Error('No 3D view was mounted');
  return latest;
}

/** It has a surface of 400 by 800 as soon as it is mounted, and tells so a turn later. */
export const ZEMView: ZEMViewComponent = ({ ref, ...props }) => {
  const state = useViewState(props, () => new FlatStage());
  const [double] = useState(() => (latest = new ViewDouble(state)));
  useImperativeHandle(ref, () => recording(state, double.calls), [state, double]);
  useEffect(() => {
    state.setSize(400, 800);
    state.gainSurface();
  }, [state]);
  return <View testID="view3d" />;
};

/** Lists what is called and written from outside, on the view and on its members. */
function recording<Target extends object>(target: Target, calls: ViewDouble['calls'], path = ''): Target {
  return new Proxy(target, {
    get(_, key) {
      const value: unknown = Reflect.get(target, key);
      if (typeof key === 'symbol' || key === 'constructor' || key === 'eventManager') return value;
      if (typeof value === 'object' && value && !path) return recording(value, calls, `${key}.`);
      if (typeof value !== 'function') return value;
      return (...values: unknown[]) => {
        calls.push([path + key, ...values]);
        return value.apply(target, values);
      };
    },
    set(_, key, value) {
      if (typeof value !== 'function') calls.push([`${path}${String(key)}=`, value]);
      return Reflect.set(target, key, value);
    },
  });
}
