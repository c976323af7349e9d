/*
 * Checks the node that shows a 3D model: what a tap on a part sends to the server, what becomes of
 * the answer, and how long a loaded model and its pose are kept. The dialogs are declared here and
 * served in process, and model files come from the mock `loadModel`, whose calls tell how often a
 * model was fetched. Some tests tap in the real viewer, others put a recorder in its place and
 * call its props. The last groups cover dialogs whose record itself describes the model.
 */
import { act, screen } from '@testing-library/react-native';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { ModelFault } from '@/device/view3d/state/Stage';
import { loadModel, shownView, station } from '@test/device/view3d';
import { logIn } from '@test/app/startApp';
import { documentOf, drawDialog } from '@test/drawing/drawDocument';
import { recordPlatformProps } from '@test/drawing/recordPlatformProps';
import { holdAnswer } from '@test/server/serveInProcess';
import { comeToRest, control, shownModels, tapPart } from '@test/drawing/viewerSteps';
import { controlClock } from '@test/time/controlClock';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { performWrite } from '@/quarl/controllers/pageController/editing';
import {
  action,
  details,
  field,
  form,
  list,
  open,
  openUnseen,
  replaceWith,
  type Row,
} from '../../../sample-server/declare';
import type { Details, Outcome } from '../../../sample-server/declare/types';
import { tag } from '../../../sample-server/tag';
import { sampleDialogOf } from '../../../sample-server/tenant/sampleDialogOf';
import sample from './VizNode.sample.json';

// Jest cannot load code on demand.
jest.mock('@/visualization/viewer/VizViewerHost', () => ({
  VizViewerHost: require('@/visualization/viewer/LUMViewerAdapter').LUMViewerAdapter,
}));

// Called for its effect alone, as these tests never move the clock by hand.
controlClock();
// The counts of loads below hold for a single test. Only the recorded calls are cleared, and the
// mock goes on answering.
beforeEach(() => loadModel.mockClear());

/**
 * The record that answers a question about a part, named after the value that was asked for. `key`
 * has no label, and it does not turn up among the properties expected further down.
 */
const part = (name: unknown) =>
  details({
    name: 'Part',
    fields: { Name: field.text('Name'), bar: field.decimal('Pressure'), key: field.text() },
    row: { id: 'P', Name: String(name), bar: 2.5, key: 'k' },
  });

/** Asks for the value of this property, and answers it. */
const question = (name: string, answer: (value: unknown) => Outcome) =>
  details({
    name: 'Question',
    mode: 'WRITE',
    fields: { [name]: field.text() },
    row: { id: 'Q' },
    // Runs when the viewer has written the tapped part into the question, so the outcome can
    // depend on that value.
    onSaved: (row) => answer(row[name]),
  });

/**
 * Without `pick` there is no default action either, and a tap then has nothing to perform.
 */
const model = (pick?: () => Outcome) =>
  details({
    name: 'Model',
    fields: {},
    row: { id: 'M' },
    view: { type: tag('Viz'), url: 'https://files.test/a.glb', defaultActionId: pick && 'pick' } as Details['view'],
    actions: [action('pick', 'Pick', pick)],
  });

/**
 * Each tap opens a fresh question that is not shown. Once the part's name has been saved in it,
 * the question gives way to the record of that part.
 */
const askWhichPart = () =>
  openUnseen({
    ...question('GRAPHIC_ID_PROP', (moniker) => replaceWith(part(moniker))),
    view: { type: tag('VizGraphicId') },
  });

/**
 * Waits once more after drawing, for the model to arrive. `openNames` is a function because the
 * server's list of open dialogs changes during a test.
 */
async function drawViewer(...dialog: Parameters<typeof drawDialog>) {
  const drawn = await drawDialog(...dialog);
  await letAnswersArrive();
  return { ...drawn, openNames: () => drawn.server.openDialogs };
}

async function tapAndWait(id?: number) {
  await tapPart(id);
  await letAnswersArrive();
}

