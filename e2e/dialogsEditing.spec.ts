/*
 * Edits the first work order and follows the edits through saving, refusal, cancelling, lost
 * connections, expired sessions and reloads. Each test starts in edit mode with one unsaved
 * change, the title. Many tests hold a request at the server, act while it is pending and then
 * call the returned `release`, so the order of hold, action and release is what they are about.
 * Outcomes are checked on the page as well as in the server's data, its request log and its list
 * of open dialogs.
 */
import { expect, test } from './support/test';

test.beforeEach(async ({ user }) => {
  await user.logIn();
  await user.press('Next Job');
  // Many people click twice on everything. "Cancel" has come in this place.
  await user.button('Edit').dblclick({ position: { x: 40, y: 20 } });
  await user.field('Title').fill('Replace both seals');
});

test('edits are saved once, however often "Save" is pressed', async ({ user, server }) => {
  // Emptying a field is an edit too. The check at the end accepts an empty string, null or a
  // missing value for it.
  await user.field('Notes').fill('');
  // The held request keeps the save under way during the second click of the double click. Without
  // it the first save could be over before that click lands.
  const release = server.faults.hold('PUT record');
  await user.button('Save').dblclick();
  await user.sees('Processing request...');
  release();

  await expect(user.button('Edit')).toBeVisible();
  await user.sees('Replace both seals');
  expect(server.requests('PUT record')).toHaveLength(1);
  // Hours were not touched, so 1.5 must come through the save unchanged.
  expect(server.acme.data.workOrders[0]).toMatchObject({ title: 'Replace both seals', hours: 1.5 });
  expect(server.acme.data.workOrders[0]!.notes).toBeFalsy();
});

test('a number is typed key by key, and the server works out what follows from it', async ({ user, server, page }) => {
  await user.field('Hours').clear();
  // '2.' is a half-typed number: it must count as 2 and yet keep its point, or the next key would
  // make 25 of it. The cost follows at 80 an hour: 2 gives 160, and 2.5 gives 200.
  await page.keyboard.type('2.');
  await user.sees(/^160/);
  await page.keyboard.type('5');
  await user.sees(/^200/);
  await expect(user.field('Hours')).toBeFocused();
  await expect(user.field('Hours')).toHaveValue('2.5');

  await user.press('Save');
  await expect(user.button('Edit')).toBeVisible();
  expect(server.acme.data.workOrders[0]).toMatchObject({ title: 'Replace both seals', hours: 2.5, cost: 200 });
});

test('the on-screen keyboard leaves the field in which it types', async ({ user, page }) => {
  await page.evaluate(() => {
    // Shadows the height of the visual viewport and reports a resize, as when a keyboard takes up
    // part of the screen. The typing that follows has no tap before it, so it reaches the title
    // only if the focus stayed there.
    Object.defineProperty(visualViewport, 'height', { value: 300 });
    visualViewport!.dispatchEvent(new Event('resize'));
  });
  await page.keyboard.type(' today');
  await expect(user.field('Title')).toHaveValue('Replace both seals today');
  await expect(user.field('Title')).toBeFocused();
});

test('whoever goes on editing after a question types on where he was', async ({ user, page }) => {
  // Going back with unsaved edits brings up a question instead of leaving. Nothing is tapped after
  // the answer, so the focus has to return to the title by itself, with the caret at its end.
  await page.evaluate(() => history.back());
  await user.answer('Keep editing');
  await expect(user.field('Title')).toBeFocused();
  await page.keyboard.type(' today');
  await expect(user.field('Title')).toHaveValue('Replace both seals today');
});

test('what is typed while side effects are under way stays', async ({ user, server }) => {
  const release = server.faults.hold('POST sideEffects');
  await user.field('Hours').fill('3');
  // Waits until the request has reached the server, so that the title is certainly typed between
  // the question and its answer.
  await expect.poll(() => server.requests('POST sideEffects')).toHaveLength(1);
  await user.field('Title').fill('Typed meanwhile');
  release();
  // 3 hours at 80 make 240. Seeing it proves that the answer has been taken in before the title is
  // checked; otherwise the check could pass too early.
  await user.sees(/^240/);
  await expect(user.field('Title')).toHaveValue('Typed meanwhile');
});

