type Track = 'opacity' | 'scale' | 'translateX' | 'translateY' | 'rotate';

/** The values that each track runs through, at even steps. Rotations are degrees. */
export type Effect = Partial<Record<Track, number[]>>;

const sides = {
  Left: ['translateX', -1],
  Right: ['translateX', 1],
  Up: ['translateY', -1],
  Down: ['translateY', 1],
} as const;
const DISTANCE = 100;

/** "slideInLeft" comes from the left and "slideOutLeft" goes there, while "Up" and "Down" always name the way. */
const moving = Object.entries(sides).flatMap(([side, [track, sign]]): [string, Effect][] => {
  const enters = { [track]: [(track === 'translateX' ? sign : -sign) * DISTANCE, 0] };
  const leaves = { [track]: [0, sign * DISTANCE] };
  return [
    [`slideIn${side}`, enters],
    [`slideOut${side}`, leaves],
    [`fadeIn${side}`, { ...enters, opacity: [0, 1] }],
    [`fadeOut${side}`, { ...leaves, opacity: [1, 0] }],
  ];
});

export const effects = new Map<string, Effect>([
  ...moving,
  ['fadeIn', { opacity: [0, 1] }],
  ['fadeOut', { opacity: [1, 0] }],
  ['zoomIn', { opacity: [0, 1, 1], scale: [0.3, 1] }],
  ['zoomOut', { opacity: [1, 1, 0], scale: [1, 0.3] }],
  ['bounceIn', { opacity: [0, 1, 1], scale: [0.3, 1.1, 0.9, 1.03, 1] }],
  ['bounceOut', { opacity: [1, 1, 0], scale: [1, 0.9, 1.1, 0.3] }],
  ['bounce', { translateY: [0, -30, 0, -15, 0, -4, 0] }],
  ['flash', { opacity: [1, 0, 1, 0, 1] }],
  ['pulse', { scale: [1, 1.05, 1] }],
  ['shake', { translateX: [0, -10, 10, -10, 10, -10, 10, 0] }],
  ['swing', { rotate: [0, 15, -10, 5, -5, 0] }],
  ['rotate', { rotate: [0, 360] }],
]);
