/*
 * Draws a dialog of 60 photo records against the sample server and drives the image picker through
 * the props that it hands to the platform. `picker` finds the current props, `use` calls one of
 * their handlers and waits for the answers, and the tests then look at the new props or at the
 * server's requests.
 */
import { act, screen } from '@testing-library/react-native';
import { constants } from '@/core/constants';
import { pageController } from '@/quarl/controllers/pageController';
import type { ImagePickerProps } from '@/quarl/platform/captureProps';
import { drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { shownTexts } from '@test/drawing/shownTexts';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { action, Content, field, list, type List, stay } from '../../../sample-server/declare';
import sample from './ImagePickerNode.sample.json';

const photo = Content.ofText('pixels', 'image/png');
/**
 * More rows than the first page of 50 holds, so that a second read has ten left to bring.
 */
const rows = Array.from({ length: 60 }, (_, index) => ({
  id: `${index}`,
  name: `Photo ${index}`,
  photo,
  url: 'a.png',
}));
const image = { IMAGE_NAME: 'a.png' };

const drawPicker = (declaration?: Partial<List>) =>
  drawDialog(
    list({
      name: 'Photos',
      view: { type: 'mokt.api.dialog.ImagePicker' },
      fields: {
        name: field.text('Name'),
        photo: field.picture('Photo'),
        url: field.url('Address', { annotate: () => image }),
      },
      rows: () => rows,
      actions: [action('open', 'Open', stay), action('pin', 'Pin', stay)],
      defaultActionId: 'open',
      ...declaration,
    }),
  );

/**
 * Matching on `refreshInProgress: false` makes this throw while a refresh is running. Call it
 * again after each step, since the props it returned before belong to an earlier drawing.
 */
const picker = () =>
  screen.UNSAFE_getByProps({ viewType: 'mokt.api.dialog.ImagePicker', refreshInProgress: false })
    .props as ImagePickerProps;

async function use(operate: (props: ImagePickerProps) => void) {
  act(() => operate(picker()));
  await letAnswersArrive();
}

test('the platform says that it does not show the view', async () => {
  await drawDocument(sample);
  expect(shownTexts()).toEqual(['A Default view is not currently supported.', 'Dialog View Type:mokt.api.dialog.List']);
});

test('a record gives its image, its label and the way to its large image', async () => {
  await drawPicker();
  expect(picker().items[1]).toMatchObject({
    id: '1',
    image: 'a.png',
    label: 'Photo 1',
    largeImagePropertyName: 'photo',
  });
  expect(await picker().asyncDataCallback('photo', '1')).toMatchObject({ contentType: 'image/png' });
});

// `toEqual` disregards properties that are undefined, so the item may carry an undefined label but
// no other value.
test('a record with an image name gives its last value as the image, and no label', async () => {
  await drawPicker({ annotate: () => image });
  expect(picker().items[0]).toEqual({ id: '0', image: 'a.png' });
});

// With 50 records and a look-ahead of 5, index 45 gives 45 + 5 = 50, which is still within the
// list. Index 46 gives 51 and brings the last ten.
test('a choice selects one record, and near the end brings more', async () => {
  await drawPicker();
  await use(({ onChooseItem }) => onChooseItem('45', 45));
  expect(picker().items).toHaveLength(50);
  await use(({ onChooseItem }) => onChooseItem('46', 46));
  expect(picker().items).toHaveLength(60);
  expect(picker().selectedRecord).toBe('46');
});

// The first click finds no override and sends "open". The override is stored under the dialog's
// id, so the second click sends "pin".
test('a click performs the default action, or the one that overrides it', async () => {
  const { server, store, uiStore } = await drawPicker();
  await use(({ onClickItem }) => onClickItem());
  act(() => uiStore.setValueForUIObject(store.dialog.id, constants.ui.LIST_OVERRIDE_DEFAULT_ACTION_ID, 'pin'));
  await use(({ onClickItem }) => onClickItem());
  expect(server.requests('POST actions/*').map(({ path }) => path.split('/').at(-1))).toEqual(['open', 'pin']);
});

test('an opened image is open until it is closed', async () => {
  const { page } = await drawPicker();
  await act(() => pageController.performOpenImage(page));
  expect(picker().openImage).toBe(true);
  await use(({ onCloseItem }) => onCloseItem());
  // Closing removes the stored value instead of setting it to false, hence undefined.
  expect(picker().openImage).toBeUndefined();
});
