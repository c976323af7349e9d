import type * as wire from '../../src/sdk/wire';
import type { Content } from './Content';

export type Value = wire.Property['value'] | Content;
export type Values = Record<string, Value>;
/** A stored record. Dialogs hold it by reference, so what one of them saves shows in all. */
export type Row = Values & { id: string };

export interface Field {
  /** Without a label the property is in the record, but has no row or column. */
  label?: string;
  definition: Omit<wire.PropertyDef, 'type' | 'propertyName'>;
  cell?: Partial<wire.AttributeCellValue>;
  isReadOnly?: boolean;
  isRequired?: boolean;
  choices?: Value[] | ((values: Values) => Value[]);
  /** Gives the values that follow from a change of this one. */
  sideEffects?: (values: Values) => Values;
  actions?: Action[];
  annotate?: (row: Row) => Annotations;
}

export type Fields = Record<string, Field>;
export type Annotations = Record<string, string>;

export interface Action {
  id: string;
  label: string;
  /** Absent for what the client does itself, such as "#refresh", and for a submenu. */
  perform?: (context: ActionContext) => Outcome | Promise<Outcome>;
  menu?: Partial<wire.Menu>;
  children?: Action[];
}

export interface ActionContext {
  /** The chosen rows of a list, or the one row of a details dialog. */
  rows: Row[];
  /** The unsaved edits of a details dialog. */
  edits: Values;
}

/** What an action leads to. `ends` destroys the dialog acted on, `refresh` has it read again. */
export type Outcome = { ends?: boolean; refresh?: boolean } & (
  | { kind: 'nothing' }
  | { kind: 'ownForm' }
  | { kind: 'dialog'; form: Form; displayHint?: string }
  | { kind: 'web'; url: string }
  | { kind: 'content'; fileName: string; content: Content }
);

export interface Declaration {
  /** The dialog's name and alias, and the id under which the documents of its view are stored. */
  name: string;
  title?: string;
  actions?: Action[];
  barActions?: Action[];
  /** Further members of the view: markup, a document, or another `type` such as a calendar's. */
  view?: Partial<wire.View>;
  /** The views that the user can choose instead. */
  otherViews?: (Partial<wire.View> & wire.ViewDescriptor)[];
  /** Further members of the dialog. */
  dialog?: Partial<wire.Dialog>;
}

export interface RecordsDeclaration extends Declaration {
  fields: Fields;
  annotate?: (row: Row) => Annotations;
  /** Sees a row as it would be saved, and throws a `Refusal` to prevent that. */
  check?: (row: Row) => void;
}

export interface Details extends RecordsDeclaration {
  kind: 'details';
  row: Row;
  mode?: wire.ViewMode;
  /** Without an outcome the dialog stays, in read mode. */
  onSaved?: (row: Row) => Outcome | void;
  /** Without an outcome the dialog stays, in read mode. */
  onCancelled?: () => Outcome | void;
}

export interface List extends RecordsDeclaration {
  kind: 'list';
  rows: () => Row[];
  defaultActionId?: string;
  isEditable?: boolean;
  offlineMode?: wire.ListOfflineMode;
  /** Of the record to which the rows belong. */
  recordId?: string;
}

export interface Form extends Declaration {
  kind: 'form';
  layout?: string;
  children: (Details | List | Form)[];
}

export interface Launcher {
  id: string;
  name: string;
  launch: () => Outcome | Promise<Outcome>;
  tile?: Partial<wire.WorkbenchAction>;
}

export interface Workbench {
  id: string;
  name: string;
  launchers: Launcher[];
  offlineCapable?: boolean;
}

export interface User {
  id: string;
  password: string;
  passwordState?: 'expired' | 'expiring';
}

export interface Tenant {
  id: string;
  name: string;
  users: User[];
  workbenches: Workbench[];
  capabilities: Partial<wire.TenantCapabilities>;
  properties: Record<string, string>;
  /** Ids of launchers. */
  initialAction?: string;
  notificationsAction?: string;
  /** Stored Quarl documents by the name of their dialog, then by their own. A view shows the one stored last. */
  documents: Map<string, Map<string, wire.Json>>;
}
