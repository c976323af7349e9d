/*
 * Follows records that are packed into a briefcase, downloaded, changed without a network and
 * later sent or discarded. Each edit waits in a queue on the device until "Sync" sends it, the
 * user deletes it or "Discard" drops it. The tests steer the server directly, by holding requests,
 * ending sessions or changing its data, and check its records at the end to see what really
 * arrived. Going offline comes before any edit that is to be queued, and it needs an offline
 * password, which the last test sets by hand.
 */
import { Buffer } from 'node:buffer';
import { buffer } from 'node:stream/consumers';
import type { Page } from '@playwright/test';
import { photos } from '../sample-server/pictures';
import { repairManual } from '../sample-server/tenant/repairs';
import { Briefcase } from './support/Briefcase';
import { expectAccessible } from './support/expectAccessible';
import { Pictures } from './support/Pictures';
import { RecordList } from './support/RecordList';
import { expect, test as base } from './support/test';
import type { User } from './support/User';

const test = base.extend<{ briefcase: Briefcase; list: RecordList }>({
  briefcase: ({ user, server }, run) => run(new Briefcase(user, server)),
  list: ({ page }, run) => run(new RecordList(page)),
});

test.skip(({ viewport }) => viewport!.width > 400, 'Only the compact list has a button for the briefcase');
// Triples the time limit, as each test goes through several logins and downloads.
test.slow();

/**
 * Leaves the user offline on the page of repair R-1, which is where `change` and `addFinding` have
 * to start.
 */
async function openPumpOffline(user: User, briefcase: Briefcase) {
  await user.launch('Field Work', 'Repairs');
  await briefcase.pack('Pump overhaul');
  await briefcase.openManager();
  await briefcase.goOffline();
  await briefcase.launch('Field Work', 'Repairs');
  await new RecordList(user.page).tap('Pump overhaul');
  await user.sees('Repair R-1');
}

/** On a repair's page, and back to it. */
async function change(user: User, label: string, text: string) {
  await user.press('Edit');
  await user.sees('Change Repair');
  await user.field(label).fill(text);
  await user.save();
}

/** On a repair's page, and back to it. */
async function addFinding(user: User, text: string, photo?: Buffer) {
  await user.chooseAction('Add Finding');
  await user.field('Finding').fill(text);
  if (photo) {
    const pictures = new Pictures(user.page);
    await (
      await pictures.ask('Photo', 'Import Image')
    ).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: photo });
    // Saving waits until the picture shows, because the file is read after it has been chosen and
    // might otherwise be left out.
    await expect(pictures.of('Photo')).toBeVisible();
  }
  await user.save();
}

/** The next write finds no room. A browser gives that failure no text. */
const fillStorage = (page: Page) =>
  page.evaluate(() => {
    const store = IDBObjectStore.prototype;
    const working = Object.getOwnPropertyDescriptor(store, 'put')!;
    store.put = () => {
      // The first call puts the real method back before it fails, so one write is refused and a
      // second attempt succeeds.
      Object.defineProperty(store, 'put', working);
      throw new DOMException('', 'QuotaExceededError');
    };
  });

