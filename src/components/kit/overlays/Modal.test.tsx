/*
 * Checks how a modal closes, how it reopens and where its box lands. Layout events are fired by
 * hand, because no real layout runs in these tests.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Modal as Window, Text } from 'react-native';
import { Modal, type ModalProps } from '@/components/kit';
import { Backdrop } from './Backdrop';

const modal = (props: Partial<ModalProps>) => (
  <Modal visible {...props}>
    <Text>Content</Text>
  </Modal>
);
const isOpen = () => screen.queryByText('Content') !== null;

// Without `overlayClose` the backdrop gets no handler, hence the optional call.
test.each([true, false])('a tap beside it closes it: %s', (overlayClose) => {
  render(modal({ overlayClose }));
  act(() => {
    screen.UNSAFE_getByType(Backdrop).props.onPress?.();
  });
  expect(isOpen()).toBe(!overlayClose);
});

test('closed by "back", it stays closed until its owner opens it anew', () => {
  const onClose = jest.fn();
  render(modal({ onClose }));
  fireEvent(screen.UNSAFE_getByType(Window), 'requestClose');
  // `visible` is still true here, which is no new value, so the modal stays closed. It takes the
  // step to false and back to open it.
  screen.rerender(modal({}));
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(screen.toJSON()).toBeNull();
  screen.rerender(modal({ visible: false }));
  screen.rerender(modal({}));
  expect(isOpen()).toBe(true);
});

// The first box is centred: (700 - 200) / 2 = 250 and (400 - 300) / 2 = 50. The second is larger
// than the container and is cut to its 400 by 700.
test.each([
  { size: { width: 300, height: 200 }, centred: { width: 300, height: 200, top: 250, left: 50 } },
  { size: { width: 500, height: 900 }, centred: { width: 400, height: 700, top: 0, left: 0 } },
])('its owner may move a box of $size before it shows', async ({ size, centred }) => {
  const onAfterPositionModal = jest.fn();
  const container = { width: 400, height: 700 };
  render(modal({ onBeforePositionModal: async (box) => ({ ...box, top: box.top + 1 }), onAfterPositionModal }));
  expect(screen.getByText('Content')).not.toBeVisible();
  await act(async () => {
    // The events climb from the backdrop and the text to the container and the box, which measure
    // themselves.
    fireEvent(screen.UNSAFE_getByType(Backdrop), 'layout', { nativeEvent: { layout: container } });
    fireEvent(screen.getByText('Content'), 'layout', { nativeEvent: { layout: size } });
  });
  expect(screen.getByText('Content')).toBeVisible();
  expect(onAfterPositionModal.mock.calls).toEqual([[{ ...centred, top: centred.top + 1 }, container]]);
});
