/*
 * Draws maps of records against a sample server and checks which markers appear, which place
 * counts as picked and which position an action saves. Picks come from marker presses, long
 * presses or an address search, and are kept in the UI store. An action of a menu answers with a
 * redirection, which the tests pass to the transition registry, because that is how the map hears
 * that it should write the picked position. Time is under a controlled clock, so a test has to let
 * it pass, or wait for answers, before it looks at the result.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { mapHelper, type MapRoute } from '@/core/mapHelper';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { toast } from '@/device/toast';
import { Log, messageOf } from '@/sdk';
import { mainMap, smallMap } from '@test/device/map';
import { failToLocate, here, position } from '@test/device/position';
import { drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { controlClock } from '@test/time/controlClock';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { constants, onTransitionRegistry } from '@/core/zucore';
import { details, field, form, type Row } from '../../../sample-server/declare';
import type { Faults } from '../../../sample-server/Faults';
import { createSites, siteMap } from '../../../sample-server/tenant/planning/sites';
import sample from './MapNode.sample.json';

const letTimePass = controlClock();
// The doubles of the map and the device are shared by the tests. Without this, counts such as that
// of the calls to locate would include calls of earlier tests.
beforeEach(() => jest.clearAllMocks());
afterEach(() => jest.restoreAllMocks());

// Asking of each of a thousand markers whether a sibling hides it takes seconds.
const markers = () =>
  screen
    .queryAllByTestId('marker', { includeHiddenElements: true })
    .map(({ props }) => props.accessibilityLabel ?? props['aria-label']);
const lines = () => screen.queryAllByLabelText(/^line/).length;
/**
 * Fails when two buttons have the same name, so the places on one page need different names.
 */
const pick = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * The handler is read from the props at the time of the call, so a press after a redraw reaches
 * the current one.
 */
const longPress = (latitude: number, longitude: number) =>
  act(() => mainMap.props.onLongPress?.({ latitude, longitude }));

/**
 * The callout is looked for after 200 ms have passed, and getByTestId throws if it is not there by
 * then.
 */
async function openMenu() {
  await letTimePass(200);
  fireEvent.press(screen.getByTestId('callout'));
}

/**
 * Returns when the answers that are ready have arrived. One that hangs on a timer is still
 * outstanding then, which the test of late addresses relies on.
 */
async function search(text: string) {
  fireEvent.changeText(screen.getByLabelText('Search address'), text);
  fireEvent(screen.getByLabelText('Search address'), 'submitEditing');
  await letAnswersArrive();
}

test('records with a position become markers, and all are fitted once, also those beneath others', async () => {
  // Latitudes run from 0 to 10.99 for 1100 places. The longitude is text, which has to be accepted
  // as a number.
  const place = (id: number): Row => ({ id: `P-${id}`, name: `Place ${id}`, latitude: id / 100, longitude: '0.5' });
  // One coordinate is empty, one latitude lies beyond 90 and one longitude beyond -180. None of
  // these records may become a marker or take part in the fit.
  const nowhere = [
    { id: 'empty', latitude: 1, longitude: '' },
    { id: 'north', latitude: 534, longitude: 1 },
    { id: 'west', latitude: 1, longitude: -9999 },
  ];
  const rows = [...Array.from({ length: 1100 }, (_, id) => place(id)), ...nowhere];
  const { server } = await drawDialog(siteMap(rows));
  await letAnswersArrive();
  expect(markers()).toContain('Place 1099');
  expect(markers().length).toBeLessThan(100);
  // 1103 records at 500 a request take three requests: 500, 500 and 103.
  expect(server.requests('POST records')).toMatchObject([{ body: { fetchMaxRecords: 500 } }, {}, {}]);
  // The outer list has one entry, so a second fit after a later batch of records would fail here.
  // Its 1100 elements are the places without the three unusable records, although fewer than 100
  // markers are drawn.
  expect(mainMap.fitToElements.mock.calls).toEqual([[true, expect.objectContaining({ length: 1100 })]]);
  expect(position.locate).not.toHaveBeenCalled();
});

