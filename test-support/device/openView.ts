/*
 * Builds a view state on a stage without geometry and turns its callbacks into one ordered list of
 * short strings. Events, tools, sheets and levels all write to that list through `note`, and
 * `heard` hands it over and empties it. The tools and the surface are set up before the first
 * model opens.
 */
import type { KeptView } from '@/device/view3d/KeptView';
import { ViewState } from '@/device/view3d/state/ViewState';
import type { ViewEvents } from '@/device/view3d/types';
import { Units, ZEMColor, type ZEMSelection } from '@/device/view3d/values';
import { FlatStage } from './view3d';

interface Opening {
  id?: string;
  url?: string;
  modelType?: string;
  selections?: ZEMSelection[];
  locks?: string[];
  isAdding?: boolean;
}

/** The state of a 3D view with all its tools and, unless it is to be empty, the station open under the name "M". */
export async function openView({ isEmpty = false, kept }: { isEmpty?: boolean; kept?: KeptView } = {}) {
  const reports: string[] = [];
  const note = (report: string) => void reports.push(report);
  const events = Object.fromEntries(eventNames.map((name) => [name, jest.fn(() => note(name))])) as Record<
    (typeof eventNames)[number],
    jest.Mock
  >;
  // A resource event is noted under the name it carries, not under the name of its callback.
  const listeners: ViewEvents = { ...events, onResourceLoadEvent: ({ event }) => note(event) };
  const view = new ViewState(
    () => listeners,
    () => new FlatStage(),
    kept,
  );
  createTools(view, note);
  view.setSize(400, 800);
  view.gainSurface();

  async function open(opening: Opening = {}) {
    const {
      id = 'M',
      url = 'model.glb',
      modelType = 'Parametrics',
      selections = [],
      locks = [],
      isAdding = false,
    } = opening;
    const _ = undefined;
    // The positions given `_` receive `undefined`, as if the argument had been left out.
    view.model.open(true, id, url, modelType, 'file', 'isometric', 'none', selections, _, locks, _, _, _, isAdding, _);
    // The call above is not awaited. One timer turn lets the promise callbacks of a load that
    // answers at once run first.
    await new Promise((resolve) => setTimeout(resolve));
  }

  await (isEmpty ? undefined : open());
  /** What was reported since the last call. */
  const heard = () => reports.splice(0);
  // Drops what the setup reported, so that a test's first `heard()` holds only what the test set
  // off.
  heard();
  return { view, rig: view.stage.rig, events, open, heard };
}

/**
 * `as const` keeps the literal names, from which the type of `events` gets one mock per name.
 */
const eventNames = [
  'onViewCreation',
  'onHeightChange',
  'onModelLoaded',
  'onModelRefreshed',
  'onModelUnloaded',
  'onTelemetry',
  'onError',
  'onLocate',
  'onSelectionChanged',
  'onCameraChange',
  'onCanCameraUndo',
  'onCanCameraRedo',
] as const;

function createTools(view: ViewState, note: (report: string) => void) {
  const grey = new ZEMColor(0.5, 0.5, 0.5);
  view.createClipPlanes();
  view.createFlyNavigation('');
  view.createIsolate((isAvailable) => note(`available ${isAvailable}`));
  view.createMeasurement({
    fontPath: '',
    iconPath: '',
    units: Units.METERS,
    precision: 3,
    selectedPointColor: grey,
    deSelectedPointColor: grey,
    defaultColor: grey,
    lineColor: grey,
    movingPointColor: grey,
    showDimesionsAlongXYZ: true,
    onPointPlacementModeActive: () => note('placing'),
  });
  view.createSheet();
  view.createLevels();

  // Read once, so the tools must exist by now. Stopping the clip tool is then noted as "clip
  // onStop".
  const tools = { clip: view.clipPlanes, measure: view.measurement, fly: view.flyNavigation, isolate: view.isolate };
  for (const [name, tool] of Object.entries(tools))
    for (const report of ['onStart', 'onStop', 'onPause', 'onResume'] as const)
      tool![report] = () => note(`${name} ${report}`);
  view.sheet!.addActiveSheetChangedEventHandler((name) => note(`sheet ${name}`));
  view.levels!.levelVisibilityChangedEvent = ({ levelName, visibility }) => note(`level ${levelName} ${visibility}`);
}
