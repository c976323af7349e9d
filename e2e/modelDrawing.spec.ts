/*
 * Measures what the 3D view costs and how it recovers, with a browser on one side and a sample
 * server on the other. `view` finds parts in the picture by name and gives their position and
 * area, while `drawing` reports frames, built buffers and memory held, either during an action or
 * at one moment. The tests take a baseline, act, and compare with it, so the order of measuring
 * and acting matters. The last test builds its own binary model and serves it in place of the
 * sample one.
 */
import { Document, NodeIO } from '@gltf-transform/core';
import { colors } from '../sample-server/rendering/models';
import { renderingRequests } from '../sample-server/rendering/RenderingServer';
import { expect, test } from './support/modelTest';
import { touch } from './support/touch';

test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing');

test('5,000 parts take few calls, and neither rest nor a gesture draws more than it must', async ({
  page,
  view,
  drawing,
  server,
}) => {
  await view.launch('Whole Plant');
  await view.sees(['pump']);
  expect(server.requests(renderingRequests.publicFile)).toHaveLength(1);
  const middle = await view.middleOf('view3d');
  const selecting = await drawing.during(async () => {
    await view.tap(middle);
    await view.sees(['pump']);
  });
  // Selecting has to change some buffers, yet it must fit into a single frame, and that frame may
  // take at most 50 calls for all the parts.
  expect(selecting.buffersBuilt).toBeGreaterThan(0);
  expect(selecting.frames).toHaveLength(1);
  expect(selecting.frames[0]).toBeLessThanOrEqual(50);

  // The finger goes down before the measuring starts and is lifted after it, so the numbers belong
  // to the movement alone.
  const finger = await touch(page, middle);
  const turning = await drawing.during(() => finger.move(60, 0, 4));
  expect(turning.frames.length).toBeGreaterThan(0);
  expect(turning.reactCommits).toBe(0);
  await finger.lift();
});

test('a model that is replaced again and again holds no more memory, and outlasts its surface', async ({
  user,
  page,
  view,
  drawing,
  server,
}) => {
  await view.signIn(() => view.launch('Live Station'));
  const { pump } = await view.sees(['pump']);
  // The baseline is taken with the model shown and the menu closed. The comparison after the 20
  // refreshes is made in the same state, or the menu itself could make a difference.
  const held = await drawing.held();
  await user.press('Viewer menu');
  // The launch has already made request 1, so the first refresh is expected to bring the total to
  // 2 and the twentieth to 21.
  for (let count = 2; count <= 21; count += 1) {
    await user.press('Refresh');
    // Waiting for the request comes first: the progress bar is also hidden before a refresh
    // begins, so that check alone could pass too early.
    await expect.poll(() => server.requests(renderingRequests.workspace), { intervals: [20] }).toHaveLength(count);
    await expect(page.getByRole('progressbar')).toBeHidden();
  }
  await user.press('Close menu');
  expect(await drawing.held()).toEqual(held);

  await view.drag(pump, 40, 0);
  const turned = await view.until((parts) => parts.pump && parts.pump.area !== pump.area);
  await view.surface.locator('canvas').evaluate(async (canvas: HTMLCanvasElement) => {
    const surface = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
    surface.loseContext();
    // The loss is reported in a later task, so a listener added after `loseContext` still hears
    // it. The timer lets the other listeners of the event finish before the context is restored.
    await new Promise((lost) => canvas.addEventListener('webglcontextlost', () => setTimeout(lost)));
    surface.restoreContext();
  });
  await view.until((parts) => parts.pump?.area === turned.pump!.area);
  await user.turn();
  await view.sees(['pump']);
  await user.turn();
  await view.until((parts) => parts.pump?.area === turned.pump!.area);
});

