import type { Page } from '@playwright/test';

interface Work {
  /** The calls of each frame that draw or clear. */
  frames: number[];
  buffersBuilt: number;
  reactCommits: number;
}

declare const drawing: { work: Work; held: { buffers: number; textures: number } };

/** Counts what the page asks of the graphics card and of React. Call it before the app starts. */
export async function watchDrawing(page: Page) {
  await page.addInitScript(() => {
    const state = {
      work: { frames: [] as number[], buffersBuilt: 0, reactCommits: 0 },
      held: { buffers: 0, textures: 0 },
    };
    let calls = 0;
    const countCall = () => {
      if (calls++ === 0) queueMicrotask(() => (state.work.frames.push(calls), (calls = 0)));
    };
    const listeners = {
      clear: countCall,
      drawArrays: countCall,
      drawElements: countCall,
      createBuffer: () => (state.held.buffers++, state.work.buffersBuilt++),
      deleteBuffer: () => state.held.buffers--,
      createTexture: () => state.held.textures++,
      deleteTexture: () => state.held.textures--,
    };
    const gl = WebGL2RenderingContext.prototype as unknown as Record<string, (...values: unknown[]) => unknown>;
    for (const [name, listener] of Object.entries(listeners)) {
      const original = gl[name]!;
      gl[name] = function (...values) {
        listener();
        return original.apply(this, values);
      };
    }
    const reactHook = { supportsFiber: true, inject: () => 1, onCommitFiberRoot: () => state.work.reactCommits++ };
    Object.assign(window, { drawing: state, __REACT_DEVTOOLS_GLOBAL_HOOK__: reactHook });
  });

  const settled = <Result>(read: () => Result) =>
    page
      .evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))))
      .then(() => page.evaluate(read));

  return {
    /** What is done from the start of this action to the second frame after it. */
    async during(action: () => Promise<unknown>) {
      await settled(() => void (drawing.work = { frames: [], buffersBuilt: 0, reactCommits: 0 }));
      await action();
      return settled(() => drawing.work);
    },
    held: () => settled(() => drawing.held),
  };
}