test('"Cancel" throws away the edits and what the server made of them', async ({ user, server }) => {
  await user.field('Hours').fill('3');
  // The server has worked out a new cost by now, so "Cancel" has more to undo than what was typed.
  // Afterwards the cost is back at 120, which is 1.5 hours at 80.
  await user.sees(/^240/);
  await user.press('Cancel');
  await user.sees('Replace shaft seal');
  await user.sees(/^120/);
  await user.press('Edit');
  await expect(user.field('Title')).toHaveValue('Replace shaft seal');
  expect(server.requests('PUT record')).toEqual([]);
});

test('edits outlast a refused save, a lost connection and a turn of the device', async ({ user, server, page }) => {
  // The server refuses negative hours, and the form must stay open for the next entry after the
  // error is closed.
  await user.field('Hours').fill('-1');
  await user.press('Save');
  await user.sees('Hours cannot be negative');
  await user.press('Close');
  await user.field('Hours').fill('4');
  await user.sees(/^320/);

  server.faults.isOffline = true;
  await user.press('Save');
  await user.sees('Errors');
  // "Back" closes the error here and not the dialog beneath it, which still has the edits.
  await page.evaluate(() => history.back());
  await expect(user.text('Errors')).toBeHidden();
  await user.chooseAction('Refresh');
  await user.sees('Error performing action: #refresh');
  await user.press('Close');
  server.faults.isOffline = false;

  await user.turn();
  // The same refresh that failed offline now gets through, and it must not replace the unsaved
  // title with the stored one.
  await user.chooseAction('Refresh');
  await expect(user.field('Title')).toHaveValue('Replace both seals');
  // A refusal set this way counts for one request: the second "Save" below succeeds without
  // anything being reset.
  server.faults.refuse('PUT record', 'The order is locked');
  await user.press('Save');
  await expect(user.text('The order is locked')).toBeInViewport({ ratio: 1 });
  await user.press('Close');
  await user.press('Save');
  await expect(user.button('Edit')).toBeVisible();
  expect(server.acme.data.workOrders[0]).toMatchObject({ title: 'Replace both seals', hours: 4 });
});

test('a long word in a reason of a refusal puts no text out of sight', async ({ user, server, viewport }) => {
  // The skip depends on the width, because the long word is a problem only where the line is
  // narrower than the word.
  test.skip(viewport!.width > 400, 'It fits on a wider screen');
  const message = 'Please ask maintenanceplanning@northwaterworks.example to release the order first';
  server.faults.refuse('PUT record', 'Not released', { children: [{ message, messageType: 'ERROR' }] });
  await user.press('Save');
  // A ratio of 1 asks for the whole text inside the viewport, so a message cut off at the edge
  // fails.
  await expect(user.text(message)).toBeInViewport({ ratio: 1 });
});

test('a save arrives although its page was left at once', async ({ user, server }) => {
  const release = server.faults.hold('PUT record');
  await user.press('Save');
  await user.press('Back');
  // The launcher shows that the page has been left while the save is still held. Only then is it
  // released.
  await expect(user.button('Next Job')).toBeVisible();
  release();
  // The dialog is closed at the server some time after the save, hence the polling. The data is
  // read after that, when the save must be done.
  await expect.poll(() => server.openDialogs).toEqual([]);
  expect(server.acme.data.workOrders[0]).toMatchObject({ title: 'Replace both seals' });
});