test('each of 20 visits gives back its buffers and its surface', async ({ user, view, drawing }) => {
  await user.logIn();
  await user.chooseInSideMenu('Models');
  const buffers = async () => (await drawing.held()).buffers;
  for (let visit = 1; visit <= 20; visit += 1) {
    await user.press('Pump Station');
    await expect.poll(buffers, { intervals: [20] }).toBeGreaterThan(0);
    const canvas = view.surface.locator('canvas');
    // The handle is taken while the canvas is still on the page. It keeps the context within reach
    // after "Back", when the locator finds no visible canvas to ask.
    const surface = await canvas.evaluateHandle((element: HTMLCanvasElement) => element.getContext('webgl2')!);
    await user.press('Back');
    await expect(canvas).toBeHidden();
    // A browser allows some 16 at a time.
    await expect.poll(() => surface.evaluate((gl) => gl.isContextLost())).toBe(true);
    expect(await buffers()).toBe(0);
  }
});

test('the right button moves the model, and the wheel zooms where the mouse is', async ({ page, view }) => {
  await view.launch('Station Tour');
  const { tank } = await view.sees(['tank']);
  await page.mouse.move(tank.x, tank.y);
  await page.mouse.down({ button: 'right' });
  await page.mouse.move(tank.x + 40, tank.y - 80, { steps: 4 });
  await page.mouse.up({ button: 'right' });
  // The tank must follow the mouse to within 20 pixels. If it began at (200, 300), its target is
  // (240, 220).
  const isUnderMouse = ({ x, y }: typeof tank) => Math.hypot(x - tank.x - 40, y - tank.y + 80) < 20;
  await view.until((parts) => parts.tank && isUnderMouse(parts.tank));

  await page.mouse.wheel(0, -400);
  await view.until((parts) => parts.tank && isUnderMouse(parts.tank) && parts.tank.area > 2 * tank.area);
});

test('a file of another make shows, and a part without a moniker goes by its name', async ({ user, page, view }) => {
  // A screenshot of a page filled with the pump's colour yields a small PNG, which makes the
  // textured square count as the pump in the picture.
  await page.setContent(`<body style="background: ${colors.pump}">`);
  const body = await foreignModel(await page.screenshot({ clip: { x: 0, y: 0, width: 4, height: 4 } }));
  await page.route('**/station.glb', (route) => route.fulfill({ body }));
  await view.launch('Pump Station');
  await view.tap((await view.sees(['pump', 'tank'])).tank);
  await user.sees('Part Left wing');
});

/** A mirrored node without extras, whose mesh has two primitives: indexed, without normals, of metal, one with a texture. */
async function foreignModel(png: Buffer) {
  const file = new Document();
  const buffer = file.createBuffer();
  const values = (type: 'VEC2' | 'VEC3', ...numbers: number[]) =>
    file.createAccessor('', buffer).setType(type).setArray(new Float32Array(numbers));
  // A unit square of two triangles that share the diagonal from corner 0 to corner 2. With x = 0
  // and x = 2 the squares cover 0 to 1 and 2 to 3, so a gap keeps the two colours apart.
  const square = (x: number) =>
    file
      .createPrimitive()
      .setAttribute('POSITION', values('VEC3', x, 0, 0, x + 1, 0, 0, x + 1, 1, 0, x, 1, 0))
      .setAttribute('TEXCOORD_0', values('VEC2', 0, 0, 1, 0, 1, 1, 0, 1))
      .setIndices(file.createAccessor('', buffer).setArray(new Uint16Array([0, 1, 2, 0, 2, 3])));
  const texture = file.createTexture().setImage(png).setMimeType('image/png');
  const mesh = file
    .createMesh('Wing')
    .addPrimitive(square(0).setMaterial(file.createMaterial().setBaseColorTexture(texture)))
    .addPrimitive(square(2).setMaterial(file.createMaterial().setBaseColorFactor([0, 1, 0, 1])));
  // The negative scale reverses the winding of the triangles, which a renderer has to allow for.
  // Node and mesh have different names, and the test expects the node's.
  file.createScene().addChild(file.createNode('Left wing').setMesh(mesh).setScale([-1, 1, 1]));
  return Buffer.from(await new NodeIO().writeBinary(file));
}
