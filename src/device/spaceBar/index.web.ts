import type { SpaceBar } from './types';

export const spaceBar: SpaceBar = {
  pressControls() {
    addEventListener('keydown', press, { capture: true });
    return () => removeEventListener('keydown', press, { capture: true });
  },
};

const controls = ['switch', 'radio', 'checkbox', 'option', 'tab'].map((role) => `[role="${role}"]:not(input)`).join();

/** React Native for the web takes the key for buttons only. */
function press(event: KeyboardEvent) {
  const { key, target, repeat } = event;
  if (key !== ' ' || !(target instanceof HTMLElement) || !target.matches(controls)) return;
  // The page would scroll.
  event.preventDefault();
  if (!repeat) target.click();
}
