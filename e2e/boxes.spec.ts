/*
 * Serves view documents made up by the tests and measures what the browser makes of them. The
 * `show` fixture wraps the given children in a view, adds a launcher for it to the server, logs in
 * and opens it. The tests then compare hits, counts and positions.
 */
import { details } from '../sample-server/declare';
import { boxOf } from './support/boxOf';
import { expect, test as base } from './support/test';

const test = base.extend<{ show: (...children: object[]) => Promise<void> }>({
  show: ({ server, user }, run) =>
    run(async (...children) => {
      const quarlDocument = { quarl: { children: [{ view: { id: 'Boxes', style: { flex: 1 }, children } }] } };
      const view = { quarlDocument } as never;
      server.addLauncher('Boxes', details({ name: 'Boxes', fields: {}, row: { id: 'B1' }, view }));
      await user.logIn();
      await user.press('Boxes');
    }),
});
test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

const text = (children: string, style?: object) => ({ text: { children, style } });

test('"box-none" lets the finger through to what lies beneath, but not past its own children', async ({
  show,
  page,
  user,
}) => {
  // The overlay is 200 high and its child 50. So 25 down must hit the child, while 150 down meets
  // the empty part of the overlay, where the text beneath has to answer.
  const over = { position: 'absolute', top: 0, left: 0, right: 0, height: 200, pointerEvents: 'box-none' };
  await show(text('Beneath', { height: 200 }), { box: { style: over, children: [text('Above', { height: 50 })] } });
  const { x, y } = await boxOf(user.text('Above'));
  const hitAt = (down: number) =>
    page.evaluate(([x, y]) => document.elementFromPoint(x!, y!)?.textContent, [x + 9, y + down]);
  expect([await hitAt(25), await hitAt(150)]).toEqual(['Above', 'Beneath']);
});

test('children that are placed absolutely stay in a scroll, however many they are', async ({ show, page, user }) => {
  // The last mark lies at 99 * 30 = 2970, just within the box of 3000, so the scroll has to reach
  // almost its full height.
  const marks = Array.from({ length: 100 }, (_, index) =>
    text(`Mark ${index}`, { position: 'absolute', top: index * 30 }),
  );
  await show({ box: { scroll: 'vertical', children: [{ box: { style: { minHeight: 3000 }, children: marks } }] } });
  await user.text('Mark 0').hover();
  await user.scrollUntil(user.text('Mark 99'), 1500);
  await expect(page.getByText(/^Mark/)).toHaveCount(100);
});

test('an animated box keeps its transform, and a narrow zoomable one is enlarged', async ({ show, user }) => {
  const moved = (name: string, transform: unknown) => ({
    box: { animate: { effect: 'pulse', duration: 1 }, style: { transform }, children: [text(name)] },
  });
  await show(moved('List', [{ translateX: 40 }]), moved('Text', 'translate(60px, 0)'), {
    box: { zoom: true, style: { width: 100 }, children: [text('Narrow')] },
  });
  // The boxes are measured while an animation may be running, so the whole measurement is repeated
  // until the three numbers fit at once. The shifts of 40 and 60 appear as `x`, and the text in
  // the box of 100 must measure 400.
  await expect(async () => {
    const [list, written, narrow] = await Promise.all(['List', 'Text', 'Narrow'].map((name) => boxOf(user.text(name))));
    expect([list!.x, written!.x, narrow!.width].map(Math.round)).toEqual([40, 60, 400]);
  }).toPass({ timeout: 15_000 });
});
