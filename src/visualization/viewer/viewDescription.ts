import type { NamedValues } from '@/core/stores/VizStore';
import { ZEMObjectSelection, ZEMSelection, ZEMTransform } from '@/device/view3d/values';
import { hasMembers, safeEntries } from '@/sdk';
import type { LUMProps } from './component/LUMProps';
import { LUM_ENUM } from './LUM_ENUM';
import { askingFirst, type Consents } from './models/askingFirst';
import { LUMModelObject } from './models/LUMModelObject';
import { LUMOKTAAuth } from './models/LUMOKTAAuth';

const { AccessProtocol, ModelType, WEBAPI_MODEL_TYPE } = LUM_ENUM;

/** With `consents`, the user is asked before a sign-in. */
export const createLUMModelObject = (view: NamedValues, consents?: Consents) => [createModelObject(view, consents)];

/** The model of a view description. Other fields than the viewer's own are written onto it as they stand. */
function createModelObject(view: NamedValues, consents?: Consents) {
  const { modelType, accessProtocol, webAPIModelType } = kindOf(view);
  const model = new LUMModelObject(textOf(view.id), textOf(view.title), textOf(view.url), modelType, accessProtocol);
  Object.assign(model, Object.fromEntries(safeEntries(view).filter((field) => counts(field, model))));
  Object.assign(model, { modelType, accessProtocol, webAPIModelType });
  model.selectionIds = selectionsOf(view.selectionIds);
  model.userTransform = transformOf(view.userTransform) ?? model.userTransform;
  if (accessProtocol === AccessProtocol.WEB_API) {
    const client = new LUMOKTAAuth(textOf(view.tibClientId), textOf(view.tibRedirectUrl));
    model.authClient = consents ? askingFirst(client, consents) : client;
  }
  return model;
}

/** Type and protocol as the viewer spells them, whatever letters the description uses. */
export const kindOf = (view: NamedValues) => ({
  modelType: getEnumValue(textOf(view.modelType) || ModelType.PARAMETRICS, ModelType),
  accessProtocol: getEnumValue(textOf(view.accessProtocol) || AccessProtocol.FILE, AccessProtocol),
  webAPIModelType: getEnumValue(textOf(view.webAPIModelType) ?? '', WEBAPI_MODEL_TYPE),
});

/** What says which model it is. A record that describes one may hold much else that changes. */
export const sourceOf = (view: NamedValues) =>
  ['accessProtocol', 'url', 'kltBaseUri', 'kltResourceUri', 'qovBaseUri', 'qovResourceUri'].map((name) => view[name]);

/** The viewer's properties among a view's settings; a later setting wins. No text can stand for a callback or a model. */
export function viewerPropertiesOf(...settings: (NamedValues | undefined)[]): Partial<LUMProps> {
  const properties = settings
    .flatMap((values) => safeEntries(values ?? {}))
    .flatMap(([name, value]) => {
      const read = readers.get(name);
      return read ? [[name, read(value)]] : [];
    });
  return Object.fromEntries(properties);
}

const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : undefined);
const flagOf = (value: unknown) => value === true || value === 'true';
const numberOf = (value: unknown) => (Number.isFinite(Number(value)) ? Number(value) : undefined);

const readAs = (read: (value: unknown) => unknown, names: (keyof LUMProps)[]) =>
  names.map((name) => [name, read] as const);

/** The properties of the default table are missing here, since the table wins. */
const readers = new Map<string, (value: unknown) => unknown>([
  ...readAs(flagOf, ['fly', 'sheets', 'levels', 'hideMenu', 'isSignedIn']),
  ...readAs(numberOf, ['locateRadius', 'mainMenuStyle']),
  ...readAs(textOf, ['language', 'mainMenuTitle', 'crossHairPath', 'userName', 'connectionName']),
]);

/** The member that has this value in any case of letters, or else the value. */
const getEnumValue = (value: string, enumeration: Record<string, string>) =>
  Object.values(enumeration).find((member) => member.toLowerCase() === value.toLowerCase()) ?? value;

/** A server knows no ids, so it names the parts. */
const selectionsOf = (value: unknown) =>
  (Array.isArray(value) ? value : []).flatMap((item: unknown) => {
    if (item instanceof ZEMSelection) return [item];
    const moniker = textOf(hasMembers(item) ? item.moniker : item);
    return moniker ? [new ZEMObjectSelection(moniker)] : [];
  });

function transformOf(value: unknown) {
  if (value instanceof ZEMTransform) return value;
  const isMatrix = Array.isArray(value) && value.length === 16 && value.every((each) => Number.isFinite(each));
  return isMatrix ? new ZEMTransform(value, true) : undefined;
}

/** A field that is empty or of another kind leaves the model's own value. */
function counts([name, value]: [string, unknown], model: LUMModelObject) {
  if (name === 'selectionIds' || name === 'userTransform') return false;
  if (name === 'cameraLocks') return Array.isArray(value) || typeof value === 'string';
  if (typeof Reflect.get(model, name) === 'string') return Boolean(textOf(value));
  return (value ?? '') !== '';
}
