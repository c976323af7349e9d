import { act, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { localizedStrings } from '@/core/lang/localizedStrings';
import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { loadModel, shownView } from '@test/device/view3d';
import { comeToRest, control, pressControl, shownModels, tapPart } from '@test/drawing/viewerSteps';
import { controlClock } from '@test/time/controlClock';
import { type AdapterProps, LUMViewerAdapter } from './LUMViewerAdapter';

controlClock();
serviceFactory.setLangService(localizedStrings);
// `mockClear` forgets the recorded calls but keeps the implementation, so each test counts its own
// openings.
beforeEach(() => loadModel.mockClear());
beforeEach(() => (global.fetch = async () => new Response('{}')));

/** Plays the node: it marks the viewer as loaded, and copies its description at each drawing. */
function Dialog({ isViewerLoaded: wasLoaded, models, ...props }: AdapterProps) {
  // The prop only seeds the state: a later drawing with another value changes nothing, and the
  // mark never goes back to false.
  const [isViewerLoaded, setIsViewerLoaded] = useState(wasLoaded);
  // The given fields win over the defaults. The object is new at each drawing even when its
  // content is the same, so the adapter has to compare content and not identity.
  const description = { id: 'M', url: 'https://files.test/a.glb', menu: { children: [] }, ...models };
  const loading = { isViewerLoaded, onViewerLoaded: () => setIsViewerLoaded(true) };
  return <LUMViewerAdapter {...props} {...loading} models={description} />;
}

async function show(props: AdapterProps) {
  render(<Dialog {...props} />);
  await comeToRest();
}

// The expected names show that case does not matter in either field. For a file the name comes
// from the moniker converter, for a web drawing of edges from the first piece of `oidPath`. The
// last row is neither, so even a tap on the valve tells undefined.
test.each([
  { models: {}, told: ['V-7', undefined] },
  { models: { modelType: 'Edges', accessProtocol: 'file' }, told: ['V-7', undefined] },
  { models: { accessProtocol: 'FILE' }, told: ['V-7', undefined] },
  { models: { modelType: 'edges', accessProtocol: 'Web-Api' }, told: ['V-7', undefined] },
  { models: { modelType: 'Edges', accessProtocol: 'web-api' }, told: ['V-7', undefined] },
  { models: { accessProtocol: 'web-api' }, told: [undefined, undefined] },
])('$models opens once, and a tap on the valve and beside it tell $told', async ({ models, told }) => {
  const onSelectionChanged = jest.fn();
  await show({ models, onSelectionChanged });
  await tapPart(2);
  await tapPart();
  // A tap beside the parts must still call the handler, with undefined. Leaving the call out would
  // give a list of one and fail.
  expect(onSelectionChanged.mock.calls.map(([selection]) => selection)).toEqual(told);
  expect(loadModel).toHaveBeenCalledTimes(1);
});

test('a file is opened again only when its description has changed, and then its own parts are told', async () => {
  const onSelectionChanged = jest.fn();
  await show({});
  await pressControl('Clip');
  // The description is built anew with equal content, so the adapter must hand over the same list
  // of models. A new list would end the clipping tool, and its Invert control would be gone.
  screen.rerender(<Dialog />);
  await comeToRest();
  expect(control('Invert')).toBeDefined();

  screen.rerender(<Dialog models={{ url: 'https://files.test/b.glb' }} onSelectionChanged={onSelectionChanged} />);
  await comeToRest();
  await tapPart(1);
  expect(loadModel.mock.calls.map(([{ url }]) => url)).toEqual([
    'https://files.test/a.glb',
    'https://files.test/b.glb',
  ]);
  // The handler is passed only with the second file, and compares whole calls: one tap, one
  // argument, and a name looked up among the parts of the file opened last.
  expect(onSelectionChanged.mock.calls).toEqual([['P-101']]);
});

test('a web model is opened again only when its description names another', async () => {
  const models = { accessProtocol: 'web-api' };
  await show({ models });
  // Each change is laid over the first description, not over the one before it. Two further
  // drawings lead to one further opening, because only the `url` counts towards the model's
  // source.
  for (const change of [{ checkedBy: 'Ann' }, { url: 'https://files.test/b.glb' }]) {
    screen.rerender(<Dialog models={{ ...models, ...change }} />);
    await comeToRest();
  }
  expect(loadModel.mock.calls.map(([{ url }]) => url)).toEqual([
    'https://files.test/a.glb',
    'https://files.test/b.glb',
  ]);
});

test.each([false, true])(
  'a visit looks the same whether or not it is the first (loaded: %s)',
  async (isViewerLoaded) => {
    // The texts 'true' and '4' must arrive as a boolean and a number, and the component's title
    // wins over the model's. Home is expected in the menu although the description sets it to
    // false.
    const componentProperties = { home: false, fly: 'true', locateRadius: '4', mainMenuTitle: 'Station' };
    await show({ isViewerLoaded, componentProperties, modelProperties: { mainMenuTitle: 'Model' } });
    await pressControl('Viewer menu');
    const texts = ['Station', 'Home', 'Fly', 'Measure', 'Models'].filter(
      (text) => screen.queryAllByText(text).length > 0,
    );
    expect(texts).toEqual(['Station', 'Home', 'Fly', 'Measure']);
    expect(shownView().state.model.locateRadius).toBe(4);
    expect(loadModel).toHaveBeenCalledTimes(1);
    await pressControl('Settings');
    await pressControl('Visual');
    expect(control('Fly-To', 'switch')).toBeChecked();
  },
);

test('a model that does not open gives way to the next that its description names', async () => {
  // Only the first opening fails. The notice stays while the source is the same; the next `url`
  // differs, so the viewer is drawn again and makes the second call.
  loadModel.mockRejectedValueOnce(new Error('broken'));
  await show({});
  expect(screen.getByText(/damaged/)).toBeVisible();
  screen.rerender(<Dialog models={{ url: 'https://files.test/b.glb' }} />);
  await comeToRest();
  expect(shownModels()).toEqual(['M']);
  expect(loadModel).toHaveBeenCalledTimes(2);
});

// Two models are shown in turn by one adapter, which keeps the consents between them. Agreeing
// once covers both, so one question goes with two requests; a refusal is not kept, so the second
// model asks again and nothing is sent. In the last row the whole text before `/klt` is a single
// host name, although it reads like `render.test` with a path.
test.each([
  { isLegacyImpl: false, choice: 'Cancel', questions: 0, signIns: 2 },
  { isLegacyImpl: true, choice: 'Sign In', questions: 1, signIns: 2 },
  { isLegacyImpl: true, choice: 'Cancel', questions: 2, signIns: 0 },
  // A Cyrillic "e", and a slash that is none.
  { isLegacyImpl: true, choice: 'Sign In', questions: 0, signIns: 0, host: 'r\u0435nder.test' },
  { isLegacyImpl: true, choice: 'Sign In', questions: 0, signIns: 0, host: 'render.test\u2044klt.other.test' },
])('two models of one server: %j', async ({ isLegacyImpl, choice, questions, signIns, host = 'render.test' }) => {
  // Answers the question at once by pressing the button whose text is the row's choice.
  const ask = jest
    .spyOn(alert, 'show')
    .mockImplementation(async (_title, _message, buttons) => buttons?.find(({ text }) => text === choice)?.onPress?.());
  const request = (global.fetch = jest.fn(async () => new Response('{}', { status: 500 })));
  const models = { accessProtocol: 'web-api', webAPIModelType: 'file', kltBaseUri: `https://${host}/klt` };
  await show({ isLegacyImpl, models: { ...models, kltResourceUri: 'a' } });
  screen.rerender(<Dialog isLegacyImpl={isLegacyImpl} models={{ ...models, kltResourceUri: 'b' }} />);
  await comeToRest();
  // Checks the number of questions and their wording together; with none expected, the list must
  // be empty.
  expect(ask.mock.calls.map(([, message]) => message)).toEqual(
    Array(questions).fill(expect.stringContaining('the server render.test.')),
  );
  expect(request).toHaveBeenCalledTimes(signIns);
  // Without this the next row would spy on the same mock and count the questions of this one too.
  ask.mockRestore();
});

test('a description selects parts by their monikers, and says where the model stands', async () => {
  const userTransform = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 10, 0, 0, 1];
  await show({ models: { selectionIds: [{ moniker: 'V-7' }, { moniker: 'unknown' }], userTransform } });
  // 'V-7' is part 2, and the unknown moniker adds nothing to the selection. The matrix must arrive
  // with its 10 in the same place.
  expect(shownView().state.model.all).toMatchObject([{ selected: [2], source: { matrix: userTransform } }]);
});

test('what a server cannot mean is passed over', async () => {
  // `JSON.parse` makes `__proto__` an ordinary field of the object, whereas an object literal
  // would set the prototype.
  const hostile = JSON.parse('{"__proto__":{"url":"x"},"selectionIds":"1,2","userTransform":[0],"modelType":null}');
  await show({
    models: { ...hostile, displayName: { code: 'A' }, cameraLocks: 5 },
    componentProperties: { fly: 'yes', models: ['a'], modelStreaming: 'x', customCommands: 'x' },
  });
  expect(shownModels()).toEqual(['M']);
  // 'yes' does not switch the tool on, unlike 'true' in the test of visits above.
  expect(control('Fly')).toBeUndefined();
  act(() => shownView().drag());
  expect(shownView().state.stage.rig.pose).toContain('turn');
});
