/*
 * Moves between dialogs that cover, replace or end each other, and checks that the server is left
 * with no dialog the user can no longer reach. The tests begin logged in at the launchers. Work
 * goes through launchers, actions and "Back", while the server fixture holds or refuses single
 * requests to bring about the awkward moments. The list of open dialogs is mostly polled, because
 * closing may reach the server after the page has changed.
 */
import { expect, test } from './support/test';

test.beforeEach(({ user }) => user.logIn());

test('dialogs cover and replace each other, and the way back loses nothing and leaves nothing open', async ({
  user,
  server,
}) => {
  await user.press('Next Job');
  await user.sees('Work Order WO-1001');
  // Chosen inside a dialog, this action replaces WO-1001 with WO-1002, whereas the follow-up order
  // below covers its dialog, which keeps its edits.
  await user.chooseAction('Next Job');
  await user.sees('Work Order WO-1002');
  await user.press('Edit');
  await user.field('Title').fill('Not saved yet');

  await user.chooseAction('Follow-up Order');
  await user.sees('New Work Order');
  await user.press('Cancel');
  await expect(user.field('Title')).toHaveValue('Not saved yet');

  await user.chooseAction('Follow-up Order');
  await user.sees('New Work Order');
  await user.field('Title').fill('Check for leaks');
  await user.press('Save');
  await user.sees('Work Order WO-1121');
  await user.sees('Check for leaks');
  // Two are left open: WO-1002, still being edited, and the saved WO-1121 on top of it. WO-1001
  // and the cancelled order must be gone.
  await expect.poll(() => server.openDialogs).toHaveLength(2);

  await user.press('Back');
  await expect(user.field('Title')).toHaveValue('Not saved yet');
  await user.press('Save');
  await expect(user.button('Edit')).toBeVisible();
  await user.press('Back');
  await expect(user.button('Work Orders')).toBeVisible();
  await expect.poll(() => server.openDialogs).toEqual([]);
  expect(server.acme.data.workOrders.find(({ id }) => id === 'WO-1002')).toMatchObject({ title: 'Not saved yet' });
});

test('actions refresh the dialog, are refused, hand over a file, open an address and end the dialog', async ({
  user,
  server,
  page,
  context,
}) => {
  await user.press('Next Job');
  await user.chooseAction('Complete');
  await user.sees('Completed');
  // The order is completed by now, so the same action is refused, and the dialog has to survive
  // that for the actions that follow.
  await user.chooseAction('Complete');
  await user.sees('Error performing action: complete');
  await user.sees('WO-1001 is completed already');
  await user.press('Close');

  // The wait starts before the action, since an event that fires earlier than its listener is
  // missed. The same holds for the new page below.
  const download = page.waitForEvent('download');
  await user.chooseAction('Job Card');
  expect((await download).suggestedFilename()).toBe('WO-1001.txt');

  // The route answers in place of the network, so the test depends on the address alone and not on
  // a reachable site.
  await context.route('https://example.com/**', (route) => route.fulfill({ body: 'Suppliers' }));
  const opening = context.waitForEvent('page');
  await user.chooseAction('Order Parts');
  const portal = await opening;
  await expect(portal).toHaveURL('https://example.com/suppliers?order=WO-1001');
  await portal.close();

  await user.chooseAction('Delete');
  await expect(user.button('Work Orders')).toBeVisible();
  expect(server.openDialogs).toEqual([]);
});

test('a second choice while a dialog is being opened opens no second one', async ({ user, server }) => {
  await user.press('Next Job');
  await user.sees('Replace shaft seal');
  // The action has been answered by now, and what is held is the reading of the dialog it opened.
  // The second choice falls into that gap and must not send another request.
  const release = server.faults.hold('GET dialogs/*');
  await user.chooseAction('Follow-up Order');
  await user.sees('Please wait, opening');
  await user.chooseAction('Follow-up Order');
  release();
  await user.sees('New Work Order');
  expect(server.requests('POST actions/followUp')).toHaveLength(1);
});

test('a dialog that is answered after its page was left is neither shown nor left open', async ({ user, server }) => {
  await user.press('Next Job');
  const release = server.faults.hold('POST actions/followUp');
  await user.chooseAction('Follow-up Order');
  await user.press('Back');
  await expect(user.button('Work Orders')).toBeVisible();
  release();
  // Two dialogs have to be closed: the work order that was left, and the follow-up order whose
  // answer came too late to be shown.
  await expect.poll(() => server.requests('DELETE dialogs/*')).toHaveLength(2);
  expect(server.openDialogs).toEqual([]);
  await expect(user.button('Work Orders')).toBeVisible();
});

test('a record that cannot be read takes the page, and "Close" leaves it', async ({ user, server }) => {
  server.faults.refuse('GET record', 'The archive is closed');
  await user.press('Next Job');
  await user.sees('Error reading record');
  await user.sees('The archive is closed');
  // The error stands in for the page, so "Close" is the way out here, and it must also close the
  // dialog at the server.
  await expect(user.button('Back')).toBeHidden();
  await user.press('Close');
  await expect(user.button('Work Orders')).toBeVisible();
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('the bell covers a dialog, but not while that waits for the server', async ({ user, server }) => {
  server.acme.notificationsAction = 'NextJob';
  // The action behind the bell was set after the login in `beforeEach`, so a new login is needed
  // before the app can know of it.
  await user.logOut();
  await user.enterCredentials();
  await user.press('Login');
  await user.press('New Work Order');
  await user.field('Title').fill('Check for leaks');
  server.faults.refuse('POST actions/NextJob', 'Try again later');
  await user.press(/Notifications/);
  await user.sees('Try again later');
  await user.press('Close');
  await user.press(/Notifications/);
  await user.sees('Work Order WO-1001');
  // The covered dialog still holds its title, which is saved next.
  await user.press('Back');

  const release = server.faults.hold('PUT record');
  await user.press('Save');
  await user.press(/Notifications/);
  release();
  await user.sees('Work Order WO-1121');
  await user.sees('Check for leaks');
  // The two requests are the refused one and the one that opened WO-1001. The press during the
  // held save adds none.
  expect(server.requests('POST actions/NextJob')).toHaveLength(2);
});