test('a marker whose picture cannot be read is a pin', async () => {
  const sites = createSites().slice(0, 1);
  const annotate = () => ({ IMAGE_NAME: 'https://sample.example/gone.png' });
  await drawDialog({ ...siteMap(sites), annotate });
  const picture = screen.getByRole('button', { name: 'Harbour Refinery' }).findByType(Image);
  // The picture fails while it is loading, after the marker has been drawn with it. The marker has
  // to stay, with its name, when the picture goes.
  fireEvent(picture, 'error');
  expect(screen.UNSAFE_queryAllByType(Image)).toEqual([]);
  expect(markers()).toEqual(['Harbour Refinery']);
});

test('only the latest routes count, and none from before a pin was dropped', async () => {
  const answers: ((routes: MapRoute[]) => void)[] = [];
  // Each request leaves its resolver in the list, so the test can answer by index and in the wrong
  // order.
  const ask = jest
    .spyOn(mapHelper, 'getGoogleRoutesBetweenLocations')
    .mockImplementation(() => new Promise((answer) => answers.push(answer)));
  const answer = (request: number, count: number) =>
    act(async () =>
      answers[request]!(Array.from({ length: count }, () => ({ distance: 1, duration: 1, coordinates: [] }))),
    );
  await drawDocument(sample);
  // The first pick has no start yet, the second asks for a route, the third repeats the place and
  // asks for nothing, and the fourth asks again. That makes two requests for four presses.
  ['Harbour Refinery', 'North Water Works', 'North Water Works', 'Valley Power Station'].forEach(pick);
  expect(ask).toHaveBeenCalledTimes(2);
  // The newer request is answered first, with two routes. The three routes of the older one come
  // too late and must not replace them.
  await answer(1, 2);
  await answer(0, 3);
  expect(lines()).toBe(2);

  longPress(1, 2);
  // The route to a pin starts at the place that was picked last, here Valley Power Station at
  // 53.3318.
  expect(ask.mock.lastCall).toMatchObject([{ latitude: 53.3318 }, { latitude: 1 }, 3, ['#00f', '#0f0', '#f00']]);
  // A second pin asks for no route, so the count stays at three. It also makes the outstanding
  // answer to the first pin worthless, and no line is drawn.
  longPress(3, 4);
  await answer(2, 1);
  expect([lines(), ask.mock.calls.length]).toEqual([0, 3]);
});

// A pin that is dropped after a place was picked wins over it: its own position is saved, and the
// place is no longer a target of the action.
test.each([
  { choose: () => pick('Harbour Refinery'), menu: 'place', saved: [53.4512, -3.0208], targets: ['S-1'] },
  { choose: () => [pick('Harbour Refinery'), longPress(51.5, -0.25)], menu: 'pin', saved: [51.5, -0.25], targets: [] },
  { choose: () => longPress(51.5, -0.25), menu: 'page', saved: [51.5, -0.25], targets: [] },
])("an action of the $menu's menu saves $saved, and the map reads again", async ({ choose, menu, saved, targets }) => {
  const sites = createSites();
  const { server, onTransition, onError, store, uiStore } = await drawDialog(siteMap(sites));
  onTransition.mockImplementation((redirection) => onTransitionRegistry.notify(redirection));
  choose();
  await letTimePass(200);
  if (menu === 'page') {
    performMenuEntry({ dialogStore: store, uiStore, onTransition, onError }, { id: 'addSite' });
  } else {
    fireEvent.press(screen.getByTestId('callout'));
    await press('Add a site here');
  }
  await letAnswersArrive();
  expect(server.requests('POST actions/addSite')).toMatchObject([{ body: { targets } }]);
  // The sample starts with four sites, so index 4 is the one that the action has added.
  expect([sites[4]?.latitude, sites[4]?.longitude]).toEqual(saved);
  expect(markers()).toContain('Site 5');
  expect(screen.queryByTestId('callout')).toBeNull();
});

