/*
 * Drives the viewer's tools through its buttons and checks the outcome in the picture itself. Most
 * steps follow one pattern: note where a part is and how large, use a tool, then wait until the
 * picture shows the expected parts or the same area again. Positions come from the current
 * picture, so they have to be read again once the camera or a handle has moved. Some tests also
 * replace the server's model, revoke its tokens or count frames, to see what a refresh or a
 * setting does beyond the picture.
 */
import { readFile } from 'node:fs/promises';
import { DELIVERY_PIPE_LENGTH, pumpStation } from '../sample-server/rendering/models';
import type { Point } from './support/ModelView';
import { expect, test } from './support/modelTest';

test('a cut lays the strainer open, and a tap on it leads to its record', async ({ user, page, view, drawing }) => {
  await view.launch('Pump Station');
  const whole = await view.sees(['tank', 'pump'], { without: ['strainer'] });
  await user.press('Clip');
  // A function, because the drag moves the handle and the tap further down needs its new place.
  const top = () => view.middleOf('clip-handle-max-y');
  const [high, low] = [await top(), await view.middleOf('clip-handle-min-y')];
  // The upper handle goes 60 percent of the way to the lower one. With handles at y = 100 and y =
  // 500 it is dragged down by 240, to 340. Moving a cut must not build any buffers.
  const dragging = await drawing.during(() => view.drag(high, 0, (low.y - high.y) * 0.6));
  expect(dragging.buffersBuilt).toBe(0);
  await view.sees(['strainer']);

  await view.tap(await top());
  await user.press('Delete Plane');
  await view.sees(['tank'], { without: ['strainer'] });
  // The second press brings the plane back where it was: the strainer shows again without another
  // drag.
  await user.press('Delete Plane');
  await view.sees(['strainer']);
  await user.press('Invert');
  await view.sees(['tank'], { without: ['strainer', 'deliveryPipe'] });
  await user.press('Invert');

  await user.press('Clip tools');
  // Closing the tools hides the handles but keeps the cut, so the tap can still reach the strainer
  // inside.
  await expect(page.getByTestId('clip-handle-max-y')).toBeHidden();
  await view.tap((await view.sees(['strainer'])).strainer);
  await user.sees('Part S-21');

  await user.press('Back');
  // An area equal to the one before the cut shows that coming back from the record has ended the
  // cut and kept the size of the picture.
  await view.until((parts) => parts.tank?.area === whole.tank.area);
  await expect(user.button('Clip tools')).toBeHidden();
});

test('a pipe is measured, and the saved picture shows it', async ({ user, page, view, drawing }) => {
  await view.launch('Pump Station');
  const { left, right } = (await view.sees(['deliveryPipe'])).deliveryPipe;
  // Share 0 is the left end of the pipe in the picture and 1 the right end. Between (50, 200) and
  // (250, 300), a share of 0.5 gives (150, 250).
  const onPipe = (share: number) => ({
    x: left.x + (right.x - left.x) * share,
    y: left.y + (right.y - left.y) * share,
  });
  // For "D 4.25 m", `slice` leaves "4.25 m", and `parseFloat` stops at the blank and gives 4.25.
  const length = async () => parseFloat((await user.text(/^D [\d.]+ m$/).textContent())!.slice(2));
  await user.press('Measure');
  // Both taps stay a little inside the ends so that they hit the pipe and not the space beside it.
  // The tolerance of 0.3 has to cover the 4 percent left out.
  await view.tap(onPipe(0.02));
  await view.tap(onPipe(0.98));
  expect(Math.abs((await length()) - DELIVERY_PIPE_LENGTH)).toBeLessThan(0.3);

  const [end, half] = [onPipe(0.98), onPipe(0.5)];
  const dragging = await drawing.during(() => view.drag(end, half.x - end.x, half.y - end.y));
  expect(dragging.buffersBuilt).toBe(0);
  // The start is still at 0.02 and the end now at 0.5, so the distance is about 48 percent of the
  // pipe.
  expect(Math.abs((await length()) - DELIVERY_PIPE_LENGTH / 2)).toBeLessThan(0.3);

  const save = async () => {
    await user.press('Viewer menu');
    // The wait for the download begins before the press, as a quick download could otherwise be
    // missed.
    const [download] = await Promise.all([page.waitForEvent('download'), user.press('Snapshot')]);
    await user.sees('snapshot saved to camera album');
    await user.answer('OK');
    await user.press('Close menu');
    return view.partsIn(await readFile(await download.path()));
  };
  const measured = await save();
  await user.press('Trash');
  await expect(user.text(/^D /)).toBeHidden();
  const [bare, shown] = [await save(), await view.sees(['pump', 'deliveryPipe'])];
  // The saved picture has to show the pump at exactly the size it has on the screen. The pipe, in
  // contrast, must lose over a tenth of its area to the measurement drawn across it.
  expect(bare.pump?.area).toBe(shown.pump.area);
  expect(measured.deliveryPipe!.area).toBeLessThan(bare.deliveryPipe!.area * 0.9);
});

