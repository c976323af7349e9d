/*
 * Checks how a picture or signature property looks and behaves when rendered through the
 * platform's property component. The tables cover placeholder, size and menu; the single tests
 * cover changing records, failed addresses, the camera, the signature pad and reading of content
 * on demand. All of them render the same small component with a few props changed, and look at the
 * drawn image, glyph or spinner instead of the builder's output.
 */
import '@/core/startup/AppBootstrap';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ActivityIndicator, Image } from 'react-native';
import { Glyph } from '@/components/kit/images/Glyph';
import { PlatformProperty } from '@/components/platform/fields/PlatformProperty';
import { alert } from '@/device/alert';
import type { PropertyProps } from '@/quarl/platform/elementProps';
import { AttributeCellValue, LargeProperty, Property, PropertyDef, type PropertyValue, Record, TypeNames } from '@/sdk';
import { pictureOf, pictures } from '@test/device/pictures';

type Props = Partial<PropertyProps> & { value?: PropertyValue };

/**
 * An empty string makes a property that is loaded but has no content, which the placeholder table
 * needs.
 */
const loaded = (data = 'QUJD') => new LargeProperty(data, 'image/png');
/**
 * Content that has yet to be fetched through asyncDataCallback. Each call makes a new object,
 * which the reading tests rely on.
 */
const unread = () => new LargeProperty(null, 'image/png', true);
const inline = AttributeCellValue.fromJSON({ displayMediaInline: true });
const inList = { viewType: TypeNames.ListTypeName, isReadMode: true };
const address = { propertyDef: PropertyDef.fromJSON({ format: 'url' }), viewDef: inline, isReadMode: true };
const signature = { propertyDef: PropertyDef.fromJSON({ semanticType: 'USER_SIGNATURE' }), value: null };

/**
 * The given props are spread last, so a case can override the view type or the definition.
 */
const Photo = ({ value = loaded(), ...props }: Props) => (
  <PlatformProperty
    property={new Property('photo', value)}
    propertyDef={PropertyDef.fromJSON({ format: 'byte' })}
    viewType={TypeNames.DetailsTypeName}
    label="Photo"
    {...props}
  />
);

/**
 * Undefined when no image is drawn, so a test can check for absence without a throw.
 */
const picture = () => screen.UNSAFE_queryByType(Image)?.props;
const placeholder = () => screen.UNSAFE_queryAllByType(Glyph)[0]?.props;
const isSpinning = () => screen.UNSAFE_queryByType(ActivityIndicator) !== null;
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

/**
 * The entry is pressed inside an awaited act, so that the promises behind the menu settle before
 * the test goes on.
 */
async function choose(entry: string) {
  press('Photo');
  await act(async () => fireEvent.press(screen.getByText(entry)));
}

// An undefined icon means that no glyph may be drawn at all. The size of 125 is the upper limit,
// as the default picture in details measures 175; in a list the picture's 40 is smaller and wins.
test.each<[Props, object | undefined]>([
  [
    { value: null, viewDef: inline },
    { name: 'file-image', size: 125 },
  ],
  [{ value: null }, { name: 'image-broken' }],
  [
    { value: loaded(''), ...inList },
    { name: 'image-broken', size: 40 },
  ],
  [{ value: null, ...inList }, undefined],
])('the placeholder (%#)', (props, icon) => {
  render(<Photo {...props} />);
  expect(picture()).toBeUndefined();
  expect(placeholder()).toEqual(icon && expect.objectContaining(icon));
});