test.each([
  { later: 'picks another place', happen: async () => pick('Valley Power Station') },
  { later: 'drops a pin', happen: async () => longPress(1, 2) },
  {
    later: 'comes back to the page',
    // Unmounting ends the pick, so the new drawing must start without a chosen record.
    async happen(drawAgain: () => Promise<void>) {
      screen.unmount();
      await drawAgain();
    },
  },
])("who opens a record from its marker and then $later does not act on it from the page's menu", async ({ happen }) => {
  const notice = jest.spyOn(toast, 'show');
  const { server, page, drawAgain } = await drawDialog(siteMap(createSites()));
  pick('Harbour Refinery');
  await openMenu();
  await press('Open');
  await happen(drawAgain);
  performMenuEntry(page, { id: 'open' });
  await letAnswersArrive();
  expect(notice).toHaveBeenCalledWith('Choose a record first', expect.anything());
  // The list has to match in length too: the first "Open" is the one request, and the second
  // attempt ends with the notice.
  expect(server.requests('POST actions/open')).toMatchObject([{ body: { targets: ['S-1'] } }]);
});

/** Two maps on one page. The second one hears the answers to the actions of both. */
async function drawTwoMaps() {
  const sites = createSites();
  const others = { ...siteMap([{ id: 'D-1', name: 'Main Depot', latitude: 53, longitude: -3 }]), name: 'Depots' };
  const map = siteMap(sites);
  // The form gets the actions of the first map as well, so that the same action can be started
  // from the map or from the form around it.
  const drawn = await drawDialog(form({ name: 'Maps', children: [map, others], actions: map.actions }));
  const { onTransition, onError, uiStore, formStore } = drawn;
  onTransition.mockImplementation((redirection) => onTransitionRegistry.notify(redirection));
  // Without an argument the action belongs to the first map, that of the sites. With formStore it
  // belongs to the form, which takes the latest pick of either map.
  async function addSite(dialogStore: DialogStore = formStore.firstChildStore!) {
    performMenuEntry({ dialogStore, uiStore, onTransition, onError }, { id: 'addSite' });
    await letAnswersArrive();
  }
  return { ...drawn, sites, addSite };
}

type TwoMaps = Awaited<ReturnType<typeof drawTwoMaps>>;

// In each case the first map has no pick of its own when its action runs: none was made, it was
// made elsewhere, or it has ended.
test.each([
  { picked: 'nothing', choose: async () => {} },
  { picked: 'a place on another map', choose: async () => pick('Main Depot') },
  {
    picked: 'a place at an earlier visit',
    async choose({ drawAgain }: TwoMaps) {
      pick('Harbour Refinery');
      screen.unmount();
      await drawAgain();
    },
  },
  {
    picked: 'a place, and then tapped beside it',
    async choose() {
      pick('Harbour Refinery');
      act(() => mainMap.props.onPress?.());
    },
  },
  {
    picked: 'a place before the map was read again',
    async choose({ formStore }: TwoMaps) {
      pick('Harbour Refinery');
      act(() => formStore.setIsRefreshNeeded(true));
      await letAnswersArrive();
    },
  },
])('who has picked $picked is told to choose a place, and none is saved', async ({ choose }) => {
  const notice = jest.spyOn(toast, 'show');
  const drawn = await drawTwoMaps();
  await choose(drawn);
  const { server, addSite } = drawn;
  await addSite();
  expect(notice).toHaveBeenCalledWith('Choose a place first', expect.anything());
  expect(server.requests('PUT record')).toEqual([]);
  // The dialog that the action opens for the new site has to be released as well, or it would stay
  // open on the server.
  expect(server.openDialogs).not.toContain('NewSiteForm');
});