test('records are downloaded, read and changed without a network, outlast a restart, and are sent', async ({
  page,
  user,
  server,
  briefcase,
  list,
}) => {
  const { repairs, findings } = server.acme.data.fieldWork;
  const pictures = new Pictures(page);
  await user.launch('Field Work', 'Repairs');
  await briefcase.pack('Pump overhaul', 'Valve check');
  await briefcase.openManager();
  await expect(user.button('Not downloaded')).toHaveCount(2);

  await test.step('set the offline password', async () => {
    await user.press('Settings');
    await user.sees('User name:ann');
    await user.sees('Password may not be blank');
    await user.field('Offline Password').fill('Tunnel-42');
    await user.sees('Password must be the same');
    await expectAccessible(page, 'offline password');
    // Enter in the first field moves on to the second, where the password is typed again. The line
    // break at its end submits the form.
    await page.keyboard.press('Enter');
    await page.keyboard.type('Tunnel-42\n');
  });

  await test.step('cancel a download', async () => {
    // The held request keeps the download running, so "Cancel" surely meets it halfway. It is
    // released afterwards, and the late answer must not turn any record into a downloaded one.
    const release = server.faults.hold('POST actions/showSteps');
    await briefcase.ask('Download All');
    await expect.poll(() => server.requests('POST actions/showSteps').length).toBeGreaterThan(0);
    await user.press('Cancel');
    release();
    await expect(page.getByRole('status')).toBeHidden();
    await expect(user.button('Close')).toBeHidden();
    await expect(user.button('Not downloaded')).toHaveCount(2);
  });

  await test.step('read', async () => {
    await briefcase.goOffline();
    await expect(user.button('Downloaded')).toHaveCount(2);
    await user.sees(/^Downloaded : \w{3} \w{3} \d\d \d{4} \d\d:\d\d:\d\d$/);
    await briefcase.launch('Field Work', 'Repairs');
    await user.sees('Valve check');
    await expect(user.text('Tank cleaning')).toBeHidden();
    await list.tap('Valve check');
    // The picture is compared as a data URL: its bytes are in the page itself, so no request is
    // needed to show it.
    await expect(pictures.of('Photo')).toHaveAttribute(
      'src',
      `data:image/jpeg;base64,${photos.valve.bytes.toString('base64')}`,
    );
    const [manual] = await Promise.all([page.waitForEvent('download'), user.chooseAction('Manual')]);
    expect(await buffer(await manual.createReadStream())).toEqual(repairManual.bytes);
    await user.chooseAction('Show Steps');
    await user.sees('Turn the handwheel');
    await user.chooseAction('Show Repair');
    await user.sees('Repair R-2');
  });

  // Made outside the steps because the last line compares the finding on the server with the same
  // bytes.
  const photo = await pictures.blank(200, 160);
  await test.step('change, and add', async () => {
    await change(user, 'Note', 'Wheel changed');
    await user.sees('Wheel changed');
    // More hours than a day has are accepted while offline. The server's rule applies at "Sync",
    // which gives the later step something to correct.
    await change(user, 'Hours', '30');
    await addFinding(user, 'Crack in the bonnet', photo);
  });

  await test.step('restart', async () => {
    await user.start();
    await user.press('Resume Offline Session');
    await briefcase.logInOffline('Secret-1');
    await user.sees('User Id or Password is not valid');
    await briefcase.logInOffline('Tunnel-42');
    // Note, hours and finding count as one entry each, even though two of them change the same
    // repair.
    await user.sees('Entries that wait to be sent: 3');
    await user.press('Repairs');
    await list.tap('Wheel changed');
    await user.sees('30');
  });

  await test.step('correct what the server refuses', async () => {
    await briefcase.openManager();
    await briefcase.showTransactions();
    await expect(user.button('Delete')).toHaveCount(3);
    // The office has entered hours, too.
    repairs[1]!.hours = 4;
    await briefcase.goOnline('Sync');
    await user.sees(/Synchronization has failed/);
    await user.press('Close');
    await user.sees(/No day has more than 24 hours/);
    // One refused entry does not hold up the others: the note and the finding have been sent, and
    // the hours stay in the queue.
    await expect(user.button('Delete')).toHaveCount(1);
    await expectAccessible(page, 'download manager');
    expect(repairs[1]).toMatchObject({ note: 'Wheel changed', hours: 4 });
    await list.tap('30');
    await expect(user.field('Hours')).toHaveValue('30');
    // Zero is a real value here. It has to be sent and to replace the 4 entered at the office, not
    // pass for an empty field.
    await user.field('Hours').fill('0');
    await user.press('Save');
    await briefcase.goOnline('Sync');
    await user.sees(/replaced these newer values:\s+R-2, hours: 4$/);
    await user.answer('Ok');
    await user.sees('Everything that you entered offline has been sent.');
  });
  expect(repairs[1]).toMatchObject({ note: 'Wheel changed', hours: 0 });
  expect(findings).toMatchObject([{ repair: 'R-2', text: 'Crack in the bonnet', photo: { bytes: photo } }]);
});

test('a queued edit is deleted only once the user has said so, and "Discard" gives up the others', async ({
  page,
  user,
  server,
  briefcase,
  list,
}) => {
  await openPumpOffline(user, briefcase);
  await change(user, 'Note', 'Seal is fine');
  await addFinding(user, 'Loose bolt');
  await addFinding(user, 'Guard missing');
  await briefcase.openManager();
  await briefcase.showTransactions();
  const deleteLooseBolt = async (answer: string) => {
    await list.row('Loose bolt').getByRole('button', { name: 'Delete' }).tap();
    await user.answer(answer);
  };
  await deleteLooseBolt('Cancel');
  await user.sees('Loose bolt');
  await fillStorage(page);
  // The user has agreed, but the write fails, so the edit must stay in the list. The same two taps
  // then work once there is room again.
  await deleteLooseBolt('Delete');
  await user.sees(/no room left/);
  await user.press('Close');
  await deleteLooseBolt('Delete');
  await expect(user.text('Loose bolt')).toBeHidden();
  await user.sees('Guard missing');

  await briefcase.goOnline('Discard');
  // Three edits were queued and one was deleted, which leaves the changed note and "Guard
  // missing".
  await user.sees(/^Entries that are only on this device: 2\./);
  await user.answer('Discard');
  await briefcase.logInAgain();
  await briefcase.openManager();
  await briefcase.goOffline();
  await list.tap('Pump overhaul');
  // The record has been downloaded afresh and shows the server's note, so the discarded one is
  // gone from the device as well.
  await user.sees('Seal drips');
  expect(server.requests('PUT record')).toEqual([]);
});

