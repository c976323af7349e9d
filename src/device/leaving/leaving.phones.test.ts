import { AppState, type AppStateStatus } from 'react-native';
import { leaving } from '.';

const listen = jest.spyOn(AppState, 'addEventListener');

/** One start of the app. */
async function start(isWorkUnsaved: () => boolean) {
  const tellOfLoss = jest.fn();
  const stop = leaving.watch(isWorkUnsaved, tellOfLoss);
  await settle();
  const goTo = async (...states: AppStateStatus[]) => {
    for (const state of states) listen.mock.lastCall![1](state);
    await settle();
  };
  return { tellOfLoss, stop, goTo };
}

const settle = () => new Promise((resolve) => setTimeout(resolve));

test.each<{ what: string; states: AppStateStatus[]; isUnsaved: boolean; isStillThere?: boolean; told: number }>([
  { what: 'behind the camera', states: ['inactive', 'background'], isUnsaved: true, told: 1 },
  { what: 'with everything saved', states: ['background'], isUnsaved: false, told: 0 },
  { what: 'after the user has come back', states: ['background', 'active'], isUnsaved: true, told: 0 },
  { what: 'but for its memory', states: ['background'], isUnsaved: true, isStillThere: true, told: 0 },
])('an app that was ended $what tells $told times what was lost', async ({ states, isUnsaved, isStillThere, told }) => {
  const first = await start(() => isUnsaved);
  await first.goTo(...states);
  first.stop();
  const next = await start(() => isStillThere === true);
  expect(next.tellOfLoss).toHaveBeenCalledTimes(told);
  next.stop();
  const last = await start(() => false);
  expect(last.tellOfLoss).not.toHaveBeenCalled();
});
