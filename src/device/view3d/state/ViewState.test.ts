/*
 * Tests the view's state through its public methods, with a mocked `loadModel` and a rig whose
 * pose spells out the moves made on it. After a view has been opened and acted on, the reports,
 * the pose or the selection are compared. Reports are read with `heard`, which gives those since
 * its last call, so a bare call of it throws away what came before. Downloads that are to fail,
 * wait or bring other content must be set up before the `open` or `refresh` that uses them.
 */
import { drawing, loadModel, station } from '@test/device/view3d';
import { openView } from '@test/device/openView';
import { settle } from '@test/time/settle';
import { KeptView } from '../KeptView';
import { PivoMonikerLookup } from '../PivoMonikerLookup';
import { ZEMRange, ZEMSelection } from '../values';
import { type ModelContent, ModelFault } from './Stage';

/** Keeps the next download waiting until the returned function is called. */
function holdDownload() {
  // The promise's executor runs at once, so `arrive` is set before this function returns.
  let arrive: (content: ModelContent) => void;
  loadModel.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
  return (content = station) => (arrive(content), settle());
}

describe('opening and closing', () => {
  test('a drawing reports each step in order, and its closing once', async () => {
    const { view, open, heard } = await openView({ isEmpty: true });
    await open({ modelType: 'Edges' });
    expect(heard()).toEqual(['resource-loading', 'resource-cached', 'onModelLoaded', 'sheet Plan', 'onTelemetry']);

    for (const name of ['M', 'M', 'unknown']) await view.model.close(name);
    expect(heard()).toEqual(['onModelUnloaded']);
  });

  test.each([
    { error: new ModelFault('refused', 401), reason: 'refused', status: 401 },
    { error: new SyntaxError('no model'), reason: 'broken', status: undefined },
  ])('a model that fails with $error ends with an error', async ({ error, reason, status }) => {
    const { open, heard, events } = await openView({ isEmpty: true });
    loadModel.mockRejectedValueOnce(error);
    await open();
    expect(heard()).toEqual(['resource-loading', 'onError']);
    expect(events.onError).toHaveBeenCalledWith({ 'target-name': 'M', errorType: 'http-failure', reason, status });
  });

  test.each(['close', 'unmount'])('a model that is still loading ends silently by %s', async (end) => {
    const { view, open, heard } = await openView({ isEmpty: true });
    const arrive = holdDownload();
    await open();
    if (end === 'close') await view.model.close('M');
    else view.unmount();
    // The content does come, but its download has been aborted, so it is dropped without a report.
    await arrive();
    expect(heard()).toEqual(['resource-loading']);
    expect(view.model.all).toEqual([]);
  });

  test('of two openings under one name the newer wins, also when the older arrives later', async () => {
    const { view, open } = await openView({ isEmpty: true });
    const arrive = holdDownload();
    // Only this first download is held; the second arrives at once, and its `open` has aborted the
    // first.
    await open({ url: 'old' });
    await open({ url: 'new' });
    await arrive();
    expect(view.model.all.map(({ source }) => source.url)).toEqual(['new']);
  });

  test('a model that is hidden while it loads stays hidden', async () => {
    const { view, open } = await openView();
    const arrive = holdDownload();
    await open({ id: 'aspect', isAdding: true });
    view.model.toggleModelVisibility(false, 'aspect');
    await arrive();
    expect(view.model.visible.map(({ source }) => source.id)).toEqual(['M']);
  });

  test('a refresh keeps the camera and finds the selected part again; one that fails keeps the model', async () => {
    const { view, heard, rig } = await openView();
    await view.model.selectObject(1);
    view.camera.drag(5, 0);
    view.camera.endGesture();
    heard();
    // Reversing the three parts gives the selected one the id 3 instead of 1, and it is found by
    // its moniker.
    loadModel.mockResolvedValueOnce({ ...station, parts: [...station.parts].reverse() });
    await view.model.refresh(['M']);
    expect(heard()).toEqual(['resource-loading', 'resource-cached', 'onModelRefreshed']);
    expect(rig.pose).toBe('isometric, turn 5 0');

    // A failure leaves content and selection as the first refresh made them, hence the id 3 below.
    loadModel.mockRejectedValueOnce(new ModelFault('refused', 500));
    await view.model.refresh(['M']);
    expect(heard()).toEqual(['resource-loading', 'onError']);
    expect(await view.model.getSelectedObjectsAndRange()).toEqual([[{ ids: [3] }], new ZEMRange(0, 0, 0, 1, 1, 1)]);
  });

  test('a moniker is found while a view has the model of that address open', async () => {
    const lookup = new PivoMonikerLookup();
    lookup.openBinFile('pumps.glb');
    const { view, open } = await openView();
    expect(lookup.findMoniker('2')).toBeUndefined();
    await open({ url: 'pumps.glb' });
    expect(['2', '9'].map((id) => lookup.findMoniker(id))).toEqual(['V-7', undefined]);
    view.unmount();
    expect(lookup.findMoniker('2')).toBeUndefined();
  });
});