describe('a view of a 3D model', () => {
  test('tells the server each tapped part, releases the question and steps forward to the answer', async () => {
    const { server, onTransition, openNames } = await drawViewer(model(askWhichPart));
    await tapAndWait(2);
    await tapAndWait(2);
    const told = { body: { properties: [{ name: 'GRAPHIC_ID_PROP', value: 'V-7' }] } };
    // The same part tapped twice is asked for twice, and part 2 of the model goes by the name V-7.
    // The model itself is loaded once and stays, which is why the source of the transition is not
    // destroyed.
    expect(server.requests('PUT record')).toMatchObject([told, told]);
    const stepForward = [{ referringObject: { sourceDestroyed: false } }];
    expect(onTransition.mock.calls).toMatchObject([stepForward, stepForward]);
    expect(openNames()).not.toContain('QuestionForm');
    expect(loadModel).toHaveBeenCalledTimes(1);
  });

  // The three requests are the steps of one tap: fetch the question, read its record, write the
  // part's name. Whichever fails, the question must not be left open on the server.
  test.each(['GET dialogs/*', 'GET record', 'PUT record'])('says so and stays when %s is refused', async (refused) => {
    const { server, onTransition, onError, openNames } = await drawViewer(model(askWhichPart));
    server.faults.refuse(refused, 'Unknown part');
    await tapAndWait(1);
    expect(onError.mock.calls).toMatchObject([[{ type: 'SOFT' }]]);
    expect(onTransition).not.toHaveBeenCalled();
    expect(openNames()).toEqual(['ModelForm']);
  });

  test('does nothing in the next session when a tap is answered then', async () => {
    const { server, store } = await drawViewer(model(askWhichPart));
    const deliver = await holdAnswer(() => tapAndWait(2));
    await act(() => store.sessionStore.logout());
    await act(() => logIn());
    // Empties the log after the new login, so that anything found in it later was caused by the
    // late answer.
    server.log.length = 0;
    await deliver();
    await letAnswersArrive();
    expect(server.log.map(({ method }) => method)).toEqual([]);
  });

  test('stands beside other nodes in its sample document', async () => {
    await drawViewer(sampleDialogOf(sample));
    expect(screen.getByText('Tap a part to open its record')).toBeVisible();
    expect(shownModels()).toHaveLength(1);
  });

  test('hands any other answer to the page', async () => {
    // The answer is an ordinary dialog and not a question, so no part name is written and the page
    // makes the transition.
    const { onTransition, server } = await drawViewer(model(() => open(part('Pump'))));
    await tapAndWait(1);
    expect(onTransition).toHaveBeenCalledTimes(1);
    expect(server.requests('PUT record')).toEqual([]);
  });

  test('without a default action does nothing on a tap', async () => {
    const { server } = await drawViewer(model());
    await tapAndWait(1);
    expect(server.requests('POST actions/*')).toEqual([]);
  });

  // `why` names the case and is also the pattern looked for in the message on screen. The last
  // case loads without an error but has no parts and no bounds, and still has to be explained.
  test.each([
    { why: 'damaged', answer: () => Promise.reject(new Error('broken')) },
    { why: 'compressed', answer: () => Promise.reject(new ModelFault('compressed')) },
    { why: 'connection', answer: () => Promise.reject(new ModelFault('unreachable')) },
    { why: 'not handed it out', answer: () => Promise.reject(new ModelFault('refused', 404)) },
    { why: 'nothing to see', answer: async () => ({ ...station, parts: [], bounds: undefined }) },
  ])('says in its place that a model does not show: $why', async ({ why, answer }) => {
    // Replaces the answer for one load, so the tests that follow get the usual model again.
    loadModel.mockImplementationOnce(answer);
    await drawViewer(model());
    expect(screen.getByText(new RegExp(why))).toBeVisible();
    expect(control('Viewer menu')).toBeUndefined();
  });

  test('shows the model to whoever comes back as it was left, until the dialog ends', async () => {
    const { drawAgain, formStore } = await drawViewer(model());
    // Leaves and returns without ending the dialog. The pose read at the end shows whether the
    // viewer's state was kept: a drag by 30 gives "turn 30 0", a new start plain "isometric".
    const comeBack = async () => {
      screen.unmount();
      await drawAgain();
      await comeToRest();
      return shownView().state.stage.rig.pose;
    };
    act(() => shownView().drag(30, 0));
    expect(await comeBack()).toBe('isometric, turn 30 0');
    expect(loadModel).toHaveBeenCalledTimes(1);
    // Ending the dialog lets go of the kept model, so coming back loads it a second time and
    // starts from the first pose.
    act(() => formStore.sessionStore.removeOpenDialogStore(formStore.dialog.id));
    expect(await comeBack()).toBe('isometric');
    expect(loadModel).toHaveBeenCalledTimes(2);
  });

  test('has a model that was left fetched anew behind what shows, if something was saved since', async () => {
    const note = details({ name: 'Note', mode: 'WRITE', fields: { text: field.text() }, row: { id: 'N' } });
    const hall = form({ name: 'Hall', children: [model(askWhichPart), note] });
    const { drawAgain, formStore, page } = await drawViewer(hall);
    const comeBack = async () => {
      screen.unmount();
      await drawAgain();
      await comeToRest();
      expect(shownView().state.stage.rig.pose).toBe('isometric, turn 30 0');
      return loadModel.mock.calls.length;
    };
    act(() => shownView().drag(30, 0));
    // A tap saves too, in the question it opens, but that must not count as a change: the model is
    // still loaded only once on return.
    await tapAndWait(2);
    expect(await comeBack()).toBe(1);

    // Child 1 is the note. Saving it makes the next return fetch the model again, with the pose
    // kept, while the return after that finds nothing newly saved and stays at two loads.
    await act(() => performWrite({ ...page, dialogStore: formStore.childDialogStores[1]! }));
    expect(await comeBack()).toBe(2);
    expect(await comeBack()).toBe(2);
  });

  test('keeps the properties of the selected part for a viewer that asks, until it is let go', async () => {
    const viz = recordPlatformProps('viz');
    const { onTransition, openNames } = await drawViewer(
      model(() => open(part('Pump'), 'IN_COMPONENT')),
      viz.install,
    );
    // Selecting a part puts a placeholder in the properties, as the answer's dialog has been
    // opened but not yet read.
    await act(async () => viz.props.onSelectionChanged?.('P-101'));
    await letAnswersArrive();
    expect(viz.props.graphicProperties).toMatchObject({ title: 'Loading Properties...', documents: null });

    // Passes the dialog of the latest transition back to the node, as a viewer that wants the
    // properties does. Its record is read, turned into a title and properties, and the dialog is
    // then released, so only the model's form is left open.
    await act(async () => viz.props.onLoadGraphicProperties?.(onTransition.mock.lastCall![0] as { dialogId: string }));
    await letAnswersArrive();
    expect(viz.props.graphicProperties).toEqual({
      title: 'Pump',
      properties: { property: { Pressure: '2.50' } },
      documents: [],
    });
    expect(openNames()).toEqual(['ModelForm']);
    // A selection without a name means that nothing is selected, which removes the properties.
    act(() => viz.props.onSelectionChanged?.());
    expect(viz.props.graphicProperties).toBeUndefined();
  });
});