test("an action of the maps' form saves the place that was picked last", async () => {
  const { sites, formStore, addSite } = await drawTwoMaps();
  pick('Main Depot');
  await addSite(formStore);
  expect(sites[4]).toMatchObject({ latitude: 53, longitude: -3 });
});

test('each of two maps saves the place that is picked there, also when the other one was used since', async () => {
  const { sites, addSite } = await drawTwoMaps();
  pick('Harbour Refinery');
  // This becomes the latest pick of the page, at 53 and -3. The action of the first map must still
  // find its own, at 53.4512.
  pick('Main Depot');
  await addSite();
  expect(sites[4]).toMatchObject({ latitude: 53.4512, longitude: -3.0208 });
});

// After a save, or a lost answer, the pin is forgotten, so the second try finds nothing to store.
// After a refusal the pin is kept, and the second try stores it. Either way four sites become
// five.
test.each([
  { fate: 'is saved', befall: () => {}, told: [] },
  {
    fate: 'is saved without an answer',
    befall: (faults: Faults) => faults.lose('PUT record'),
    told: [expect.stringMatching(/It may have been done all the same/)],
  },
  { fate: 'is refused', befall: (faults: Faults) => faults.refuse('PUT record', 'Locked'), told: ['Locked'] },
])('a pin whose site $fate brings one in two tries, and does not cover it', async (row) => {
  const { server, sites, formStore, addSite, onError } = await drawTwoMaps();
  longPress(1, 2);
  row.befall(server.faults);
  await addSite(formStore);
  expect(onError.mock.calls.map(([{ err }]) => messageOf(err))).toEqual(row.told);
  await addSite(formStore);
  expect([sites.length, markers().includes('Site 5'), markers().includes('Dropped Pin')]).toEqual([5, true, false]);
  // The same position may be used again once it is picked anew, which gives the sixth site.
  longPress(1, 2);
  await addSite(formStore);
  expect(sites).toHaveLength(6);
});

test('when another map has gone from the page, the one that stays still saves the place that was picked there', async () => {
  const sites = createSites();
  const map = siteMap(sites);
  const depots = { ...siteMap([{ id: 'D-1', name: 'Main Depot', latitude: 53, longitude: -3 }]), name: 'Depots' };
  const office = details({ name: 'Office', fields: { name: field.text('Name') }, row: { id: 'O-1', name: 'Office' } });
  const places = form({ name: 'Places', children: [depots, office] });
  const { page, onTransition } = await drawDialog(form({ name: 'Region', children: [map, places] }));
  onTransition.mockImplementation((redirection) => onTransitionRegistry.notify(redirection));
  pick('Harbour Refinery');
  // Expanding the last view takes the map of the depots off the page. Nothing was picked there, so
  // its going must leave the latest pick, Harbour Refinery, in place for the action of the page.
  fireEvent.press(screen.getAllByRole('button', { name: 'Expand view' }).at(-1)!);
  expect(markers()).not.toContain('Main Depot');
  performMenuEntry(page, { id: 'addSite' });
  await letAnswersArrive();
  expect(sites).toHaveLength(5);
});

test('while a position is being stored, the page is busy and a second try does nothing', async () => {
  const { server, sites, formStore, uiStore, addSite } = await drawTwoMaps();
  // The flag is kept under the id of the form's dialog, not that of the map. Boolean turns an
  // absent value into false.
  const isBusy = () => Boolean(uiStore.getValueForUIObject(formStore.dialog.id, constants.ui.GLOBAL_SDK_BUSY));
  pick('Harbour Refinery');
  // The write stays unanswered until release is called, so the second addSite falls into the time
  // of the first. One new site at the end shows that it was not queued either.
  const release = server.faults.hold('PUT record');
  await addSite();
  await addSite();
  expect(isBusy()).toBe(true);
  release();
  await letAnswersArrive();
  expect([isBusy(), sites.length]).toEqual([false, 5]);
});

