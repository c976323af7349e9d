/*
 * Drives gestures, tools and marks together on a view from openView, whose rig writes down camera
 * moves as text. The helpers of openTools touch the view, set what the stage will find under a
 * finger, and read the labels back. Asking heard() also empties it, so many tests call it once
 * before the steps that matter, just to drop earlier reports.
 */
import { openView } from '@test/device/openView';
import type { Triple } from '../types';
import { Vec3 } from '../values';
import { Gestures } from './Gestures';
import { pictureMarks, toolMarks } from './marks';

// The stage shows (x, y, z) at (100 x, 400 - 100 y).
async function openTools() {
  const opened = await openView();
  const { view } = opened;
  const gestures = new Gestures(view);
  /** Each step holds the fingers that are down, as x, y, x, y. */
  const touch = (...steps: number[][]) => {
    // Without an x2 the step has one finger. All that are still down lift together after the last
    // step.
    for (const [x = 0, y = 0, x2, y2 = 0] of steps)
      gestures.update(
        x2 === undefined
          ? [{ x, y }]
          : [
              { x, y },
              { x: x2, y: y2 },
            ],
      );
    gestures.release();
  };
  // What is set here stays until the next call, whatever point is touched.
  const aimAt = (place: Triple) => (view.stage.picked = { modelId: 'M', partId: 1, place });
  const tapOn = (place: Triple) => {
    // The place [1.5, 2, -1.5], for instance, is tapped at (150, 200).
    const { x, y } = view.stage.project(aimAt(place).place)!;
    touch([x, y]);
  };
  const labels = () => pictureMarks(view).flatMap((mark) => (mark.kind === 'label' ? [mark.text] : []));
  const tools = {
    clip: view.clipPlanes!,
    measure: view.measurement!,
    fly: view.flyNavigation!,
    isolate: view.isolate!,
  };
  // On the view the box spans x 0 to 400 and y 200 to 400, which puts the handle of its right side
  // at (400, 300).
  const startClip = () => tools.clip.start(new Vec3(0, 0, 0), new Vec3(4, 2, 1));
  return { ...opened, ...tools, gestures, touch, aimAt, tapOn, labels, startClip };
}

describe('gestures', () => {
  const moved = ['onCanCameraUndo', 'onCameraChange'];

  // A wobble of about 3.6 is still a tap, while a drag that returns to its start remains a drag.
  // In the pinch the middle between the fingers goes from x 70 to 90, hence the move by 20, and
  // their distance grows from 40 to 80, hence the zoom by 2.
  test.each([
    {
      name: 'a trembling tap',
      steps: [
        [50, 50],
        [53, 52],
      ],
      pose: '',
      reports: ['onLocate'],
    },
    {
      name: 'a drag that comes back',
      steps: [
        [50, 50],
        [70, 50],
        [50, 50],
      ],
      pose: ', turn 20 0, turn -20 0',
      reports: moved,
    },
    {
      name: 'two resting fingers',
      steps: [
        [50, 50],
        [50, 50, 90, 50],
        [90, 50],
      ],
      pose: '',
      reports: [],
    },
    {
      name: 'a pinch',
      steps: [
        [50, 50],
        [50, 50, 90, 50],
        [50, 50, 130, 50],
        [130, 50],
      ],
      pose: ', move 20 0, zoom 2',
      reports: moved,
    },
  ])('$name', async ({ steps, pose, reports }) => {
    const { touch, rig, heard } = await openTools();
    touch(...steps);
    expect([rig.pose, heard()]).toEqual([`isometric${pose}`, reports]);
  });

  test('turns of the wheel are one step until it pauses', async () => {
    const { gestures, view, rig, heard } = await openTools();
    jest.useFakeTimers();
    // The first two pauses are too short to end the step; the reports come only after the third,
    // longer one.
    for (const pause of [200, 200, 400]) {
      expect(heard()).toEqual([]);
      gestures.wheel(100, { x: 0, y: 0 });
      jest.advanceTimersByTime(pause);
    }
    jest.useRealTimers();
    expect(heard()).toEqual(moved);
    // A single undo takes back all three turns.
    view.camera.undo();
    expect(rig.pose).toBe('isometric');
  });

  test('in flight a drag turns the look, and a pinch flies', async () => {
    const { fly, touch, rig } = await openTools();
    fly.start();
    touch([50, 50], [70, 50]);
    // The fingers are 40 apart at first, then 60, which flies on, then 20, which flies back.
    touch([50, 50, 90, 50], [50, 50, 90, 50], [40, 50, 100, 50], [60, 50, 80, 50]);
    expect(rig.pose).toBe('isometric, look 20 0, fly on, fly back');
  });
});

