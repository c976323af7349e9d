/*
 * Drives the settings menu of a mounted viewer through its controls and checks what arrives at the
 * 3D view, the clipboard or the model. Each test shows a viewer, opens the settings and presses
 * labelled switches or radios; several then change the props to see which settings survive. The
 * expected values rest on the order of the presses, since every switch starts from the state that
 * the step before has left.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { clipboard } from '@/device/clipboard';
import { shownView } from '@test/device/view3d';
import { choose, file, prepareViewerTests, show, view } from '@test/drawing/drawViewer';
import { control, pressControl } from '@test/drawing/viewerSteps';

prepareViewerTests();

// Each row holds a label, the call for the first press and the call for the second. "Fly-To"
// starts switched on, so its first press disables it; the others start switched off.
test.each([
  ['Anti-Aliasing', ['model.enableEffects', ['anti-alias']], ['model.disableEffects', ['anti-alias']]],
  ['Outline', ['model.enableEffects', ['outline']], ['model.disableEffects', ['outline']]],
  [
    'Ambient Occlusion',
    ['model.enableEffects', ['ambient-occlusion']],
    ['model.disableEffects', ['ambient-occlusion']],
  ],
  ['Transparency', ['model.enablePreferences', ['transparency']], ['model.disablePreferences', ['transparency']]],
  ['Optimize Navigation', ['camera.enableOptimizedNavigation'], ['camera.disableOptimizedNavigation']],
  ['Fly-To', ['camera.disableFlyTo'], ['camera.enableFlyTo']],
  ['Display Axis', ['viewAxis.display', true], ['viewAxis.display', false]],
])('"%s" reaches the view, and nothing else does', async (label, ...calls) => {
  await show({ models: [file('A')] });
  await choose('Settings');
  // Opening the model and the menu makes calls of its own, which would otherwise stand before the
  // two expected ones.
  shownView().calls.length = 0;
  await pressControl(label, 'switch');
  await pressControl(label, 'switch');
  expect(shownView().calls).toEqual(calls);
});

// Two ways for the gradient to end: by the user's switch, which brings back the background from
// before, and by a newly opened model, which brings its own.
test("the gradient gives way to the background before it, but never to another model's", async () => {
  const background = () => view().backgroundManager.getBackground();
  const { change } = await show({ models: [file('A', { backgroundColor: 'red' })] });
  await choose('Settings');
  await pressControl('Gradient Background', 'switch');
  // The gradient is on here, so the new path is shown at once, yet `'red'` remains what the switch
  // returns to.
  await change({ backgroundUrlPath: 'other sky' });
  expect(background()).toBe('other sky');
  await pressControl('Gradient Background', 'switch');
  expect(background()).toBe('red');

  await pressControl('Gradient Background', 'switch');
  // The only model in the list opens by itself, and setting up for it turns the gradient off,
  // hence the unchecked switch.
  await change({ models: [file('B', { backgroundColor: 'blue' })] });
  expect(background()).toBe('blue');
  expect(control('Gradient Background', 'switch')).not.toBeChecked();
});

test("the projection is the model's, then the user's, and stays for a model that names none", async () => {
  const { change } = await show({ models: [file('A', { cameraProjection: 'orthographic' })] });
  await choose('Settings');
  await pressControl('Projection Mode');
  expect(control('Orthographic', 'radio')).toBeChecked();
  // B names no projection, so the orthographic one that A brought stays in force.
  await change({ models: [file('B')] });
  expect(view().camera.projection).toBe('orthographic');
  await pressControl('Perspective', 'radio');
  expect(view().camera.projection).toBe('perspective');
});

test('the information page tells of the model, and is copied', async () => {
  // Stands in for the device's clipboard, so the copied text can be read from the last call.
  const setText = jest.spyOn(clipboard, 'setText').mockResolvedValue();
  await show({ models: [file('Station')] });
  await choose('Settings');
  await pressControl('Information');
  fireEvent.press(screen.getByRole('button', { name: /^Copy/ }));
  expect(setText.mock.lastCall?.[0]).toContain('Name \nStation \nParts \n3 \n');
});

// The calls are flattened in order. Aspect 5 is shown at the start without a press; then the
// presses show 4, hide 5 and hide 4, which gives `[5, 4]` for both functions.
test('aspects get a page, whose switches reach the model each time', async () => {
  const [showAspect, hideAspect] = [jest.fn(), jest.fn()];
  const aspects = {
    supportedAspects: [4, 5, 1],
    initialAspects: [5],
    initialize: async () => {},
    showAspect,
    hideAspect,
  };
  const { change } = await show({ models: [file('A', { classification: 'LUMASPECTSMODEL', ...aspects })] });
  await choose('Settings');
  await pressControl('Aspects');
  for (const label of ['Detailed Physical', 'Insulation', 'Detailed Physical']) await pressControl(label, 'switch');
  expect([showAspect.mock.calls.flat(), hideAspect.mock.calls.flat()]).toEqual([
    [5, 4],
    [5, 4],
  ]);
  // B supports no aspects, so the page has to go along with the model that brought it.
  await change({ models: [file('B')] });
  expect(control('Aspects')).toBeUndefined();
});

// `fr-FR` has no table, so the labels are English at the mount. `de-DE-TEST` has one and rebuilds
// the record; going back to `fr-FR` then leaves the German labels in place. The outline falls back
// to off, while the axis keeps the user's choice.
test('a new language relabels everything and resets the effects; one without a table changes nothing', async () => {
  const { change } = await show({ models: [file('A')], language: 'fr-FR' });
  await choose('Settings');
  await pressControl('Outline', 'switch');
  await pressControl('Display Axis', 'switch');
  await change({ language: 'de-DE-TEST' });
  await change({ language: 'fr-FR' });
  expect(control('Outline Deutsche', 'switch')).not.toBeChecked();
  expect(control('Fly-To Deutsche', 'switch')).toBeChecked();
  expect(control('Display Axis Deutsche', 'switch')).toBeChecked();
  expect(view().model.looks.size).toBe(0);
});
