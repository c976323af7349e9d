/*
 * Checks how modal, sidebar and page slides move, by the animations they ask for. The recording
 * tellAnimation replaces animateElement on the cores, so the cases compare elements, durations and
 * styles; the last test instead holds back the ends of two overlapping slides and runs them by
 * hand.
 */
import { element, tell, tellAnimation, testCases } from '@test/fixtures/coreCases';
import { pavModalCore as modal, pavSidebarCore, pavTransitionCore } from '..';

// Works because the cores look animateElement up on themselves at each call.
for (const core of [modal, pavSidebarCore, pavTransitionCore]) core.animateElement = tellAnimation;

const named = (id: string) => element({}, { id });
/**
 * The closed margin is worked out from the global height at call time, so the height is set before
 * the animation runs.
 */
const closeModalIn = (innerHeight: number) => {
  Object.assign(globalThis, { innerHeight });
  modal.runCloseAnimation({ overlayEl: named('overlay'), windowEl: named('window') });
};
const slide = (type?: 'back') =>
  pavTransitionCore.animate({
    type,
    props: { duration: 9 },
    currentEl: named('current'),
    nextEl: named('next'),
    onComplete: tell('done'),
  });

testCases([
  [
    'a sidebar keeps its icons only on a wide screen',
    () =>
      [true, false].forEach((isScreenWide) =>
        pavSidebarCore.runCloseAnimation({
          props: { areIconsAlwaysVisible: true },
          isScreenWide,
          panelEl: named('el'),
        }),
      ),
    {
      tells: [
        ['el', 250, { width: '56px', marginLeft: '', marginRight: '' }],
        ['el', 250, { width: '', marginLeft: '-256px', marginRight: '' }],
      ],
    },
  ],
  [
    'a closed modal lies below a window of any height',
    () => [800, 1200].forEach(closeModalIn),
    {
      tells: [2000, 2400].flatMap((marginTop) => [
        ['overlay', 250, { opacity: 0 }],
        ['window', 250, { marginTop }],
      ]),
    },
  ],
  [
    'a slide forward moves the next page, one back the present',
    () => {
      slide();
      slide('back');
    },
    {
      tells: [
        ['next', 9, { translateX: ['100%', 0], opacity: [0.5, 1] }],
        ['done'],
        ['current', 9, { translateX: [0, '100%'], opacity: [1, 0.5] }],
        ['done'],
      ],
    },
  ],
]);

test('a slide that begins during another gives the pages their own styles back, at its own end', () => {
  const ends: (() => void)[] = [];
  jest.spyOn(pavTransitionCore, 'animateElement').mockImplementation(({ onComplete }) => void ends.push(onComplete!));
  const style = {
    cssText: 'top: 0;',
    // Appends instead of replacing, so a z-index that a slide leaves behind shows up in cssText.
    set zIndex(value: string) {
      this.cssText += ` z-index: ${value};`;
    },
  };
  const pages = { currentEl: element({}, { style }), nextEl: element() };
  pavTransitionCore.animate(pages);
  pavTransitionCore.animate({ ...pages, type: 'back' });
  const after = ends.map((end) => {
    end();
    return style.cssText;
  });
  // The second slide resets the text to 'top: 0;' before it sets z-index 2. The first end finds a
  // newer loan and changes nothing; the second restores the original.
  expect(after).toEqual(['top: 0; z-index: 2;', 'top: 0;']);
});
