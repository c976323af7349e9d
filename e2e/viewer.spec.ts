/*
 * Opens 3D models and a drawing, finds their parts in the picture and works on them by touch.
 * `ModelView` gives the places and sizes of the parts, which serve as targets for the next gesture
 * and as the state to compare with later. The server's log of requests and its open dialogs show
 * what a gesture caused behind the picture. Faults set on the server stand in for slow, refused
 * and broken connections.
 */
import { isDeepStrictEqual } from 'node:util';
import { renderingRequests } from '../sample-server/rendering/RenderingServer';
import { expectAccessible } from './support/expectAccessible';
import { ModelView } from './support/ModelView';
import { test as base, expect } from './support/test';
import type { User } from './support/User';

/**
 * Each test gets its own `view`, built on the same `user` that the test itself works with.
 */
const test = base.extend<{ view: ModelView }>({ view: ({ user }, run) => run(new ModelView(user)) });

// Without a graphics card every frame is drawn in software.
test.describe.configure({ timeout: 180_000 });

const progressBar = ({ page }: User) => page.getByRole('progressbar');

/**
 * Waits for a launcher of the workbench, so that the next step does not press a button of the page
 * being left.
 */
async function leave(user: User) {
  await user.press('Back');
  await expect(user.button('Pump Station')).toBeVisible();
}

test('the station is turned and pinched, and is still so after a look at the record of its pump', async ({
  user,
  view,
  server,
}) => {
  await view.launch('Pump Station');
  const home = await view.sees(['pump', 'tank']);
  await expectAccessible(user.page, 'a 3D model');

  await view.drag(home.pump, 30, 0);
  // A part can be missing from what is seen, hence the check for `tank` before its place is
  // compared.
  await view.until(({ tank }) => tank && Math.abs(tank.x - home.tank.x) > 8);
  const turned = await view.sees(['pump']);
  await view.pinch(turned.pump, 1.6);
  await view.until(({ pump }) => pump && pump.area > 1.5 * turned.pump.area);
  // Neither the drag nor the pinch may count as a tap, which would have sent a pick.
  expect(server.requests('POST actions/pick')).toEqual([]);

  const pinched = await view.sees(['pump']);
  await view.tap(pinched.pump);
  await user.sees('Part P-101');
  await expect.poll(() => server.openDialogs).toEqual(['PumpStationForm', 'ModelPartForm']);

  await user.press('Back');
  // The comparison is exact: the pump must be back with the very values it had before the record
  // was opened.
  await view.until((parts) => isDeepStrictEqual(parts, pinched));
  // Still one download: the model was kept while the record lay over it.
  expect(server.requests(renderingRequests.publicFile)).toHaveLength(1);
  await leave(user);
  await expect.poll(() => server.openDialogs).toEqual([]);
  await user.press('Pump Station');
  // Leaving the station gives up the view. A new launch starts from the first position and
  // downloads the file again, which makes two requests.
  await view.until((parts) => isDeepStrictEqual(parts, home));
  expect(server.requests(renderingRequests.publicFile)).toHaveLength(2);
});

