/*
 * Checks which presses count as stray after the page has changed. Each row starts on "/first"
 * above "/list", presses once, moves on in its own way and presses again at the same spot.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { observer } from 'mobx-react-lite';
import { presses } from '@/device/strayPress/presses';
import { SubPage } from '@/pages/shared/SubPage';
import { MemoryHistory } from './MemoryHistory';
import { Navigator } from './Navigator';
import { useFirstPress } from './useFirstPress';

const Page = observer(function Page({ navigator }: { navigator: Navigator }) {
  useFirstPress(navigator);
  return <SubPage title={navigator.location.pathname} onBack={() => navigator.goBack()} />;
});

// The last two rows both go back to "/list". They differ in the way there: one calls the navigator
// directly, the other goes through the button that the page renders.
test.each([
  { what: 'leads to the next dialog', move: (navigator: Navigator) => navigator.replace('/next'), isStray: true },
  { what: 'opens a dialog', move: (navigator: Navigator) => navigator.push('/next'), isStray: true },
  { what: 'closes the dialog', move: (navigator: Navigator) => navigator.goBack(), isStray: true },
  { what: 'was on "Back"', move: () => fireEvent.press(screen.getByRole('button')), isStray: false },
])('after a press that $what a second one is stray: $isStray', ({ move, isStray }) => {
  const navigator = new Navigator(new MemoryHistory('/list'));
  navigator.push('/first');
  render(<Page navigator={navigator} />);
  presses.begin(10, 10, 'finger');
  act(() => move(navigator));
  // Without a real change of page, the next check would prove nothing.
  expect(navigator.location.pathname).not.toBe('/first');
  expect(presses.begin(10, 10, 'finger')).toBe(isStray);
});