describe('a dialog whose record describes the model', () => {
  // Pressure occurs twice on purpose. The later row wins, so the expected value is "2 bar".
  const rows = (name: unknown): Row[] => [
    { id: '1', DisplayName: 'Name', Value: String(name) },
    { id: '2', DisplayName: 'Pressure', Value: '1 bar' },
    { id: '3', DisplayName: 'Pressure', Value: '2 bar' },
  ];
  const properties = (name: unknown) =>
    list({
      name: 'Properties',
      fields: { DisplayName: field.text('A'), Value: field.text('B') },
      rows: () => rows(name),
    });
  // A chain of two: the action opens a question, and the answer to that opens the list of
  // properties for the part named in it.
  const ask = () => open(question('P_KMP_OBJECT_GRAPHIC_OID', (moniker) => open(properties(moniker))));
  const shared = {
    name: 'a_ViewerMiroTasken',
    fields: { P_ID: field.text('id'), url: field.text('Address'), P_LOCKS: field.text('cameraLocks') },
    barActions: [action('props', 'GetObjectProperties', ask)],
  };
  // The locks are one text with commas, which the viewer gets as an array under the label and
  // unchanged under the field's name.
  const row = { id: 'R', P_ID: 'Station', url: 'https://files.test/a.glb', P_LOCKS: 'isCenterLocked,isYawAngleLocked' };

  // `targets` is what the action sends along. A record sends none, while a list names the tapped
  // part, T-20, as its target. Of the list's two rows only the first is shown as a model.
  test.each([
    ['details', details({ ...shared, row }), undefined],
    [
      'a list',
      list({ ...shared, rows: () => [row, { ...row, id: 'S', P_ID: 'Other' }] }),
      [{ S_KMP_OBJECT_GRAPHIC_OID: 'T-20' }],
    ],
  ])('as %s shows it, and fetches the properties of a tapped part without leaving', async (_, dialog, targets) => {
    const { server, store, uiStore, onTransition, openNames } = await drawViewer(dialog);
    expect(shownModels()).toEqual(['Station']);
    await tapAndWait(3);
    await letAnswersArrive();
    expect(server.requests('POST actions/props').map(({ body }) => (body as { targets?: unknown }).targets)).toEqual([
      targets,
    ]);
    const fetched = { title: 'T-20', properties: { property: { Pressure: '2 bar' } }, documents: [] };
    // The properties are left in the UI store under the id of the dialog, without a transition and
    // without a further dialog staying open.
    expect(uiStore.getValueForUIObject(store.dialog.id, 'PropertyObject')).toEqual(fetched);
    expect(onTransition).not.toHaveBeenCalled();
    expect(openNames()).toEqual(['a_ViewerMiroTaskenForm']);
    expect(loadModel).toHaveBeenCalledTimes(1);
  });

  test('gives each value under its name and its label, and nothing while the list is empty', async () => {
    const viz = recordPlatformProps('viz');
    const found: Row[] = [];
    const { store } = await drawViewer(list({ ...shared, rows: () => found }), viz.install);
    expect(screen.UNSAFE_queryByType(viz.Component)).toBeNull();
    // The server reads from the same array, so the row added here is found by the refresh.
    found.push(row);
    await act(() => (store as ListDialogStore).refreshList());
    // The row's own id, R, is dropped because the label of P_ID is also "id". The expected value
    // under that name is therefore Station.
    const { id: _, ...byName } = row;
    const byLabel = { id: 'Station', Address: row.url, cameraLocks: ['isCenterLocked', 'isYawAngleLocked'] };
    expect(viz.props.models).toEqual({ ...byName, ...byLabel });

    // Only `home` is set. `fit` has to keep its value, so the new properties are merged and do not
    // replace the old ones.
    act(() => viz.props.onSetLegacyComponentProperties?.({ home: false }));
    expect(viz.props.componentProperties).toMatchObject({ home: false, fit: true });
  });
});

const url = 'https://files.test/a.glb';

test.each([
  { dialog: model(), isLegacyImpl: false },
  {
    dialog: details({ name: 'a_ViewerMiroTasken', fields: { url: field.text('url') }, row: { id: 'R', url } }),
    isLegacyImpl: true,
  },
])('no document names another model or server: %#', async ({ dialog, isLegacyImpl }) => {
  const viz = recordPlatformProps('viz');
  // The document tries to set the models and the kind of viewer, both of which must come from the
  // dialog. Only the width, a matter of layout, gets through.
  const attributes = { models: { kltBaseUri: 'https://elsewhere.test' }, isLegacyImpl: false, width: 300 };
  const quarlDocument = documentOf(dialog.name, { viz: attributes });
  await drawViewer({ ...dialog, view: { ...dialog.view, quarlDocument } as Details['view'] }, viz.install);
  expect(viz.props).toMatchObject({ models: { url }, isLegacyImpl, width: 300 });
  expect(viz.props.models).not.toHaveProperty('kltBaseUri');
});