test('a tool that becomes active reports after those that make way for it', async () => {
  const { view, clip, measure, fly, isolate, startClip, heard } = await openTools();
  // Isolating would not start without a selection.
  await view.model.selectObject(1);
  isolate.start();
  heard();
  // Starting an active tool again reports nothing. Measuring pauses the clip planes and flying
  // pauses measuring, but flying itself is stopped, not paused, when another tool resumes.
  // Isolating runs on beside them all until everything is closed, and a stopped tool cannot be
  // resumed.
  const steps: [() => void, string[]][] = [
    [startClip, ['clip onStart']],
    [startClip, []],
    [() => measure.start(), ['clip onPause', 'measure onStart', 'placing']],
    [() => fly.start(), ['measure onPause', 'fly onStart']],
    [() => clip.resume(), ['fly onStop', 'clip onResume']],
    [() => view.closeAllCommands(), ['clip onStop', 'measure onStop', 'isolate onStop']],
    [() => clip.resume(), []],
  ];
  // Runs each step and collects its reports before the next one begins.
  expect(steps.map(([step]) => (step(), heard()))).toEqual(steps.map(([, reports]) => reports));
});

test('isolating needs a selection to start, but not to go on', async () => {
  const { view, isolate, heard } = await openTools();
  // Nothing is selected yet, so this start has no effect; only the second one appears among the
  // reports.
  isolate.start();
  await view.model.selectObject(2);
  isolate.start();
  await view.model.clearSelectionList();
  expect([view.model.all[0]?.isolated, isolate.canToggle()]).toEqual([[2], false]);
  isolate.stop();
  // The selection was cleared before the stop, yet the loss of availability is reported only after
  // it.
  expect(heard().filter((report) => report !== 'onSelectionChanged')).toEqual([
    'available true',
    'isolate onStart',
    'isolate onStop',
    'available false',
  ]);
});

describe('clip planes', () => {
  // Only x counts for this side, so the other height of the first target changes nothing. At x 900
  // the side would stand at 9 but is held at the model's 4, and at x -300 it stops just short of
  // the opposite side.
  test.each([
    { to: [250, 350], max: 2.5 },
    { to: [900, 300], max: 4 },
    { to: [-300, 300], max: 0.04 },
  ])('the right handle, dragged to $to, puts its side at $max', async ({ to, max }) => {
    const { clip, startClip, touch, rig, heard } = await openTools();
    startClip();
    heard();
    touch([400, 300], to);
    expect(clip.box).toEqual({ min: [0, 0, 0], max: [expect.closeTo(max), 2, 1] });
    expect([rig.pose, heard()]).toEqual(['isometric', []]);
  });

  test('after a refresh they stand around the new model, but one that was moved stays if it still cuts', async () => {
    const { clip, startClip, touch } = await openTools();
    startClip();
    touch([400, 300], [250, 350]);
    // The sides that were not moved follow the wider range, while the dragged one keeps its 2.5.
    clip.changeRange(new Vec3(-1, 0, 0), new Vec3(6, 3, 1));
    expect(clip.box).toEqual({ min: [-1, 0, 0], max: [expect.closeTo(2.5), 3, 1] });
    // Now 2.5 lies outside the model, so the dragged side falls back to the new edge at 2.
    clip.changeRange(new Vec3(0, 0, 0), new Vec3(2, 2, 1));
    expect(clip.box).toEqual({ min: [0, 0, 0], max: [2, 2, 1] });
  });

  test('a tap on a handle selects its side or lets it go, and any other tap looks for a part', async () => {
    const { clip, startClip, touch, heard } = await openTools();
    startClip();
    heard();
    // The upper side, the left side, then the upper one again about 7 beside its middle, which
    // lets it go and leaves only the left side, 0.
    for (const at of [
      [200, 200],
      [0, 300],
      [205, 195],
    ])
      touch(at);
    expect([clip.getSelectedPlaneIds(), heard()]).toEqual([[0], []]);
    // More than 100 away from every handle.
    touch([100, 250]);
    expect(heard()).toEqual(['onLocate']);
  });

  test('paused they cut without handles; a hidden one does not cut until the reset', async () => {
    const { view, clip, startClip } = await openTools();
    startClip();
    clip.hidePlanes([0, 1, 2]);
    clip.pause();
    // Pausing takes away the handles and edges, but the three sides that are not hidden go on
    // cutting.
    expect([clip.cuttingSides.map(({ id }) => id), toolMarks(view)]).toEqual([[3, 4, 5], []]);
    clip.resetClippingPlanes();
    expect(clip.cuttingSides).toHaveLength(6);
    clip.stop();
    expect(clip.cuttingSides).toEqual([]);
  });
});

