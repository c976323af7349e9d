import { act, fireEvent, screen } from '@testing-library/react-native';
import { shownView } from '@test/device/view3d';
import { letAnswersArrive } from '@test/time/letAnswersArrive';

/** On the part of the 3D model that has this id, or beside all. */
export async function tapPart(id?: number) {
  act(() => shownView().tap(id));
  await letAnswersArrive();
}

/** The control of this name that lies on top. */
export const control = (name: string, role = 'button') => screen.queryAllByRole(role, { name }).at(-1);

/** Also beneath an open menu. */
export const isProgressShown = () => screen.queryByRole('progressbar', { includeHiddenElements: true }) !== null;

/** The names of the models on the 3D view. */
export const shownModels = () => shownView().state.model.all.map(({ source }) => source.id);

/** For a test with a stopped clock: menus and pages come to rest after each press. */
export async function pressControl(name: string, role = 'button') {
  const target = control(name, role);
  if (!target) throw new Error(`There is no ${role} "${name}"`);
  fireEvent.press(target);
  await comeToRest();
}

export async function comeToRest() {
  for (const millis of [0, 1000]) await act(() => jest.advanceTimersByTimeAsync(millis));
}
