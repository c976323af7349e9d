/*
 * Drives the whole annotator through its buttons, with the size of the picture and the native
 * drawing call replaced by fakes. The first tests follow the mode, the placing of texts and the
 * line preview; the later ones follow a save to its success or failure. Time is faked as well, so
 * each test must move the clock on for delayed work to happen. `open` comes first in each test,
 * since it renders the page that the other helpers look at.
 */
import '@/core/startup/AppBootstrap';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image, PixelRatio } from 'react-native';
import Svg, { Image as SvgImage, Text as SvgText } from 'react-native-svg';
import { alert } from '@/device/alert';
import { ImageAnnotator } from './ImageAnnotator';

/** The buttons of the options come before those of the page. */
const press = (name: string) => fireEvent.press(screen.getAllByRole('button', { name })[0]!);
/**
 * Moves the faked clock inside `act`, so that the renders and promises which the timers set off
 * are done before the next check.
 */
const wait = (millis: number) => act(() => jest.advanceTimersByTimeAsync(millis));
/**
 * Finds the drawing anew at each call, so that its props are those of the moment.
 */
const nativeSvg = (): Svg => screen.UNSAFE_getByType(Svg).instance;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Renders the page and returns the two callbacks to check. The fake answers for a picture of 1201
 * by 600, or fails when `isReadable` is false.
 */
function open({ isReadable = true, type = 'png' } = {}) {
  jest
    .spyOn(Image, 'getSize')
    .mockImplementation((_uri, succeed, fail) => (isReadable ? succeed(1201, 600) : fail?.(new Error('Broken'))));
  const outcomes = { onSave: jest.fn(), onCancel: jest.fn() };
  render(<ImageAnnotator imageSrc={{ uri: `data:image/${type};base64,QUJD` }} {...outcomes} />);
  // No layout happens by itself in a test, so the canvas is told its size here.
  if (isReadable)
    fireEvent(screen.getByTestId('drawingCanvas'), 'layout', { nativeEvent: { layout: { width: 400, height: 600 } } });
  return outcomes;
}

/**
 * The "Save" pressed here is the one of the options, which comes before that of the page.
 */
function addText(text: string) {
  press('Add text');
  fireEvent.changeText(screen.getByLabelText('Text'), text);
  press('Save');
}

// The page starts in "Draw", so one press of "Pen" turns drawing off and leads to "Pan". "Clear"
// keeps the mode unless it is about texts. A cancelled "Add text" also reads "Pan", as the placing
// mode shares that caption.
test.each([
  [[], 'Draw'],
  [['Pen'], 'Pan'],
  [['Clear'], 'Draw'],
  [['Arrange texts'], 'Move text'],
  [['Arrange texts', 'Arrange texts'], 'Pan'],
  [['Arrange texts', 'Clear'], 'Pan'],
  [['Add text', 'Cancel'], 'Pan'],
])('after %j the mode is "%s"', (tools, mode) => {
  open();
  tools.forEach(press);
  expect(screen.getByText(mode)).toBeOnTheScreen();
});

// Placing "Leak" switches to moving texts, which is why "Options" then shows the text form without
// a field. Saving that form must not place the text a second time, though it is still among the
// options.
test('only a text that is asked for and not blank is placed', () => {
  open();
  addText('  ');
  expect(screen.getByText('Pan')).toBeOnTheScreen();
  addText('Leak');
  press('Options');
  expect(screen.getByText('Text Options')).toBeOnTheScreen();
  expect(screen.queryByLabelText('Text')).toBeNull();
  press('Save');
  expect(screen.UNSAFE_getAllByType(SvgText).map(({ props }) => props.children)).toEqual(['Leak']);
  press('Add text');
  expect(screen.getByLabelText('Text')).toHaveDisplayValue('Leak');
});

test('a white line is previewed in black', async () => {
  open();
  press('Options');
  fireEvent.press(screen.getByLabelText('Color'));
  fireEvent.press(screen.getByText('white'));
  await wait(500);
  expect(screen.getByTestId('linePreview')).toHaveStyle({ backgroundColor: 'black', height: 2 });
});

// The second "Save" and the "Cancel" come while the first save is under way and must have no
// effect.
test.each(['png', 'jpeg'])('a phone saves the whole %s once it is read, at its own size and once', async (type) => {
  const { onSave, onCancel } = open({ type });
  const frames: unknown[] = [];
  const toDataURL = jest.spyOn(nativeSvg(), 'toDataURL').mockImplementation((done) => {
    frames.push(nativeSvg().props);
    done('QU\nJD');
  });
  ['Zoom in', 'Save', 'Save', 'Cancel'].forEach(press);
  await wait(1000);
  // A second has passed, but nothing is captured before the picture reports that it is loaded.
  expect(frames).toEqual([]);
  fireEvent(screen.UNSAFE_getByType(SvgImage), 'load');
  await wait(100);
  await wait(200);
  // The drawing is sized in points. At a pixel ratio of 2 the width of 1201 pixels gives 600.5
  // points, rounded up to 601, and the height gives 300.
  const points = { width: Math.ceil(1201 / PixelRatio.get()), height: 600 / PixelRatio.get() };
  expect(frames).toMatchObject([{ viewBox: '0 0 1201 600', ...points }]);
  expect(toDataURL.mock.calls[0]![1]).toEqual(points);
  expect(onSave.mock.calls).toEqual([[{ data: btoa(`${type} of 1201 by 600`), mimeType: `image/${type}` }]]);
  expect(onCancel).not.toHaveBeenCalled();
});

test.each([
  ['the phone never answers', true],
  ['the picture cannot be read', false],
])('when %s, the user is told and can leave', async (_, isReadable) => {
  // Reset, so that only the calls of this case are counted. The fake resolves at once, as if the
  // user had closed the message.
  const show = jest.spyOn(alert, 'show').mockReset().mockResolvedValue();
  const { onSave, onCancel } = open({ isReadable });
  // Takes the request and never calls back, so only a time limit can end the save.
  if (isReadable) jest.spyOn(nativeSvg(), 'toDataURL').mockImplementation(() => {});
  press('Save');
  await wait(30_000);
  expect(show).toHaveBeenCalledWith('Error', expect.stringContaining('could not be saved'));
  // After the failure the first "Cancel" leaves. The second one and the late "Save" must neither
  // report again nor show another message.
  ['Cancel', 'Cancel', 'Save'].forEach(press);
  await wait(30_000);
  expect([onCancel.mock.calls.length, onSave.mock.calls.length, show.mock.calls.length]).toEqual([1, 0, 1]);
});
