/*
 * Hands tests a model view over the signed-in helper, and a drawing counter installed before the
 * test body starts the app.
 */
import { ModelView } from './ModelView';
import { test as base } from './test';
import { watchDrawing } from './watchDrawing';

export { expect } from './test';

export const test = base.extend<{ view: ModelView; drawing: Awaited<ReturnType<typeof watchDrawing>> }>({
  view: ({ user }, run) => run(new ModelView(user)),
  drawing: async ({ page }, run) => run(await watchDrawing(page)),
});