test('a found address gets the pin, with the small map two levels further out; an unknown one is only logged', async () => {
  const warn = jest.spyOn(Log, 'warn').mockImplementation();
  await drawDocument(sample);
  await search('Atlantis');
  expect(warn).toHaveBeenCalledWith(expect.stringMatching(/^Map Error: Error searching address: Atlantis - Message: /));
  expect(markers()).not.toContain('Dropped Pin');
  await search('Mill Road');
  await letTimePass(2000);
  expect(markers()).toContain('Dropped Pin');
  // Zoom 12 is two less than the 14 that MapNode sets as its default.
  expect(smallMap.setCamera).toHaveBeenLastCalledWith({ center: { latitude: 53.5112, longitude: -2.8203 }, zoom: 12 });
  fireEvent.press(screen.getByLabelText('Satellite view'));
  expect([mainMap.props.mapType, smallMap.props.mapType]).toEqual(['satellite', 'standard']);
});

test.each([
  { meanwhile: 'another search', happen: () => search('Mill Road'), latitude: 53.5112 },
  { meanwhile: 'a long press', happen: async () => longPress(1, 2), latitude: 1 },
  { meanwhile: 'a tap on a marker', happen: async () => pick('Valley Power Station'), latitude: 53.3318 },
  { meanwhile: "a look at a place's menu", happen: openMenu, latitude: 53.4512 },
  {
    meanwhile: "a press in the page's menu",
    async happen({ page, server }: Awaited<ReturnType<typeof drawDocument>>) {
      // Holding the answer keeps the action under way, so that its own save cannot change the pick
      // before the address is found.
      server.faults.hold('POST actions/*');
      performMenuEntry(page, { id: 'addSite' });
    },
    latitude: 53.4512,
  },
])('an address that is found after $meanwhile leaves what was picked alone', async ({ happen, latitude }) => {
  const late = new Promise((found) => setTimeout(() => found({ latitude: 9, longitude: 9 }), 1000));
  // One search gets the late answer. A further search, as in the first row, goes through to the
  // real helper.
  jest.spyOn(mapHelper, 'getGoogleCoordinatesForAddress').mockReturnValueOnce(late as never);
  const drawn = await drawDocument(sample);
  pick('Harbour Refinery');
  await search('Far Lane');
  await happen(drawn);
  await letTimePass(1000);
  const { APPLICATION_UI_ID, MARKER_COORDINATES } = constants.ui;
  // The application-wide entry holds the latest pick. Latitude 9 here would mean that the late
  // address had overwritten it.
  expect(drawn.uiStore.getValueForUIObject(APPLICATION_UI_ID, MARKER_COORDINATES)).toMatchObject({ latitude });
});

test.each([
  { meanwhile: 'nothing', happen: () => {}, latitude: here.latitude },
  { meanwhile: 'a move', happen: () => mainMap.props.onPanDrag?.(), latitude: undefined },
  { meanwhile: 'a pin', happen: () => longPress(1, 2), latitude: undefined },
])('an empty map asks for the device once; after $meanwhile it shows $latitude', async ({ happen, latitude }) => {
  // The device answers after 1000 ms, which leaves time for the user to move the map or drop a pin
  // first. The late position must not pull the map away then.
  position.locate.mockReturnValueOnce(new Promise((found) => setTimeout(() => found(here), 1000)));
  const { store } = await drawDialog(siteMap([]));
  happen();
  await letTimePass(1000);
  // Reading the empty map again must not ask the device a second time.
  await act(async () => store.refresh());
  await letAnswersArrive();
  expect(mainMap.props.region?.latitude).toBe(latitude);
  expect(position.locate).toHaveBeenCalledTimes(1);
});

test('a refused position is only logged', async () => {
  const warn = jest.spyOn(Log, 'warn').mockImplementation();
  failToLocate('refused');
  const { onError } = await drawDialog(siteMap([]));
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('Map Error: Failed to get geoLocation:\r\nMessage: '));
  // A map works without the position of the device, so the refusal is no error for the user.
  expect(onError).not.toHaveBeenCalled();
});
