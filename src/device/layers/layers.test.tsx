/*
 * Takes one page through a series of open and closed layers, and checks after each step which
 * handler "back" reaches and which texts can still be found. The same tree is drawn again each
 * time, so the layers keep their state and the order of opening counts.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { back } from '@/device/back';
import { backHandlers } from '@/device/back/handlers';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import { Layer, LayerStack } from './Layer';

const [leavePage, closeMenu, closeBox, closeWindow] = [jest.fn(() => true), jest.fn(), jest.fn(), jest.fn()];

interface Open {
  hasMenu?: boolean;
  hasBox?: boolean;
  hasWindow?: boolean;
}

const App = ({ hasMenu = false, hasBox = false, hasWindow = false }: Open) => (
  <LayerStack>
    <Layer>
      <Text>Page</Text>
    </Layer>
    <Layer isOpen={hasMenu} onClose={closeMenu}>
      <Text>Menu</Text>
    </Layer>
    <Layer isOpen={hasBox} onClose={closeBox}>
      <Text>Box</Text>
    </Layer>
    {hasWindow && (
      <ModalWindow label="Question" onRequestClose={closeWindow}>
        {null}
      </ModalWindow>
    )}
  </LayerStack>
);

test('of all that is open only the latest can be reached, and it takes "back" from every page', () => {
  render(<App />);
  // Each step names what is open, the one handler that "back" must call, and the texts within
  // reach. The window has no text of its own, and "Box" is still found beneath it. The step after
  // that closes box and window together, which puts the menu on top again.
  const steps: [Open, jest.Mock, string[]][] = [
    [{}, leavePage, ['Page', 'Menu', 'Box']],
    [{ hasMenu: true }, closeMenu, ['Menu']],
    [{ hasMenu: true, hasBox: true }, closeBox, ['Box']],
    [{ hasMenu: true, hasBox: true, hasWindow: true }, closeWindow, ['Box']],
    [{ hasMenu: true }, closeMenu, ['Menu']],
    [{}, leavePage, ['Page', 'Menu', 'Box']],
  ];
  for (const [open, taker, reached] of steps) {
    screen.rerender(<App {...open} />);
    // A page that appears beneath what is open comes last all the same.
    const stop = back.listen(leavePage);
    act(() => void backHandlers.press());
    stop();
    const heard = [leavePage, closeMenu, closeBox, closeWindow].filter(({ mock }) => mock.calls.length > 0);
    expect(heard).toEqual([taker]);
    expect(screen.queryAllByText(/./).map(({ props }) => props.children)).toEqual(reached);
    // Clears the recorded calls but keeps the implementations, so `leavePage` goes on returning
    // true in the next step.
    jest.clearAllMocks();
  }
});