test('a part is isolated and let go, the user flies towards another, and going back ends every tool', async ({
  user,
  view,
}) => {
  const choose = async (entry: string) => {
    await user.press('Viewer menu');
    await user.press(entry);
    await user.press('Close menu');
  };
  await view.launch('Station Tour');
  const { pump, tank } = await view.sees(['pump', 'tank']);
  // Kept for the last line, which compares whole pictures and so would notice any tool that is
  // left on.
  const untouched = await view.picture();
  await view.tap(pump);
  await view.sees(['selected'], { without: ['pump'] });
  await choose('Isolate');
  await view.sees(['selected'], { without: ['tank'] });
  // The faint tank cannot be tapped, so this tap is one beside all parts.
  await view.tap(tank);
  // The tap beside the parts ends the selection but not the isolation: the pump has its own colour
  // again, and the tank is still faint. Choosing "Isolate" once more lets go.
  await view.sees(['pump'], { without: ['tank', 'selected'] });
  await choose('Isolate');
  await view.until((parts) => parts.tank?.area === tank.area);

  await user.press('Fly');
  const middle = await view.middleOf('view3d');
  // The picture moves about twice as far as the finger.
  await view.drag(tank, (middle.x - tank.x) / 2, (middle.y - tank.y) / 2);
  const aimed = await view.until((parts) => parts.tank && distance(parts.tank, middle) < distance(tank, middle) / 2);
  await view.pinch(middle, 4);
  await view.until((parts) => parts.tank && parts.tank.area > aimed.tank!.area * 1.2);
  await user.press('Home');
  await view.until((parts) => parts.tank && distance(parts.tank, tank) < 3);

  // Isolation, measuring, clipping and flying are all begun and none is ended, so that leaving the
  // model has to clear them together.
  await view.tap(pump);
  await choose('Isolate');
  await user.press('Measure');
  await view.tap(pump);
  await user.press('Clip');
  await user.press('Fly');
  await user.press('Back');
  await user.press('Station Tour');
  await view.picture((now) => now.equals(untouched));
});

test('a refresh shows what the server has changed and keeps the camera, also after the sign-in has run out', async ({
  user,
  view,
  server,
}) => {
  async function refresh() {
    await user.press('Viewer menu');
    await user.press('Refresh');
  }
  await view.signIn(() => view.launch('Live Station'));
  const first = await view.sees(['tank'], { without: ['sparePump'] });
  await view.drag(first.tank, 30, 0);
  const { tank } = await view.until((parts) => parts.tank && parts.tank.x !== first.tank.x);

  // With the tokens revoked, the refresh leads to a new sign-in. The model is exchanged
  // beforehand, so what that refresh loads already has the spare pump.
  server.rendering.identity.revokeTokens();
  server.rendering.models.station = () => pumpStation({ hasSparePump: true });
  await view.signIn(refresh);
  await user.press('Close menu');
  // Position and area of the tank must equal those after the drag, which proves that the new model
  // is seen from the old camera.
  expect((await view.sees(['sparePump'])).tank).toEqual(tank);
  await expect(user.page.getByRole('progressbar')).toBeHidden();
  await expect(user.text('Open Failed')).toBeHidden();

  server.rendering.identity.revokeTokens();
  // A denied sign-in makes the refresh fail with a message, while the model that was loaded before
  // stays in view.
  await view.signIn(refresh, 'Deny');
  await user.text('Open Failed').tap();
  await user.press('Close menu');
  await view.sees(['sparePump']);
});

