/**
 * Maps each canvas mode to its own name, so that the type below can be read off the keys.
 */
export const canvasMode = { draw: 'draw', pan: 'pan', move: 'move', place: 'place' } as const;

export type CanvasMode = keyof typeof canvasMode;
