/*
 * Opens 3D models and drawings in viewer dialogs and answers a tap on a part with a dialog about
 * that part. A launcher joins a model description with a title, and the description becomes the
 * dialog's view. For a tap, an unseen dialog receives the part's moniker, and its save handler
 * replaces it with the part's details or properties. Those come from the same pump station
 * description that the rendering code exports, looked up by moniker.
 */
import type * as wire from '../../src/sdk/wire';
import { action, details, field, launcher, list, open, openUnseen, type Outcome, replaceWith } from '../declare';
import { CLIENT_ID } from '../rendering/IdentityProvider';
import { pumpStation } from '../rendering/models';
import { tag } from '../tag';

/** Dialogs that show the models of the rendering server at this address. */
export function modelLaunchers(baseUrl: string) {
  const file = (name: string) => publicFile(baseUrl, name);
  // Shared by the models that are reached through the web API. The client id is imported from the
  // identity provider, so both sides use the same one.
  const signedIn = {
    accessProtocol: 'web-api',
    kltBaseUri: baseUrl,
    tibClientId: CLIENT_ID,
    tibRedirectUrl: 'https://acme.example/signed-in',
  };
  // Adds the address of a data service to the model's own, which the drawing below does without.
  const workspace = {
    ...signedIn,
    modelType: 'Parametrics',
    webAPIModelType: 'workspace',
    kltResourceUri: 'workspaces/station',
    qovBaseUri: 'https://data.acme.example/',
    qovResourceUri: 'Workspaces(17)',
  };
  const drawing = { ...signedIn, modelType: 'Edges', webAPIModelType: 'file', kltResourceUri: 'files/drawing' };
  // Must equal the id of the action that vizDialog creates. Models without it still have the
  // action, but not as their default.
  const picks = { defaultActionId: 'pick' };
  // The value is the text 'true', with its type named beside it.
  const flies = { componentProperties: [{ name: 'fly', value: 'true', valueType: 'BOOLEAN' }] };

  return [
    vizLauncher('Pump Station', { ...file('station'), ...picks }),
    vizLauncher('Station Tour', { ...file('station'), ...flies }),
    vizLauncher('Live Station', { ...workspace, ...picks }),
    vizLauncher('Station Drawing', { ...drawing, ...picks }),
    launcher('Station Record', () => open(stationRecord(file('station')))),
    vizLauncher('Whole Plant', file('plant')),
    vizLauncher('Broken Model', file('broken')),
  ];
}

/** What the sample document of the 3D node is shown on. */
export const sampleViz = (baseUrl: string) =>
  vizDialog('Pump Station', { ...publicFile(baseUrl, 'station'), defaultActionId: 'pick' });

/**
 * The base address must end in a slash, since the path is appended directly: 'station' becomes
 * public/station.glb behind it.
 */
const publicFile = (baseUrl: string, name: string) => ({
  url: `${baseUrl}public/${name}.glb`,
  modelType: 'Parametrics',
  accessProtocol: 'file',
});

const vizLauncher = (title: string, model: object) => launcher(title, () => open(vizDialog(title, model)));

/**
 * Shows any model description as a dialog without fields.
 */
function vizDialog(title: string, model: object) {
  // The description is spread after the type, so a type in it would win. The cast is needed
  // because the parameter is a plain object.
  const view = { type: tag('Viz'), ...model } as Partial<wire.View>;
  // The part arrives in two steps: the unseen dialog is opened first, and only its saving leads to
  // the part's dialog.
  const pick = action('pick', 'Open Part', () =>
    askForPart('GRAPHIC_ID_PROP', (moniker) => replaceWith(partDetails(moniker)), { type: tag('VizGraphicId') }),
  );
  // Strips whatever is not a letter, digit or underscore, so 'Pump Station' is named PumpStation.
  const name = title.replace(/\W/g, '');
  return details({ name, title, view, fields: {}, row: { id: 'model' }, actions: [pick] });
}

/** The client writes the tapped part into this dialog, which the user never sees. */
const askForPart = (property: string, onTold: (moniker: string) => Outcome, view?: Partial<wire.View>) =>
  openUnseen(
    details({
      name: 'TappedPart',
      mode: 'WRITE',
      view,
      fields: { [property]: field.text() },
      row: { id: 'part', [property]: null },
      // The property starts as null and is read here under the same name that was used for the
      // field, so both callers get the moniker whatever they call it.
      onSaved: (row) => onTold(row[property] as string),
    }),
  );

/**
 * An unknown moniker gives a usable row, not an error: 'X-1' yields the name 'Unknown part', an
 * empty system and the tag 'X-1'.
 */
function partOf(moniker: string) {
  // The spare pump is switched on so that its parts can be found too.
  const groups = pumpStation({ hasSparePump: true }).flatMap((scene) => scene.groups);
  // Each part takes along the name of its group as its system, which flattening would otherwise
  // lose.
  const all = groups.flatMap(({ name: system, parts }) => parts.map((part) => ({ ...part, system })));
  const { name = 'Unknown part', system = '' } = all.find((part) => part.moniker === moniker) ?? {};
  return { id: moniker, tag: moniker, name, system };
}

function partDetails(moniker: string) {
  const text = (label: string) => field.text(label, { isReadOnly: true });
  const fields = { tag: text('Tag'), name: text('Name'), system: text('System') };
  return details({ name: 'ModelPart', title: `Part ${moniker}`, fields, row: partOf(moniker) });
}

/** The older kind: a marker in the alias, and a record whose labels name the model's members. */
function stationRecord({ url, modelType, accessProtocol }: Record<'url' | 'modelType' | 'accessProtocol', string>) {
  // Passes no view, unlike the pick action above, so the property's name is all that marks this
  // dialog. The answer is a list of properties instead of a details dialog.
  const getProperties = action('getProperties', 'GetObjectProperties', () =>
    askForPart('P_KMP_OBJECT_GRAPHIC_OID', (moniker) => replaceWith(partProperties(moniker))),
  );
  // The labels are data here, not just captions, so they must keep the exact spelling of the
  // model's members.
  return details({
    name: 'Station_ViewerMiroTasken',
    title: 'Station Record',
    fields: {
      P_ID: field.text('id'),
      P_URL: field.text('url'),
      P_TYPE: field.text('modelType'),
      P_PROTOCOL: field.text('accessProtocol'),
    },
    row: { id: 'model', P_ID: 'Station', P_URL: url, P_TYPE: modelType, P_PROTOCOL: accessProtocol },
    barActions: [getProperties],
  });
}

function partProperties(moniker: string) {
  const { name, system } = partOf(moniker);
  // Each label doubles as the row's id, which works because the keys of an object are unique. The
  // rows keep the order written here.
  const rows = Object.entries({ Name: name, Tag: moniker, System: system }).map(([label, value]) => ({
    id: label,
    DisplayName: label,
    Value: value,
  }));
  const fields = { DisplayName: field.text('Property'), Value: field.text('Value') };
  return list({ name: 'PartProperties', fields, rows: () => rows });
}
