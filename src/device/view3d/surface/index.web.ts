import type { Surface } from './types';

let isSupported: boolean | undefined;

export const surface: Surface = {
  canBeDrawnOn: () => (isSupported ??= tryOut()),
};

function tryOut() {
  const context = document.createElement('canvas').getContext('webgl2');
  // A browser has only a few of these at a time.
  context?.getExtension('WEBGL_lose_context')?.loseContext();
  return context !== null;
}
