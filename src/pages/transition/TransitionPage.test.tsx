/*
 * Takes both transition pages through the same steps: progress from the store, the end of the
 * transition, a cancel, two ways of going back, and a page without a cancel. The steps share one
 * rendering and its mocks, so their order matters.
 */
import '@/core/startup/AppBootstrap';
import { act, render, screen, userEvent } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { back } from '@/device/back';
import { toast } from '@/device/toast';
import { GoOfflinePage, GoOnlinePage } from './TransitionPage';

const shownProgress = () => screen.getByRole('progressbar').props['aria-valuenow'];

test.each([
  { Page: GoOfflinePage, title: 'Go Offline', text: 'Downloading files for offline.' },
  { Page: GoOnlinePage, title: 'Go Online', text: 'Synchronizing changes from offline.' },
])('"$title" follows its store, offers a cancel and refuses "back"', async ({ Page, title, text }) => {
  const listen = jest.spyOn(back, 'listen');
  const show = jest.spyOn(toast, 'show').mockReset();
  // Observable, so that a change to it redraws the page without new props.
  const dialogStore = observable({ inTransition: true, transitionProgress: 0.25 });
  const [onCancel, setTitle] = [jest.fn(), jest.fn()];
  render(<Page navigation={{ params: { dialogStore, onCancel }, setTitle }} />);
  // A progress of 0.25 is announced as 25. The title is not drawn by the page but handed to the
  // navigation.
  expect([shownProgress(), screen.queryByText(title)]).toEqual([25, null]);
  expect(screen.getByText(text)).toBeVisible();
  // The progress is still 0.25, yet a transition that has ended shows as 100.
  act(() => runInAction(() => void (dialogStore.inTransition = false)));
  expect(shownProgress()).toBe(100);

  await userEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  await userEvent.press(screen.getByRole('button', { name: 'Back' }));
  // Calls the handler of the device's back button by hand. Together with the press on "Back" this
  // makes the two toasts expected below.
  expect(listen.mock.lastCall![0]()).toBe(true);
  expect(show.mock.calls.map(([text]) => text)).toEqual(Array(2).fill('Back is disabled for this function'));
  // `[[]]` is one call without arguments, so the press event must not reach `onCancel`. The title
  // is set once, in spite of the redrawing.
  expect([onCancel.mock.calls, setTitle.mock.calls]).toEqual([[[]], [[title]]]);

  screen.rerender(<Page navigation={{ params: { isCancellable: false }, setTitle }} />);
  expect(screen.queryByRole('button', { name: 'Cancel' })).toBeNull();
});