test("edits outlast the end of their session, and are none of another user's business", async ({
  page,
  user,
  server,
  briefcase,
}) => {
  await openPumpOffline(user, briefcase);
  const { findings } = server.acme.data.fieldWork;
  await addFinding(user, 'Loose bolt');
  await addFinding(user, 'Oil on the floor');
  await briefcase.openManager();
  await briefcase.showTransactions();
  await user.sees('Loose bolt');
  // The first finding passes and the second is held, which stops "Sync" between the two.
  const release = server.faults.hold('POST actions/addFinding', { skip: 1 });
  await briefcase.goOnline('Sync');
  await expect.poll(() => findings).toHaveLength(1);
  // The end of a "Sync" logs out, which would take along whatever was begun on another page.
  await expect(user.button('Back')).toBeDisabled();
  // The browser's own way back is tried too, as a disabled button does not prevent it. The
  // messages expected next show that "Sync" has gone on.
  await page.evaluate(() => history.back());
  // The sessions end before the held request is released, so the second finding arrives without a
  // valid one and stays in the queue.
  server.expireSessions();
  release();
  await user.sees('Session Expired');
  await user.answer('Cancel');
  // The row of an edit that has gone would delete the one that now has its position.
  await expect(user.text('Loose bolt')).toBeHidden();
  await expect(user.button('Back')).toBeEnabled();
  await briefcase.goOnline('Sync');
  await user.sees('Session Expired');
  await user.answer('Continue');

  await briefcase.logInAgain('lucas');
  await briefcase.launch('Field Work', 'Repairs');
  // Another user of the same device finds all three repairs unpacked, although the first user has
  // packed one.
  await expect(user.button('Add to briefcase')).toHaveCount(3);
  await briefcase.openManager();
  await user.sees('No records found...');
  await user.press('Clear Downloads');
  // This user has no unsent edits, so the question carries no warning. Clearing the downloads must
  // also leave the first user's edit alone, which the count of 1 further down confirms.
  await user.sees('Are you sure you want to delete the downloaded items?');
  await user.answer('Delete All');
  await briefcase.goHome();
  await user.logOut();

  await briefcase.logInAgain();
  await briefcase.openManager();
  await user.press('Clear Downloads');
  await user.sees(/Changes that have not been sent will be deleted too\.$/);
  await user.answer('Cancel');
  await briefcase.goHome();
  await user.press('Entries that wait to be sent: 1');
  await user.sees(/^Not sent yet: go offline, then online again with Sync\./);
  // The notice on the home page has to lead right to the waiting entry, not just to the top of a
  // long page.
  await expect(page.getByText('Oil on the floor')).toBeInViewport();
  await expect(user.button('Delete')).toBeVisible();

  await briefcase.goOffline();
  await briefcase.goOnline('Sync');
  await expect(user.button('Login')).toBeVisible();
  // The list has exactly two findings: the one sent before the session ended was not sent again,
  // and the other was not lost.
  expect(findings).toMatchObject([{ text: 'Loose bolt' }, { repair: 'R-1', text: 'Oil on the floor' }]);
});

test('a user who has signed in without a password is led to set one', async ({ page, user, briefcase }) => {
  await user.start();
  await user.switch('Use OAuth For Login').check();
  await user.chooseTenant('acme');
  // The wait for the new tab starts before the press that opens it, or the event could pass
  // unheard.
  const [tab] = await Promise.all([page.waitForEvent('popup'), user.press(/^Login with/)]);
  await tab.getByRole('link', { name: 'Continue as ann' }).click({ noWaitAfter: true });
  await briefcase.openManager();
  // This sign-in has left no offline password, so the request to go offline ends at the form for
  // one. Once it is saved, the same request goes through.
  await briefcase.ask('Go Offline');
  await user.sees('Password may not be blank');
  for (const label of ['Offline Password', 'Re-type Offline Password']) await user.field(label).fill('Tunnel-42');
  await user.press('Save');
  await briefcase.goOffline();
});
