/*
 * Checks which moves a pinch reports, and with what scale and distances. Every pinch starts 100
 * apart at scale 1, so the distance divided by 100 is the raw scale.
 */
import { distanceOf, Pinch } from './Pinch';

const apart = (delta: number) =>
  distanceOf([
    { pageX: 0, pageY: 0 },
    { pageX: 0, pageY: delta },
  ])!;

// Steps count from the last report, not the last move: after 130, a move to 150 is only 20 away
// and is dropped, but 160 is 30 away and counts.
test.each([
  { settings: {}, moves: [150, 300], scales: [1.5, 3] },
  { settings: { maxScale: 2 }, moves: [150, 250, 180], scales: [1.5, undefined, 1.8] },
  { settings: { minScale: 0.5 }, moves: [20], scales: [0.5] },
  { settings: { stepDistance: 30 }, moves: [120, 130, 150, 160], scales: [undefined, 1.3, undefined, 1.6] },
  { settings: { stepPercent: 10 }, moves: [109, 110], scales: [undefined, 1.1] },
])('from 100 apart to $moves with $settings', ({ settings, moves, scales }) => {
  const pinch = new Pinch(apart(100), 1);
  expect(moves.map((delta) => pinch.move(apart(delta), settings)?.scale)).toEqual(scales);
});

test('each report names the distance of the one before it', () => {
  const pinch = new Pinch(apart(100), 1);
  const lastDistances = [140, 150, 90].map(
    (delta) => pinch.move(apart(delta), { stepDistance: 30 })?.lastDistance.delta,
  );
  expect(lastDistances).toEqual([100, undefined, 140]);
});
