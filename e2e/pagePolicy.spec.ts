import { expect, test } from './support/test';

test('the page makes no program out of a text', async ({ context }) => {
  // Not the usual page: that one reports what the policy blocks.
  const page = await context.newPage();
  await page.goto('/');
  const outcome = page.evaluate(
    () =>
      new Promise((tell) => {
        // In a timer, because the browser lets the debugger's own calls pass.
        setTimeout(() => {
          try {
            // oxlint-disable-next-line typescript/no-implied-eval -- this is what must fail
            tell(new Function('return "ran"')());
          } catch (error) {
            tell((error as Error).name);
          }
        });
      }),
  );
  expect(await outcome).toBe('EvalError');
});
