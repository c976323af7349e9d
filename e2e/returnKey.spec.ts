/*
 * Presses the return key in a form and on a button, and follows the focus. Fields far down the
 * long form are not in the page until they are needed, so moving on has to bring them there first.
 */
import { details, field } from '../sample-server/declare';
import { expect, test } from './support/test';

test('the return key leads through a long form in its order, to far fields too', async ({ user, server, page }) => {
  const numbers = Array.from({ length: 150 }, (_, index) => index);
  // Text fields are 0 to 2 and 110 to 149; the others are booleans, which the key skips. From 2 it
  // must jump to 110.
  const isTyped = (number: number) => number < 3 || number >= 110;
  const fields = numbers.map((number) => [
    `p${number}`,
    (isTyped(number) ? field.text : field.boolean)(`Point ${number}`),
  ]);
  server.addLauncher('Survey', details({ name: 'Survey', fields: Object.fromEntries(fields), row: { id: 'S-1' } }));
  await user.logIn();
  await user.press('Survey');
  await user.sees('Point 0');

  // Editing starts at the end, so that the last fields are the first to appear.
  const scroll = async (distance: number, label: string) => {
    await page.mouse.move(20, 300);
    await user.scrollUntil(user.text(label), distance);
  };
  await scroll(50_000, 'Point 149');
  await user.press('Edit');
  await expect(user.button('Save')).toBeVisible();
  await scroll(-50_000, 'Point 0');
  // Proves that the target of the long jump is not rendered when typing starts.
  await expect(user.field('Point 110')).toHaveCount(0);

  await user.field('Point 0').tap();
  for (const number of numbers.filter(isTyped).slice(1)) {
    await page.keyboard.press('Enter');
    await expect(user.field(`Point ${number}`)).toBeFocused();
    await expect(user.field(`Point ${number}`)).toBeInViewport();
  }
});

test('a button is pressed once, however long the return key is held', async ({ user, server, page }) => {
  await user.launch('Node Samples', 'Action Node');
  await user.button('Ship').focus();
  for (let strokes = 0; strokes < 10; strokes += 1) {
    // Without a `keyboard.up` between them, later presses count as repeats of a held key.
    await page.keyboard.down('Enter');
    // The page was busy.
    await expect(user.button('Ship')).toBeFocused();
  }
  expect(server.requests('POST actions/ship')).toHaveLength(1);
});