describe('measuring', () => {
  test('a chain shows its stretches, its total and the last stretch along the axes', async () => {
    const { measure, tapOn, labels, heard } = await openTools();
    measure.start();
    heard();
    tapOn([0, 0, 0]);
    tapOn([1.5, 0, 0]);
    tapOn([1.5, 2, -1.5]);
    // The stretches are 1.5 and the root of 2² + 1.5², which is 2.5. The axis labels cover the
    // second stretch only and drop the sign of Z.
    expect(labels()).toEqual(['D 1.500 m', 'D 2.500 m', 'T 4.000 m', 'X 0.000 m', 'Y 2.000 m', 'Z 1.500 m']);
    expect(heard()).toEqual([]);
  });

  test('the labels of a chain that is small on the view do not cover each other', async () => {
    const { view, measure, tapOn } = await openTools();
    measure.start();
    // These points stand only 10 apart on the view, far less than a label's width.
    for (const x of [0, 0.1, 0.2]) tapOn([x, 0, 0]);
    const rows = pictureMarks(view)
      .flatMap((mark) => (mark.kind === 'label' ? [mark.at.y] : []))
      .sort((a, b) => a - b);
    // Two lengths, a total and three axes make six labels, so five gaps, each at least one label
    // height of 18.
    expect(rows.slice(1).map((y, index) => y - rows[index]! >= 18)).toEqual([true, true, true, true, true]);
  });

  // On the way back the label at the middle, x 200, is taken, and 240 and 160 are too close to it,
  // so 280 is the first free place. The other stretch runs from x 300 to 700, where the label must
  // move towards its start and is then pulled in from the edge.
  test.each([
    { name: 'that doubles back on another', ends: [0, 4, 0], x: 280 },
    { name: 'whose middle is out of sight', ends: [3, 7], x: 363 },
  ])('the length of a stretch $name stands whole on that stretch', async ({ ends, x }) => {
    const { view, measure, tapOn } = await openTools();
    measure.start();
    for (const end of ends) tapOn([end, 1, 0]);
    const label = pictureMarks(view).findLast((mark) => mark.kind === 'label' && mark.text.startsWith('D'));
    expect(label).toMatchObject({ at: { x: expect.closeTo(x, 0), y: 300 } });
  });

  test('a point is dragged, and its chain is then the one that the trash takes', async () => {
    const { measure, tapOn, touch, aimAt, labels } = await openTools();
    const distances = () => labels().filter((text) => text.startsWith('D'));
    measure.start();
    for (const [y, length] of [
      [0, 1],
      [2, 2],
    ] as const) {
      // Switched on anew for each round, which begins a second chain instead of lengthening the
      // first.
      measure.pointPlacementMode = true;
      tapOn([0, y, 0]);
      tapOn([length, y, 0]);
      measure.pointPlacementMode = false;
    }
    aimAt([3, 0, 0]);
    // Takes hold of the end of the first chain at [1, 0, 0] and drops it at [3, 0, 0]. That chain
    // then comes last in the labels, as the current one.
    touch([100, 400], [300, 400]);
    expect(distances()).toEqual(['D 2.000 m', 'D 3.000 m']);
    measure.deleteCurrentActiveMeasurement();
    expect(distances()).toEqual(['D 2.000 m']);
  });

  test('hidden it takes no taps, and after a stop it begins empty and visible', async () => {
    const { view, measure, tapOn, heard } = await openTools();
    measure.start();
    tapOn([0, 0, 0]);
    measure.visible = false;
    heard();
    tapOn([1, 0, 0]);
    // The tap falls through to the search for a part, and the point placed earlier is not drawn.
    expect([heard(), pictureMarks(view)]).toEqual([['onLocate'], []]);

    measure.stop();
    measure.start();
    tapOn([2, 0, 0]);
    // A single dot shows that the point from before the stop is gone, and that it is drawn at all
    // shows that the tool is visible again.
    expect(pictureMarks(view)).toMatchObject([{ kind: 'dot', at: { x: 200 } }]);
  });
});
