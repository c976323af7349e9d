import { act, renderHook } from '@testing-library/react-native';
import { presses } from '@/device/strayPress/presses';
import { MemoryHistory } from './MemoryHistory';
import { Navigator } from './Navigator';
import { useFirstPress } from './useFirstPress';

beforeEach(presses.interrupt);

test.each<{ move: 'replace' | 'push' | 'goBack'; isStray: boolean }>([
  { move: 'replace', isStray: true },
  { move: 'push', isStray: false },
  { move: 'goBack', isStray: false },
])('a second press right after "$move" is stray: $isStray', ({ move, isStray }) => {
  const navigator = new Navigator(new MemoryHistory());
  navigator.push('/Dialog/plant/first');
  const { rerender } = renderHook(() => useFirstPress(navigator));
  presses.begin(10, 10, 'finger');
  act(() => (move === 'goBack' ? navigator.goBack() : navigator[move]('/Dialog/plant/next')));
  rerender({});
  expect(presses.begin(10, 10, 'finger')).toBe(isStray);
});
