import { TypeNames } from '@/sdk/TypeNames';
import { safeEntries } from '@/sdk/values/objects';
import { toDialog } from './dialogs/toDialog';
import { Property } from './records/Property';
import { PropertyDef } from './records/PropertyDef';
import { Record } from './records/Record';
import { RecordDef } from './records/RecordDef';
import { RecordSet } from './records/RecordSet';
import { toSideEffectsResponse } from './records/SideEffectsResponse';
import { toRedirection } from './Redirection';
import { AppWindow } from './session/AppWindow';
import { Session } from './session/Session';
import { Workbench } from './session/Workbench';
import { WorkbenchAction } from './session/WorkbenchAction';
import { tagOf } from './tagOf';
import { fromWireValue } from './values/fromWireValue';
import { Menu } from './views/Menu';
import { toView, viewKinds } from './views/toView';

export const DefaultModelUtil = { jsonToModel };

/** Each converter takes the wire object of its tag, and converts that object's parts by their place, tagged or not. */
type Converter = (json: never) => unknown;

const converters = new Map<string | undefined, Converter>([
  [TypeNames.SessionTypeName, Session.fromJSON],
  [TypeNames.AppWindowTypeName, AppWindow.fromJSON],
  [TypeNames.WorkbenchTypeName, Workbench.fromJSON],
  ['mokt.api.dialog.WorkbenchAction', WorkbenchAction.fromJSON],
  [TypeNames.DialogRedirectionTypeName, toRedirection],
  [TypeNames.WebRedirectionTypeName, toRedirection],
  [TypeNames.ContentRedirectionTypeName, toRedirection],
  [TypeNames.WorkbenchRedirectionTypeName, toRedirection],
  [TypeNames.NullRedirectionTypeName, toRedirection],
  [TypeNames.DialogTypeName, toDialog],
  [TypeNames.EditorDialogTypeName, toDialog],
  [TypeNames.QueryDialogTypeName, toDialog],
  ...[...viewKinds.keys()].map((tag) => [tag, toView] as const),
  ['mokt.api.dialog.Menu', Menu.fromJSON],
  ['mokt.api.dialog.RecordDef', RecordDef.fromJSON],
  ['mokt.api.dialog.PropertyDef', PropertyDef.fromJSON],
  ['mokt.api.dialog.RecordSet', RecordSet.fromJSON],
  [TypeNames.SideEffectsResponse, toSideEffectsResponse],
  [TypeNames.RecordTypeName, Record.fromJSON],
  [TypeNames.PropertyTypeName, Property.fromJSON],
  [TypeNames.CodeRefTypeName, fromWireValue],
  [TypeNames.ObjectRefTypeName, fromWireValue],
  [TypeNames.LargePropertyTypeName, fromWireValue],
]);

/** The model of a wire value, which stays untouched. What has no model passes through, with its parts converted. */
function jsonToModel(json: unknown): unknown {
  if (typeof json !== 'object' || json === null) return json;
  if (Array.isArray(json)) return json.map(jsonToModel);
  const convert = converters.get(tagOf(json));
  if (convert) return convert(json as never);
  return Object.fromEntries(safeEntries(json).map(([name, value]) => [name, jsonToModel(value)]));
}