test('in a drawing the user changes the sheet, and hides one layer, then all', async ({
  user,
  page,
  view,
  drawing,
}) => {
  const menu = page.getByRole('dialog');
  const inMenu = async (name: string, action: () => Promise<unknown>) => {
    await user.press(name);
    await action();
    await menu.getByRole('button', { name: 'Back' }).tap();
  };
  const toggle = (layer: string) => menu.getByRole('checkbox', { name: layer }).tap();
  await view.signIn(() => view.launch('Station Drawing'));
  await view.sees(['tank', 'pump'], { without: ['strainer'] });

  await inMenu('Sheets', () => menu.getByText('Flow Diagram').tap());
  await view.sees(['strainer', 'deliveryPipe'], { without: ['tank'] });
  await inMenu('Layers', () => toggle('Symbols'));
  await view.sees(['deliveryPipe'], { without: ['strainer', 'pump'] });
  await inMenu('Layers', async () => {
    // One layer is already off, so the first tap turns all of them on and the second turns all
    // off. The second must take one frame, not one for each layer.
    await toggle('All Layers');
    expect((await drawing.during(() => toggle('All Layers'))).frames).toHaveLength(1);
    await expect(menu.getByRole('checkbox', { checked: true })).toHaveCount(0);
  });
  await view.sees([], { without: ['deliveryPipe', 'strainer', 'pump'] });

  // The layers were hidden in the other sheet, and this one still shows its parts.
  await inMenu('Sheets', () => menu.getByText('Floor Plan').tap());
  await view.tap((await view.sees(['tank', 'pump', 'deliveryPipe'])).tank);
  await user.sees('Part T-20');
});

test('each setting shows in the picture, and the information is copied', async ({ user, page, view, drawing }) => {
  const settings = page.getByRole('dialog');
  const goTo = async (name: string) => {
    // While one page slides over the other, both have their buttons.
    await expect(settings.getByRole('button', { name })).toHaveCount(1);
    await settings.getByRole('button', { name }).tap();
  };
  /** The window opens on the page on which it was closed. */
  const inSettings = async (action: () => Promise<unknown>) => {
    await user.press('Viewer menu');
    await user.press('Settings');
    await action();
    await goTo('Close');
    // A tap on "Close menu" and one on "Viewer menu" right after it would count as a double tap.
    await page.keyboard.press('Escape');
  };
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await view.launch('Station Tour');
  await view.sees(['pump']);
  let before = await view.picture();
  const plain = before;

  const copying = await drawing.during(() =>
    inSettings(async () => {
      await goTo('Information');
      await goTo('Copy');
      // Below 768 pixels the list of pages has to be reached with "Back"; on wider screens the
      // next page can be chosen directly.
      if (page.viewportSize()!.width < 768) await goTo('Back');
      await goTo('Visual');
    }),
  );
  expect(copying.frames).toEqual([]);
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  // `[^]` also matches line breaks, which a dot would not, so the three headings may be lines
  // apart but must come in this order.
  expect(copied).toMatch(/Product Information[^]*three[^]*Parts \n60 \n[^]*System Information/);
  expect(copied).not.toMatch(/http|127\.0/);

  const switches = [
    'Anti-Aliasing',
    'Outline',
    'Transparency',
    'Display Axis',
    'Gradient Background',
    'Ambient Occlusion',
  ];
  // The switches add up: each picture is compared with the one before it, not with the plain one.
  // Undoing them all must then give back the plain picture exactly.
  for (const name of switches) {
    await inSettings(() => user.switch(name).tap());
    before = await view.picture((now) => !now.equals(before));
  }
  await inSettings(async () => {
    for (const name of switches.toReversed()) await user.switch(name).tap();
  });
  await view.picture((now) => now.equals(plain));

  await inSettings(async () => {
    await user.press('Projection Mode');
    await settings.getByText('Orthographic').tap();
  });
  await view.picture((now) => !now.equals(plain));
  await view.tap((await view.sees(['pump'])).pump);
  const { selected } = await view.sees(['selected'], { without: ['pump'] });

  // The menu and the window are closed, and keep no touch from the model. While it moves, the outline rests.
  await inSettings(async () => {
    // The window was last closed on the page for the projection mode, so the switches are one step
    // back.
    await goTo('Back');
    for (const name of ['Outline', 'Optimize Navigation']) await user.switch(name).tap();
  });
  const { frames } = await drawing.during(() => view.drag(selected, 40, 0));
  // The last frame, drawn when the model has come to rest, takes more calls than the first because
  // the outline is drawn again.
  expect(frames.at(-1)).toBeGreaterThan(frames[0]!);
  await view.until((parts) => parts.selected && parts.selected.area !== selected.area);
});

const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y);
