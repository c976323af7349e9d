/*
 * Taps a button with a handler, one without, and then the message itself, and checks that just the
 * last tap hides the prompt.
 */
import { act, render, screen, userEvent } from '@testing-library/react-native';
import { createRef } from 'react';
import { Prompt, type PromptHandle } from '@/components/kit';

test('a button leaves the prompt open; any other tap hides it and tells the owner', async () => {
  const [onKeep, onDismiss] = [jest.fn(), jest.fn()];
  const prompt = createRef<PromptHandle>();
  render(
    <Prompt ref={prompt} message="Sure?" buttonTexts={['Keep', 'Idle']} onButtons={[onKeep]} onDismiss={onDismiss} />,
  );
  // "Idle" has no handler at its position, so its tap does nothing, yet it must not reach the
  // backdrop and hide the box.
  for (const text of ['Keep', 'Idle', 'Sure?']) await userEvent.press(screen.getByText(text));
  expect(onKeep).toHaveBeenCalledTimes(1);
  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(screen.toJSON()).toBeNull();

  act(() => prompt.current?.setModalVisible(true));
  expect(screen.getByText('Sure?')).toBeVisible();
});
