import { e, element, tell, tellAnimation, testCases } from '@test/fixtures/coreCases';
import {
  pavCoverPanelCore,
  pavFluidTransitionCore as fluid,
  pavIconPanelCore,
  pavOverflowButtonCore,
  pavOverlayCore,
  pavPopupCore as popup,
  pavPushPanelCore,
} from '..';
import { snap, type PlacementOptions } from './placement';

// The replacement works because the cores look up `animateElement` on themselves at the time of
// the call. A core that held on to the imported function would run the real animation.
for (const core of [pavCoverPanelCore, fluid, pavIconPanelCore, pavOverlayCore, popup, pavPushPanelCore])
  core.animateElement = tellAnimation;

const named = (id: string, box = {}) => element(box, { id });
const el = named('el');

describe('placement', () => {
  // The target's right edge is at 180 and its bottom edge at 220.
  const targetEl = element({ x: 100, y: 200, width: 80, height: 20 });
  // Positions inside this parent count from 10 + 1 - 0 = 11 across and 20 + 2 - 50 = -28 down. The
  // target's left edge therefore lands at 100 - 11 = 89 and its bottom edge at 220 + 28 = 248.
  const scrolledParent = element({ x: 10, y: 20 }, { clientLeft: 1, clientTop: 2, scrollLeft: 0, scrollTop: 50 });
  // Every call makes a new popup of 30 by 40, so no style is left over from another case.
  function styleAfter(place: (popupEl: HTMLElement) => void, offsetParent?: HTMLElement) {
    const popupEl = element({ width: 30, height: 40 }, { offsetParent });
    place(popupEl);
    return popupEl.style;
  }
  const snapped = (options: Partial<PlacementOptions>, parent?: HTMLElement) =>
    styleAfter((popupEl) => snap({ popupEl, targetEl, ...options }), parent);
  const at = (left: string, top: string, width = '') => ({
    position: 'absolute',
    left,
    top,
    width,
    height: '',
    right: '',
    bottom: '',
  });

  // A popup whose bottom meets the target's top starts at 200 - 40 = 160; one whose right edge
  // meets the target's right starts at 180 - 30 = 150. In the last case two anchors are wrong, and
  // `popupVertical` is named because it is checked earlier. The position and the empty sizes are
  // already written by then, since the popup is prepared before its anchors are checked.
  testCases([
    ['the top left corners meet', () => snapped({}), { gives: at('100px', '200px') }],
    [
      'a popup above its target',
      () => snapped({ popupVertical: 'bottom', targetHorizontal: 'right' }),
      { gives: at('180px', '160px') },
    ],
    [
      'in a scrolled parent with a border',
      () => snapped({ targetVertical: 'bottom' }, scrolledParent),
      { gives: at('89px', '248px') },
    ],
    [
      "the popup core joins the right edges, at the target's width",
      () =>
        styleAfter((popupEl) =>
          popup.updatePopupLocation({ props: { target: targetEl, fitTargetWidth: true }, popupEl }),
        ),
      { gives: at('150px', '200px', '80px') },
    ],
    [
      'the placement is written last',
      () =>
        ([180, ''] as const).map((width) => snapped({ desiredWidth: 50, _getStyleOverride: () => ({ width }) }).width),
      { gives: ['180px', ''] },
    ],
    [
      'the first wrong anchor is named, and nothing is placed',
      () =>
        styleAfter((popupEl) =>
          expect(() =>
            snap({ popupEl, targetEl, popupVertical: 'left' as never, targetHorizontal: 'top' as never }),
          ).toThrow('Invalid value for popupVertical. Expected one of ["bottom", "top"].'),
        ),
      { gives: { position: 'absolute', width: '', height: '' } },
    ],
  ]);
});

describe('opening and closing', () => {
  // The event is stopped before the popup asks to be closed.
  const dismissed = [['prevented'], ['stopped'], ['open', false]];
  // Sends both events of one press with a mark between them, so the place of `lifted` shows which
  // of the two closed the popup.
  const pressBothWays = (useClickEvent: boolean) => {
    const context = { props: { useClickEvent, onIsOpenChange: tell('open') }, e };
    popup.handleMouseDown(context);
    tell('lifted')();
    popup.handleClick(context);
  };
  const source = { sourceElementRect: element({ x: 20, y: 40, width: 100, height: 50 }).getBoundingClientRect() };
  // New elements for each case, because the transition writes styles on them.
  const pages = () => ({
    state: source,
    pageWrapperEl: named('page', { width: 400, height: 200 }),
    transitionEl: named('box'),
  });

  // In the last case the box grows from 100 by 50 at (20, 40) to the page's 400 by 200: both
  // scales are 4, and the shifts are -20 and -40.
  testCases([
    ['a popup closes when the button goes down', () => pressBothWays(false), { tells: [...dismissed, ['lifted']] }],
    ['or at the click', () => pressBothWays(true), { tells: [['lifted'], ...dismissed] }],
    [
      'a popup without animation takes no time',
      () => popup.runCloseAnimation({ props: { isAnimationEnabled: false }, popupEl: el }),
      { tells: [['el', 0, { marginTop: '-16px', opacity: '0' }]] },
    ],
    [
      'an overflow action gets the arguments, then the event',
      () =>
        pavOverflowButtonCore.handleListItemClick({
          props: { actionArguments: [1, 2] },
          item: { action: tell('action') },
          e,
        }),
      { tells: [['action', 1, 2, e]] },
    ],
    [
      'a panel moves the margin of its side and clears the other',
      () => {
        // The default duration is used here, while the next call passes 0, which must not be taken
        // for a missing one.
        pavCoverPanelCore.runCloseAnimation({ props: { isOnRight: true }, el });
        pavPushPanelCore.runOpenAnimation({ el, duration: 0 });
      },
      {
        tells: [
          ['el', 250, { marginLeft: '', marginRight: -256 }],
          ['el', 0, { marginLeft: 0, marginRight: '' }],
        ],
      },
    ],
    [
      'an overlay dims and an icon panel narrows',
      () => {
        pavOverlayCore.runOpenAnimation({ el });
        pavIconPanelCore.runCloseAnimation({ el });
      },
      {
        tells: [
          ['el', 250, { opacity: 0.5 }],
          ['el', 250, { width: 56 }],
        ],
      },
    ],
    [
      'the old page leaves under a box over the source',
      () => {
        // The context is kept in a variable so that the box's style can be read after the update.
        const context = pages();
        fluid.updatePage({ ...context, onComplete: tell('done') });
        return context.transitionEl.style;
      },
      {
        gives: expect.objectContaining({
          left: '20px',
          top: '40px',
          width: '100px',
          height: '50px',
          transform: 'none',
        }),
        tells: [['box', 400, { opacity: [0, 1] }], ['done'], ['page', 300, { opacity: [1, 0] }]],
      },
    ],
    [
      'the box grows into the new page, which then appears',
      () => fluid.transition(pages()),
      {
        tells: [
          ['box', 200, { translateX: [0, -20], translateY: [0, -40], scaleX: [1, 4], scaleY: [1, 4] }],
          ['page', 300, { opacity: [0, 1] }],
          ['box', 400, { opacity: [1, 0] }],
        ],
      },
    ],
  ]);
});