describe('what a view leaves to the next one', () => {
  // Unmounting is what leaves the model and its look with `kept`. The same drag moves the drawing
  // of the first test but turns the model of the second, which is why the poses below differ.
  const turnAndLeave = ({ view }: Awaited<ReturnType<typeof openView>>) => {
    view.camera.projection = 'orthographic';
    view.camera.drag(7, 0);
    view.unmount();
  };

  test('is the model, how it was looked at and how it was laid out, for as long as anybody may come back', async () => {
    const kept = new KeptView();
    const first = await openView({ isEmpty: true, kept });
    await first.open({ modelType: 'Edges' });
    await first.view.sheet!.setActiveSheet('Section');
    first.view.levels!.setLevelVisibility('Notes', false);
    turnAndLeave(first);

    // Forgets the first view's download, so that the check further down counts only from here.
    loadModel.mockClear();
    const second = await openView({ isEmpty: true, kept });
    await second.open({ modelType: 'Edges' });
    expect([second.rig.pose, second.view.camera.projection]).toEqual(['isometric, move 7 0', 'orthographic']);
    expect([await second.view.sheet!.getActiveSheet(), await second.view.levels!.getLevelVisibility('Notes')]).toEqual([
      'Section',
      false,
    ]);
    expect(loadModel).not.toHaveBeenCalled();

    // Ended before the second view goes, so what that one leaves is not held, and the third starts
    // afresh with a download.
    kept.end();
    second.view.unmount();
    const third = await openView({ isEmpty: true, kept });
    await third.open({ modelType: 'Edges' });
    expect(third.rig.pose).toBe('isometric');
    expect(loadModel).toHaveBeenCalledTimes(1);
  });

  test('is only the look once another model needed the memory, and nothing for another file', async () => {
    const [here, elsewhere] = [new KeptView(), new KeptView()];
    turnAndLeave(await openView({ kept: here }));
    // Leaving a model with another `KeptView` takes the content from the first, though its look
    // survives: hence one download and the old turn.
    (await openView({ kept: elsewhere })).view.unmount();
    loadModel.mockClear();
    const again = await openView({ kept: here });
    expect(again.rig.pose).toBe('isometric, turn 7 0');
    expect(loadModel).toHaveBeenCalledTimes(1);
    await again.open({ url: 'other.glb' });
    expect(again.rig.pose).toBe('isometric');
  });
});

test('the view tells once that it is there, and after that only of new heights', async () => {
  const { view, events } = await openView();
  view.setSize(0, 0);
  view.setSize(800, 400);
  view.gainSurface();
  await settle();
  expect(events.onViewCreation).toHaveBeenCalledTimes(1);
  expect(events.onHeightChange.mock.calls).toEqual([[400]]);
});

test('only a single selection and a real clearing are reported', async () => {
  const { view, open, events } = await openView({ isEmpty: true });
  const extraData = { oidPath: 'V-7|body' };
  await view.model.clearSelectionList();
  await open({ selections: [new ZEMSelection(1)] });
  // Id 99 has no part and falls away, and 3 joins the 1 from the opening.
  view.model.batchSelect([new ZEMSelection(3), new ZEMSelection(99)]);
  expect(await view.model.getSelectedObjectsAndRange()).toEqual([[{ ids: [1, 3] }], new ZEMRange(0, 0, 0, 5, 1, 1)]);

  // Picking 2 again is reported again, but the second -1 finds nothing selected and stays silent.
  for (const id of [2, 2, -1, -1]) await view.model.selectObject(id, false, undefined, 'M', extraData);
  expect(events.onSelectionChanged.mock.calls.flat()).toEqual([
    { graphicId: 2, isSelected: true, extraData },
    { graphicId: 2, isSelected: true, extraData },
    { graphicId: -1, isSelected: false },
  ]);
});

test('a new range is empty, not a point at the origin', () => {
  const range = new ZEMRange();
  // On x, 2 to 3 and then 1 to 2 make 1 to 3. Had the range begun as a point at 0, its min would
  // have stayed 0.
  range.accumilate(2, 2, 2, 3, 3, 3);
  range.accumilate(1, 4, 2, 2, 5, 3);
  expect(range).toEqual(new ZEMRange(1, 2, 2, 3, 5, 3));
});

