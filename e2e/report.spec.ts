/*
 * Opens report views and looks into their frame: the configuration it receives, the space it
 * fills, its separation from the app and its refusal of an altered script. The launcher with the
 * odd id is added before the login, and one frame locator serves for both reports.
 */
import { form } from '../sample-server/declare';
import { report } from '../sample-server/tenant/planning';
import { boxOf } from './support/boxOf';
import { expect, test } from './support/test';

test('a report gets its configuration, in a frame that cannot reach the app', async ({ page, user, server }) => {
  // Would end an inline script early if it were written there unescaped.
  const id = '</script><!--<script>';
  server.addLauncher('Odd Report', form({ name: 'Odd', children: [report(id)] }));
  const frame = page.getByTitle('Report', { exact: true });
  const content = frame.contentFrame();
  await user.launch('Planning', 'Downtime Report');
  expect(JSON.parse(await content.locator('pre').innerText())).toMatchObject({
    id: 'downtime',
    accessToken: 'sample-token',
    embedUrl: 'https://reports.example/embed',
    settings: { layoutType: 2 },
  });
  const box = await boxOf(frame);
  // The frame spans the width and reaches the bottom: at y = 64 in a height of 844 it must be 780
  // high.
  expect({ width: box.width, height: box.y + box.height }).toEqual(page.viewportSize());
  await expect(content.locator('pre').evaluate(() => parent.document.title)).rejects.toThrow('cross-origin');

  await user.press('Back');
  await user.chooseInSideMenu('Maintenance');
  await user.press('Odd Report');
  await expect(content.getByRole('heading')).toHaveText(`Report ${id}`);

  await user.press('Back');
  await page.route('**/reportLibrary.js', async (route) =>
    route.fulfill({ response: await route.fetch(), body: 'window.powerbi = { embed() {} }' }),
  );
  await user.press('Odd Report');
  await expect(content.getByText('The report could not be loaded.'), 'a script with another hash').toBeVisible();
});