test('a save that is refused after its page was left says so', async ({ user, server, page }) => {
  // The refusal comes from the server's own rule for hours, and it arrives when the form that
  // could have shown it is gone.
  await user.field('Hours').fill('-1');
  const release = server.faults.hold('PUT record');
  await user.press('Save');
  await user.press('Back');
  await expect(user.button('Next Job')).toBeVisible();
  release();
  const refusal = page.getByRole('alertdialog', { name: 'Your changes were not saved' });
  await expect(refusal).toContainText('Hours cannot be negative');
  // Two messages are expected: one with the server's reason, and one that lists the lost entries
  // so that they can be entered again.
  const loss = page.getByRole('alertdialog', { name: 'Not everything was saved' });
  await expect(loss).toContainText('Title "Replace both seals"');
  // Somebody who is typing elsewhere by now has read neither.
  await page.keyboard.type('the pump');
  await expect(refusal).toBeVisible();
  await expect(loss).toBeVisible();
  await user.answer('Ok');
  await user.answer('Continue');
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('the error of a failed "Cancel" ends the dialog without asking about the edits again', async ({
  user,
  server,
}) => {
  // Leaving edit mode is itself a request, so "Cancel" can fail. After "Close" the launcher must
  // appear directly, with no question about the edits in between.
  server.faults.refuse('PUT viewMode/READ', 'Locked by Omar');
  await user.press('Cancel');
  await user.sees('Error changing to read mode');
  await user.press('Close');
  await expect(user.button('Next Job')).toBeVisible();
});

test.describe('what was not saved', () => {
  test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

  test('what was typed and not saved when the device ended the app comes back to its user', async ({
    user,
    page,
    context,
  }) => {
    // A reload wipes the memory of the page but keeps the session storage of the tab, so whatever
    // is shown after the new login must come from there.
    const startAnew = async () => {
      await page.reload();
      await user.enterCredentials('ann', 'Secret-1');
      await user.press('Login');
    };
    // Reading the clipboard back further down needs this permission.
    await context.grantPermissions(['clipboard-read', 'clipboard-write']);
    await user.field('Hours').fill('2.5');
    await page.evaluate(() => {
      Object.defineProperty(document, 'hidden', { value: true });
      document.dispatchEvent(new Event('visibilitychange'));
    });
    await startAnew();
    const entries = /WO-1001\nTitle: Replace both seals\nHours: 2.5/;
    await expect(page.getByRole('alertdialog')).toContainText(entries);
    await user.looks();
    // Closing the message with Escape does not use up the entries: they are shown again after the
    // next start. Copying them does, as the third start shows.
    await page.keyboard.press('Escape');
    await expect(page.getByRole('alertdialog')).toBeHidden();
    await startAnew();
    await expect(page.getByRole('alertdialog')).toContainText(entries);
    await user.answer('Copy');
    expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(entries);
    await startAnew();
    // The launcher is awaited first. A check for a hidden message would otherwise pass while the
    // app is still starting.
    await expect(user.button('Next Job')).toBeVisible();
    await expect(page.getByRole('alertdialog')).toBeHidden();
  });

  test('what an expired session takes along comes back to its user', async ({ user, server, page }) => {
    // The session ends before the entry is made, so it is the request for side effects that meets
    // the expired session, without any save.
    server.expireSessions();
    await user.field('Hours').fill('2.5');
    await user.sees(/^Your session has expired/);
    await user.answer('Continue');
    await user.enterCredentials('ann', 'Secret-1');
    await user.press('Login');
    await expect(page.getByRole('alertdialog')).toContainText(/WO-1001\nTitle: Replace both seals\nHours: 2.5/);
  });

  // A save first waits for side effects that are under way and then for its own request. The user
  // may leave during either, so both are tried.
  for (const awaited of ['POST sideEffects', 'PUT record'])
    test(`a save that waits for "${awaited}" when the user leaves is not to be entered again`, async ({
      user,
      server,
      page,
    }) => {
      // Counts the entries in session storage: 1 while the outcome of the save is open, 0 once it
      // has succeeded. A note left behind would ask the user to enter again what is already
      // stored.
      const notes = () => page.evaluate(() => sessionStorage.length);
      const release = server.faults.hold(awaited);
      await user.field('Hours').fill('2.5');
      await user.press('Save');
      await expect.poll(() => server.requests(awaited)).toHaveLength(1);
      await page.evaluate(() => {
        Object.defineProperty(document, 'hidden', { value: true });
        document.dispatchEvent(new Event('visibilitychange'));
      });
      expect(await notes()).toBe(1);
      release();
      await expect.poll(notes).toBe(0);
      expect(server.acme.data.workOrders[0]).toMatchObject({ hours: 2.5 });
    });
});

test('the browser asks before a reload until everything has been saved', async ({ user, server, page }) => {
  // `dispatchEvent` returns false when a listener has called `preventDefault`, which is how a page
  // makes the browser ask. The negation therefore gives true for "asks".
  const isAsked = () => page.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true })));
  expect(await isAsked()).toBe(true);
  const release = server.faults.hold('PUT record');
  await user.press('Save');
  await user.press('Back');
  await expect(user.button('Next Job')).toBeVisible();
  expect(await isAsked()).toBe(true);
  // Neither leaving the page nor logging out ends the pending save, so the browser has to go on
  // asking until the held request is released.
  await user.logOut();
  expect(await isAsked()).toBe(true);
  release();
  await expect.poll(isAsked).toBe(false);
});