describe('the camera', () => {
  test('takes back each step alone, and tells when its answers change', async () => {
    const { view, rig, events } = await openView();
    const { camera } = view;
    // The two drags before `endGesture` make one step, `fit` the second and `goHome` the third.
    camera.drag(1, 0);
    camera.drag(2, 0);
    camera.endGesture();
    camera.fit();
    await camera.goHome();

    // The third undo reaches the start, so the fourth changes nothing; the redo then brings back
    // the whole gesture, not one drag.
    const poses = (['undo', 'undo', 'undo', 'undo', 'redo'] as const).map((step) => (camera[step](), rig.pose));
    const turned = 'isometric, turn 1 0, turn 2 0';
    expect(poses).toEqual([`${turned}, fit`, turned, 'isometric', 'isometric', turned]);
    // A new step after an undo leaves nothing to redo, which is the last false below.
    camera.fit();
    expect(events.onCanCameraUndo.mock.calls.flat()).toEqual([true, false, true]);
    expect(events.onCanCameraRedo.mock.calls.flat()).toEqual([true, false]);
  });

  test('keeps a home that was set, unless the home is locked or reset', async () => {
    const { view, rig } = await openView();
    const { camera } = view;
    const homeAfter = async (change: () => void) => {
      camera.drag(7, 0);
      change();
      await camera.goHome();
      return rig.pose;
    };
    expect(await homeAfter(() => camera.setHome())).toBe('isometric, turn 7 0');
    camera.homePositionLocked = true;
    // While locked, neither `resetHome` nor `setHome` has an effect, so the home set above is
    // still the one reached.
    expect(await homeAfter(() => (camera.resetHome(), camera.setHome()))).toBe('isometric, turn 7 0');
    camera.homePositionLocked = false;
    expect(await homeAfter(() => camera.resetHome())).toBe('isometric');
  });

  // A lock takes away one share of a move: yaw the sideways turn, pitch the upright turn,
  // elevation the upright shift, and the centre lock the whole shift. The drawing is not turned,
  // so its drag becomes a move.
  test.each([
    { opening: {}, moves: 'turn 1 2, move 3 4' },
    { opening: { locks: ['isYawAngleLocked'] }, moves: 'turn 0 2, move 3 4' },
    { opening: { locks: ['isPitchAngleLocked', 'isElevationLocked'] }, moves: 'turn 1 0, move 3 0' },
    { opening: { locks: ['isCenterLocked'] }, moves: 'turn 1 2' },
    { opening: { modelType: 'Edges' }, moves: 'move 1 2, move 3 4' },
  ])('opened with $opening makes the moves $moves', async ({ opening, moves }) => {
    const { view, open, rig } = await openView({ isEmpty: true });
    await open(opening);
    view.camera.drag(1, 2);
    view.camera.move(3, 4);
    expect(rig.pose).toBe(`isometric, ${moves}`);
  });
});

test('each sheet keeps its own levels, also through a refresh, and only real changes are told', async () => {
  const { view, open, heard } = await openView({ isEmpty: true });
  await open({ modelType: 'Edges' });
  const [sheet, levels] = [view.sheet!, view.levels!];
  heard();
  // Only the first `Walls` is told: the repeat changes nothing, and `Notes` is not told on this
  // sheet either.
  for (const level of ['Walls', 'Walls', 'Notes']) levels.setLevelVisibility(level, false);
  for (const name of ['Section', 'Section', 'unknown']) await sheet.setActiveSheet(name);
  expect(heard()).toEqual(['level Walls false', 'sheet Section']);

  loadModel.mockResolvedValueOnce({ ...drawing });
  await view.model.refresh(['M']);
  // Hidden levels are noted per sheet, so `Walls` is visible on Section though it is hidden on
  // Plan.
  expect([await sheet.getActiveSheet(), await levels.getLevelVisibility('Walls')]).toEqual(['Section', true]);
  expect(heard()).toContain('sheet Section');
  await sheet.setActiveSheet('Plan');
  expect(await levels.getLevelVisibility('Walls')).toBe(false);
});

// With `Walls` hidden, `Notes` still shows and the new `Valves` shows too. With both hidden the
// user has switched the whole sheet off, and the new level stays off.
test.each([
  { hidden: ['Walls'], isNewVisible: true },
  { hidden: ['Walls', 'Notes'], isNewVisible: false },
])('a refresh brings a new level, whose visibility beside the hidden $hidden is $isNewVisible', async (row) => {
  const { view, open } = await openView({ isEmpty: true });
  await open({ modelType: 'Edges' });
  await view.sheet!.setActiveSheet('Section');
  for (const level of row.hidden) view.levels!.setLevelVisibility(level, false);
  const sheets = [{ name: 'Section', levels: ['Walls', 'Notes', 'Valves'], bounds: station.bounds }];
  loadModel.mockResolvedValueOnce({ ...drawing, sheets });
  await view.model.refresh(['M']);
  expect(await view.levels!.getLevelVisibility('Valves')).toBe(row.isNewVisible);
});

// The drawing opens on Plan. If Plan is left, the camera stays where it was dragged; if only
// Section is left, the active sheet has changed and the camera shows it anew.
test.each([
  { left: 'Plan', pose: 'isometric, move 5 0' },
  { left: 'Section', pose: 'isometric' },
])('of a drawing that has only its $left left after a refresh, the camera shows $pose', async ({ left, pose }) => {
  const { view, open, rig } = await openView({ isEmpty: true });
  await open({ modelType: 'Edges' });
  view.camera.drag(5, 0);
  const sheets = drawing.sheets.filter(({ name }) => name === left);
  loadModel.mockResolvedValueOnce({ ...drawing, sheets, defaultSheet: left });
  await view.model.refresh(['M']);
  expect(rig.pose).toBe(pose);
});