// A width alone leaves the height at 25. A border of 2 with rounded corners takes its room from
// the picture, 100 - 2 * 2 = 96, while without a radius the border stays on the picture itself.
// For a signature the width of 300 beats the imageSize, and a height of 0 counts as none.
test.each<[Props, object]>([
  [{}, { width: 175, height: 175 }],
  [inList, { width: 40, height: 40 }],
  [{ xStyle: { image: { width: 90, objectFit: 'fill' } } }, { width: 90, height: 25 }],
  [{ xStyle: { image: { imageSize: '120, 80px' } } }, { width: 120, height: 80 }],
  [{ xStyle: { image: { imageSize: 64 } } }, { width: 64, height: 64 }],
  [{ xStyle: { image: { imageSize: 100, borderWidth: 2, borderRadius: 8 } } }, { width: 96, height: 96 }],
  [{ xStyle: { image: { imageSize: 100, borderWidth: 2 } } }, { width: 100, height: 100, borderWidth: 2 }],
  [
    { ...signature, value: loaded(), xStyle: { image: { imageSize: 64 }, signatureStyle: { width: 300, height: 0 } } },
    { width: 300, height: 175 },
  ],
])('the size of the picture (%#)', (props, style) => {
  render(<Photo {...props} />);
  expect(picture()?.style).toEqual(style);
});

test('only the picture of the same record stays on a phone while the next one is loading', () => {
  const photoOf = (id: string, value: string) => (
    <Photo {...address} record={new Record(id, [])} value={`https://works.example/${value}`} />
  );
  render(photoOf('pump', 'a.png'));
  // The element itself is compared: the first two addresses share the subject "pump:photo", so the
  // image stays mounted, while "valve:photo" must bring a new one.
  const first = screen.getByRole('img');
  screen.rerender(photoOf('pump', 'b.png'));
  expect(screen.getByRole('img')).toBe(first);
  screen.rerender(photoOf('valve', 'c.png'));
  expect(screen.getByRole('img')).not.toBe(first);
});

test('a picture at an address that gives none makes way for the placeholder', () => {
  render(<Photo {...address} value="https://works.example/pump.png" />);
  expect(picture()?.source).toEqual({ uri: 'https://works.example/pump.png' });
  // The error event stands in for an address that cannot be loaded.
  fireEvent(screen.UNSAFE_getByType(Image), 'error');
  expect(picture()).toBeUndefined();
  expect(placeholder()?.name).toBe('file-image');
});

// Displaying has to be switched on, the other actions can be switched off with 'false' or 'no',
// and an empty text leaves the default. Without a picture only the entries that add one remain.
// Read mode leaves at most the display, and a list has no menu even while writing.
test.each<[Props, string[]]>([
  [{}, ['Take Photo', 'Import Image', 'Delete Image', 'Annotate Image']],
  [{ value: null, xStyle: { actionOverrides: { display: 'true' } } }, ['Take Photo', 'Import Image']],
  [
    { xStyle: { actionOverrides: { display: 'true', import: 'false', annotate: 'no', delete: '' } } },
    ['Display Image', 'Take Photo', 'Delete Image'],
  ],
  [{ isReadMode: true, xStyle: { actionOverrides: { display: 'true' } } }, ['Display Image']],
  [{ isReadMode: true }, []],
  [{ ...inList, isReadMode: false }, []],
])('the menu (%#)', (props, entries) => {
  render(<Photo {...props} />);
  if (entries.length) press('Photo');
  else expect(screen.queryByRole('button')).toBeNull();
  // The space in the pattern keeps the label "Photo" itself out of the entries. Their order is
  // compared too.
  expect(screen.queryAllByText(/ (Image|Photo)$/).map((text) => text.props.children)).toEqual(entries);
});

test('a picture without a type is a JPEG; a refused camera is told and changes nothing', async () => {
  const show = jest.spyOn(alert, 'show').mockResolvedValue();
  const onValueChanged = jest.fn();
  render(<Photo onValueChanged={onValueChanged} />);
  // Rejects once only, so the failure belongs to the next choice of the camera.
  pictures.takePhoto.mockRejectedValueOnce(new Error('No camera'));
  await choose('Take Photo');
  expect(show).toHaveBeenCalledWith('Error', 'No camera');
  await choose('Import Image');
  expect(onValueChanged).not.toHaveBeenCalled();

  // The type is left empty here, and the handler must still receive image/jpeg.
  pictures.pickFromLibrary.mockResolvedValueOnce(pictureOf('REVG', ''));
  await choose('Import Image');
  expect(onValueChanged.mock.calls).toEqual([['photo', 'REVG', 'image/jpeg']]);
});

