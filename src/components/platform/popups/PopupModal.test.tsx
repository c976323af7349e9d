/*
 * Checks which box `PopupModal` works out, reports and draws. The test renderer lays nothing out,
 * so `show` sends the layout events itself, with a container of 400 by 800.
 */
import '@/core/startup/AppBootstrap';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { PopupModal, type PopupModalProps } from './PopupModal';

async function show(props: PopupModalProps, width = 200, height = 300) {
  render(
    <PopupModal {...props}>
      <Text>Content</Text>
    </PopupModal>,
  );
  const layOut = (id: string, layout: object) =>
    fireEvent(screen.getByTestId(id), 'layout', { nativeEvent: { layout } });
  layOut('popup__container', { x: 0, y: 0, width: 400, height: 800 });
  layOut('popup__content', { x: 0, y: 0, width, height });
  // Lets the promise that settles the box finish before the test looks.
  await act(async () => {});
}

// Content of 380 by 1000 is cut to 400 * 0.75 = 300 and 800 * 0.9 = 720, which leaves (800 - 720)
// / 2 = 40 above. Full screen ignores the content's size.
test.each([
  { props: {}, width: 200, height: 300, box: { width: 200, height: 300, top: 250, left: 100 } },
  { props: {}, width: 380, height: 1000, box: { width: 300, height: 720, top: 40, left: 50 } },
  {
    props: { isFullScreen: true, fullScreenRatio: 0.9 },
    width: 1,
    height: 1,
    box: { width: 360, height: 720, top: 40, left: 20 },
  },
])('content of $width by $height with $props', async ({ props, width, height, box }) => {
  const onAfterPositionModal = jest.fn();
  await show({ ...props, onAfterPositionModal }, width, height);
  expect(onAfterPositionModal).toHaveBeenLastCalledWith(box, expect.objectContaining({ width: 400 }));
});

test("the owner's box is used, and a failure to give one leaves the popup invisible", async () => {
  const box = { width: 100, height: 100, top: 0, left: 0 };
  await show({ onBeforePositionModal: async () => box });
  expect(screen.getByTestId('popup__box')).toHaveStyle(box);
  screen.unmount();
  await show({ onBeforePositionModal: () => Promise.reject(new Error('no place')) });
  expect(screen.getByTestId('popup__box')).toHaveStyle({ opacity: 0 });
});