test('a prepared workspace, a drawing and a model that a record describes', async ({ user, view, server }) => {
  await user.logIn();
  await user.chooseInSideMenu('Models');

  await test.step('in the workspace a tap marks the part, and no more', async () => {
    // Holds the preparation back until `prepared()` is called. Otherwise the progress bar could be
    // gone before anyone looks for it.
    const prepared = server.faults.hold(renderingRequests.prepare);
    await view.signIn(() => user.press('Live Station'));
    await expect(progressBar(user)).toBeVisible();
    prepared();
    await view.tap((await view.sees(['pump', 'tank'])).pump);
    // A marked part is seen as "selected" and no longer as "pump", so the same tap has to make one
    // appear and the other vanish.
    await view.sees(['selected', 'tank'], { without: ['pump'] });
    await expect(progressBar(user)).toBeHidden();
    expect(server.requests('POST actions/pick')).toEqual([]);
    await leave(user);
  });

  await test.step('in the drawing a tap leads to the record', async () => {
    // It is on the same server as the workspace, whose sign-in still counts.
    await user.press('Station Drawing');
    const { tank } = await view.sees(['pump', 'tank']);
    await expect(user.button('Layers')).toBeVisible();
    await expect(user.button('Clip')).toBeHidden();
    await view.tap(tank);
    await user.sees('Part T-20');
    await user.press('Back');
    await view.sees(['pump', 'tank']);
    await leave(user);
    // Without valid tokens the drawing that just opened freely has to ask for the sign-in again.
    server.rendering.identity.revokeTokens();
    await view.signIn(() => user.press('Station Drawing'));
    await view.sees(['pump', 'tank']);
    await leave(user);
  });

  await test.step("the record's model fetches the part's properties, and stays", async () => {
    await user.press('Station Record');
    await view.tap((await view.sees(['pump', 'tank'])).pump);
    // The list must match in length too, so this one fetch is the only request for records so far.
    await expect.poll(() => server.requests('POST records')).toMatchObject([{ dialog: 'PartProperties' }]);
    await expect.poll(() => server.openDialogs).toEqual(['Station_ViewerMiroTaskenForm']);
    await view.sees(['selected', 'tank'], { without: ['pump'] });
    await leave(user);
  });
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('a model that does not open says so, and the way back is free', async ({ user, view, server }) => {
  const { faults } = server;
  const { prepare, publicFile, tree, workspace } = renderingRequests;
  const live = () => user.press('Live Station');
  const [refused, unreachable, broken] = [/server has not handed it out/, /Check your connection/, /file is damaged/];
  // Each entry pairs a way to open a model with the notice it must lead to. A fault is set within
  // the opening function, right before the request it is meant for. The order counts: up to the
  // failing preparation each case signs in anew, while the refused tree and the lost connection
  // after it call `live()` alone and rely on the sign-in before them.
  const failures: Record<string, [open: () => Promise<unknown>, notice: RegExp]> = {
    'a sign-in that is denied': [() => view.signIn(live, 'Deny'), refused],
    'a sign-in whose tab is closed': [() => view.signIn(live, 'closing it'), refused],
    'a refused token': [() => (faults.refuse(workspace, 'Sign in first', { status: 401 }), view.signIn(live)), refused],
    'a preparation that fails': [
      () => (faults.refuse(prepare, 'Out of memory', { status: 500 }), view.signIn(live)),
      refused,
    ],
    'a refused tree': [() => (faults.refuse(tree, 'Gone', { status: 404 }), live()), refused],
    'a connection lost while waiting': [() => (faults.cut(tree, { skip: 1 }), live()), unreachable],
    'a connection lost while downloading': [() => (faults.cut(publicFile), user.press('Pump Station')), unreachable],
    'a broken file': [() => user.press('Broken Model'), broken],
  };
  await user.logIn();
  await user.chooseInSideMenu('Models');
  // `Object.entries` keeps the order in which these names were written, which the sign-ins depend
  // on.
  for (const [name, [open, notice]] of Object.entries(failures)) {
    await test.step(name, async () => {
      await open();
      await expect(user.text(notice)).toBeVisible();
      await expect(progressBar(user)).toBeHidden();
      await leave(user);
    });
  }
  // Failed openings must not leave dialogs behind on the server either.
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test.describe(() => {
  test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

  test('a sign-in tab that the browser blocks is opened from an alert', async ({ user, view, page }) => {
    await user.logIn();
    await user.chooseInSideMenu('Models');
    // Stands in for a popup blocker: `window.open` works only while a click is being handled and
    // otherwise gives null. It is set after the login because it lasts only as long as the loaded
    // page.
    await page.evaluate(() => {
      // Bound to `window`, since the browser's own function fails when called without it.
      const open = window.open.bind(window);
      window.open = (...values) => (window.event?.type === 'click' ? open(...values) : null);
    });
    await user.press('Station Drawing');
    await view.signIn(() => user.answer('Sign In'));
    await view.sees(['pump', 'tank']);
  });

  test('a browser that draws nothing in 3D says so in the place of the model', async ({ user, view, page }) => {
    // Must be in place before the page loads. With null for every kind of context, no WebGL can be
    // had.
    await page.addInitScript(() => (HTMLCanvasElement.prototype.getContext = () => null));
    await view.launch('Pump Station');
    await user.sees(/has no WebGL 2/);
    await leave(user);
  });
});
