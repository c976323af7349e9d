import { AppState } from 'react-native';

/** Acts now, or as soon as the user is back. What Android is to open while another app is in front never shows. */
export function onceInFront(act: () => void) {
  if (AppState.currentState !== 'background') return act();
  const returns = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    returns.remove();
    act();
  });
}