// Focus in read mode must not open the pad. Pressing "Cancel" proves that it did open, since the
// lookup throws without the button. Focus that leaves and returns during the same editing must not
// open it again.
test('the pad opens by itself when editing begins with the focus on the signature, and not later', () => {
  const { rerender } = render(<Photo {...signature} isReadMode focusPropertyName="photo" />);
  expect(screen.queryByText('Save')).toBeNull();
  rerender(<Photo {...signature} focusPropertyName="photo" />);
  press('Cancel');
  rerender(<Photo {...signature} />);
  rerender(<Photo {...signature} focusPropertyName="photo" />);
  expect(screen.queryByText('Save')).toBeNull();
});

describe('reading', () => {
  // Every read stays pending until the test settles it, so the length of answers is the number of
  // reads begun.
  function reader() {
    const answers: { resolve(content: LargeProperty): void; reject(error: Error): void }[] = [];
    const asyncDataCallback = () => new Promise<LargeProperty>((resolve, reject) => answers.push({ resolve, reject }));
    return { answers, row: (value: LargeProperty) => <Photo {...inList} {...{ value, asyncDataCallback }} /> };
  }

  test('a picture stays while it is read again, unless the user has replaced it meanwhile', async () => {
    const asyncDataCallback = jest.fn().mockResolvedValueOnce(loaded());
    const { rerender } = render(<Photo value={unread()} asyncDataCallback={asyncDataCallback} />);
    const show = (value: LargeProperty) => rerender(<Photo {...{ value, asyncDataCallback }} />);
    // Lets the first read settle before the next value is shown.
    await act(async () => {});
    // From here on a read never ends, which holds the component in its loading state.
    asyncDataCallback.mockReturnValue(new Promise(() => {}));
    show(unread());
    expect([picture()?.source, isSpinning()]).toEqual([{ uri: loaded().toUrl() }, false]);
    // Once other content has come from outside, the picture read earlier is out of date and must
    // not return during the next read.
    show(loaded('REVG'));
    show(unread());
    expect([picture(), isSpinning()]).toEqual([undefined, true]);
  });

  test('a row that is given other records reads one at a time, and never shows the picture of another', async () => {
    const { answers, row } = reader();
    const [first, skipped, last] = [unread(), unread(), unread()];
    const { rerender } = render(row(first));
    rerender(row(skipped));
    rerender(row(last));
    // Three records were shown, but only the first read is under way; the others have to wait.
    expect(answers).toHaveLength(1);

    await act(async () => answers[0]!.resolve(loaded('MQ==')));
    // The content that arrived belongs to the first record, so the row goes on waiting for the
    // last one.
    expect(isSpinning()).toBe(true);
    // The second read is already that of the last record: the skipped one was never asked for.
    await act(async () => answers[1]!.resolve(loaded('Mw==')));
    expect(picture()?.source.uri).toBe('data:image/png;base64,Mw==');
    rerender(row(first));
    expect(picture()?.source.uri).toBe('data:image/png;base64,MQ==');
    // Going back to the first record shows the content already read, without a third read.
    expect(answers).toHaveLength(2);
  });

  test('a failed read shows the placeholder until the record is read again', async () => {
    const { answers, row } = reader();
    const value = unread();
    const { rerender } = render(row(value));
    await act(async () => answers[0]!.reject(new Error('Offline')));
    // The same value object does not start another read after a failure; only a new one does, as
    // below.
    rerender(row(value));
    expect([isSpinning(), placeholder()?.name, answers.length]).toEqual([false, 'image-broken', 1]);
    rerender(row(unread()));
    expect([isSpinning(), answers.length]).toEqual([true, 2]);
  });
});
