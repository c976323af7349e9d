/*
 * Checks how the transition, the master and detail and the content switcher replace one content by
 * another, and whose state survives it. Pressable counters stand in for pages: a count that is
 * kept proves the same mounted component, a count of 0 a new one. Time is moved by hand, so a test
 * can look at the middle of a slide as well as at its end.
 */
import { reachableTexts } from '@test/drawing/shownTexts';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';
import { NativeModules, Text, View } from 'react-native';
import { controlClock } from '@test/time/controlClock';
import { PavContentSwitcher, PavMasterDetail, PavTransition, type MasterDetailProps, type PageRequest } from '..';

/**
 * Moving 1 lets the delayed start of a slide happen; 600 is enough for the slide to finish.
 */
const pass = controlClock();
/** Unlike `shownTexts`, this leaves out what is mounted but hidden. */

/** Shows how often it has been pressed since it was mounted. */
function Counter({ name = 'empty' }) {
  const [count, setCount] = useState(0);
  return <Text onPress={() => setCount(count + 1)}>{`${name} ${count}`}</Text>;
}

describe('a transition', () => {
  // A payload without a name leaves the counter its default, so `goBack()` with no argument leads
  // to 'empty 0'.
  const getPage = ({ payload }: PageRequest<{ name: string }>) => <Counter {...payload} />;
  function draw() {
    const ref = createRef<PavTransition<{ name: string }>>();
    render(<PavTransition ref={ref} testID="pages" getPage={getPage} initialPayload={{ name: 'first' }} />);
    return ref.current!;
  }

  test('keeps the old page as it is until the slide ends, and passes none of its state on', async () => {
    const transition = draw();
    fireEvent.press(screen.getByText('first 0'));
    // The visit goes from 0 to 1. The old page keeps key 0 during the slide and so its count of 1;
    // when the slide ends, that place takes key 1 and the new page is mounted there afresh.
    act(() => transition.goBack());
    expect(reachableTexts()).toEqual(['first 1', 'empty 0']);
    await pass(600);
    expect(reachableTexts()).toEqual(['empty 0']);
  });

  test('lets a second slide take the place of the first', async () => {
    const transition = draw();
    act(() => transition.goForward({ name: 'second' }));
    // Lets the first slide start running, so the next call interrupts an animation and not just a
    // waiting timer. The second page then becomes the one that leaves, and the first is gone.
    await pass(1);
    act(() => transition.goForward({ name: 'third' }));
    expect(reachableTexts()).toEqual(['second 0', 'third 0']);
    await pass(600);
    expect(reachableTexts()).toEqual(['third 0']);
  });

  test('leaves the page drawn in its place after a slide back, which is where a phone looks for presses', async () => {
    // A phone's driver ends a run by telling where it has got to.
    jest
      .mocked(NativeModules.NativeAnimatedModule.startAnimatingNode)
      .mockImplementation(
        (_id: number, _tag: number, { toValue }: { toValue: number }, end: (result: object) => void) =>
          setTimeout(() => end({ finished: true, value: toValue }), 16),
      );
    const transition = draw();
    // Gives the slide a distance of 400. Without a layout the width would be 0, and the final
    // check for an offset of 0 would prove nothing.
    fireEvent(screen.getByTestId('pages'), 'layout', { nativeEvent: { layout: { width: 400 } } });
    act(() => transition.goBack());
    await pass(600);
    // Both page views carry 'box-none', and the first is the current page. Its drawn style must be
    // back at 0, not left at the 400 where the slide ended.
    const [page] = screen.UNSAFE_getAllByType(View).filter(({ props }) => props.pointerEvents === 'box-none');
    expect(page.props.style).toMatchObject({ opacity: 1, transform: [{ translateX: 0 }] });
  });

  test('is reset at once, also during a slide', async () => {
    const transition = draw();
    act(() => transition.goForward({ name: 'second' }));
    // Resetting drops the slide and raises the visit, so the first page is mounted anew. The
    // second look, after 600, shows that nothing left of the slide changes it later.
    act(() => transition.reset());
    expect(reachableTexts()).toEqual(['first 0']);
    await pass(600);
    expect(reachableTexts()).toEqual(['first 0']);
  });
});

describe('a master and detail', () => {
  // One component serves both views, so state leaking from one to the other would show in the
  // count. It is made once, outside any drawing, and so keeps its identity between renders.
  const Detail = ({ currentViewName }: MasterDetailProps) => <Counter name={`in ${currentViewName}`} />;
  const views = { Visual: Detail, About: Detail };

  // The name 'constructor' exists on every plain object by inheritance, so it tests the own-key
  // lookup. The wide form shows the fallback and asks for Visual; the narrow one shows an empty
  // page and asks for nothing.
  test.each([
    [true, undefined, ['Visual', 'About', 'Unknown view name'], [['Visual']]],
    [true, 'constructor', ['Visual', 'About', 'Unknown view name'], [['Visual']]],
    [true, 'About', ['Visual', 'About', 'in About 0'], []],
    [false, undefined, ['Visual', 'About'], []],
    [false, 'constructor', [], []],
    [false, 'About', ['in About 0'], []],
  ])('wide: %s, at %s shows %j and asks for %j', (isScreenWide, currentViewName, texts, wishes) => {
    const onCurrentViewNameChange = jest.fn();
    render(<PavMasterDetail {...{ currentViewName, isScreenWide, onCurrentViewNameChange, views }} />);
    expect([reachableTexts(), onCurrentViewNameChange.mock.calls]).toEqual([texts, wishes]);
  });

  test('slides when the name changes, and at no other update', async () => {
    const narrow = (name?: string) => <PavMasterDetail currentViewName={name} views={views} />;
    render(narrow());
    // Going from undefined to the empty string must not slide; a slide would show the list twice.
    screen.rerender(narrow(''));
    expect(reachableTexts()).toEqual(['Visual', 'About']);
    screen.rerender(narrow('Visual'));
    await pass(600);
    fireEvent.press(screen.getByText('in Visual 0'));
    // The same name again must leave the page mounted, so its count stays at 1.
    screen.rerender(narrow('Visual'));
    expect(reachableTexts()).toEqual(['in Visual 1']);
    screen.rerender(narrow('About'));
    expect(reachableTexts()).toEqual(['in Visual 1', 'in About 0']);
    // This goes back while the slide to About is still under way, and must end on the list alone.
    screen.rerender(narrow(''));
    await pass(600);
    expect(reachableTexts()).toEqual(['Visual', 'About']);
  });
});

// Each inner list holds the texts for one key, in the order b, empty, missing, a. Hiding keeps the
// press on a, hence 'a 1', while switching mounts it anew. The null content stays blank when
// hiding but gives way to the fallback when switching.
test.each([
  [true, [['b 0'], [], ['Fallback'], ['a 1']]],
  [false, [['b 0'], ['Fallback'], ['Fallback'], ['a 0']]],
])('a content switcher that hides: %s', (useDisplayNone, texts) => {
  const contentMap = { a: <Counter name="a" />, b: <Counter name="b" />, empty: null };
  const switcher = (contentKey: string) => (
    <PavContentSwitcher {...{ contentKey, contentMap, useDisplayNone }} fallbackContent={<Text>Fallback</Text>} />
  );
  render(switcher('a'));
  fireEvent.press(screen.getByText('a 0'));
  const seen = ['b', 'empty', 'missing', 'a'].map((key) => {
    screen.rerender(switcher(key));
    return reachableTexts();
  });
  expect(seen).toEqual(texts);
});
