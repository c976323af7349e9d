/*
 * Builds the answers of a server as plain objects that the device can hold. Small builders for
 * cells, menus, property definitions and views feed editorDialog(), which adds the members that
 * follow from a dialog's name and origin; queryDialog() and redirectionTo() work on its result.
 * canned() then joins a finished answer to the path and body of its request. The order of the
 * spreads decides which value wins: defaults mostly stand first and the caller's members last.
 */
import type * as wire from '@/sdk/wire';

/** A server's answer carries more members than the client reads. */
export type Full<Json> = Json & { [member: string]: unknown };
type Members = Record<string, unknown>;

export interface SessionIds {
  tenantId: string;
  sessionId: string;
}

/**
 * Single quotes keep ${tenantId} and ${sessionId} as literal text, so a path or an answer built
 * with these holds the marks themselves instead of ids.
 */
export const PLACEHOLDERS: SessionIds = { tenantId: '${tenantId}', sessionId: '${sessionId}' };

export const tag = <Kind extends string>(kind: Kind): wire.Tag<Kind> => `mokt.api.dialog.${kind}`;

/** An answer that the device holds, and the request that a server would give it to. */
export function canned<Response>(path: string, RESPONSE: Response, body?: object, ids = PLACEHOLDERS) {
  // Without a body the key BODY is left out altogether, since spreading undefined adds nothing.
  return {
    PATH: `tenants/${ids.tenantId}/sessions/${ids.sessionId}/${path}`,
    ...(body && { BODY: body }),
    RESPONSE,
    // A new deep copy at each call, so a caller may change it while RESPONSE stays as built. JSON
    // drops members that are undefined: a form view without a menu has the key menu in RESPONSE
    // but not in the copy.
    copyOfResponse: (): Response => JSON.parse(JSON.stringify(RESPONSE)),
  };
}

/**
 * Slashes at the end of the base are cut, so a base that ends in two of them still gets just one
 * before the path. With the variable unset the address begins with a slash.
 */
export function resourceAddress(path: string) {
  return `${(process.env.EXPO_PUBLIC_RESOURCE_SERVER_URL ?? '').replace(/\/+$/, '')}/${path}`;
}

interface DialogParts {
  id: string;
  name: string;
  description: string;
  origin: Members;
  definitions: wire.PropertyDef[];
  view: Members & { type: wire.View['type'] };
  dialogMode?: wire.DialogMode;
  viewMode?: wire.ViewMode;
  ids?: SessionIds;
}

/**
 * The five members taken out by name are renamed or reshaped. All others, such as id, description
 * and children, pass through at the end and override the defaults, so dialogMode is READ only if
 * the caller gives none. The name X yields the class XDialog and the view X_view, which
 * selectedViewId has to match. origin needs a DataObject, or domainClassName becomes the text
 * 'undefined'.
 */
export function editorDialog(parts: Full<DialogParts>): Full<wire.Dialog> {
  const { name, origin, definitions, view, ids = PLACEHOLDERS, ...members } = parts;
  return {
    type: tag('EditorDialog'),
    dialogName: name,
    dialogAlias: name,
    dialogMode: 'READ',
    viewMode: 'READ',
    dialogOrigin: origin,
    dialogAliasPath: origin,
    dialogClassName: `${name}Dialog`,
    domainClassName: String(origin.DataObject),
    selectedViewId: `${name}_view`,
    recordDef: { type: tag('RecordDef'), propertyDefs: definitions },
    view: { id: `${name}_view`, name: 'Default', alias: name, ...view },
    ...ids,
    ...members,
  };
}

/**
 * LIST stands before the parts, so a caller can still choose another mode. The type stands after
 * editorDialog(), because it must replace the one set there.
 */
export const queryDialog = (parts: Full<DialogParts>): Full<wire.Dialog> => ({
  ...editorDialog({ dialogMode: 'LIST', ...parts }),
  type: tag('QueryDialog'),
  supportsColumnStatistics: true,
  supportsPositionalQueries: true,
  positionalQueryAbility: 'FULL',
});

/**
 * Takes its members from the finished form, so that the redirection and the dialog it leads to
 * agree in id, names and session. The id goes out twice, as id and as dialogId.
 */
export function redirectionTo(form: Full<wire.Dialog>, dialogDescription: string): Full<wire.DialogRedirection> {
  const { id, dialogName, dialogAlias, dialogMode, viewMode, recordId, tenantId, sessionId, referringObject } = form;
  const { dialogClassName, domainClassName, selectedViewId } = form;
  return {
    type: tag('DialogRedirection'),
    id,
    dialogId: id,
    dialogName,
    dialogAlias,
    dialogType: form.type,
    dialogMode,
    viewMode,
    recordId,
    dialogDescription,
    dialogClassName,
    domainClassName,
    selectedViewId,
    refreshNeeded: false,
    tenantId,
    sessionId,
    referringObject,
  };
}

export const referringDialog = (name: string, members: Members): wire.ReferringObject => ({
  type: tag('ReferringDialog'),
  dialogName: name,
  dialogAlias: name,
  ...members,
});

export const formView = (formLayout: string, menu?: wire.Menu) => ({
  type: tag('Form'),
  title: 'Default',
  formStyle: 'INDIVIDUAL_ROUNDED_RECTANGLES',
  formLayout,
  menu,
});

export const detailsView = (rows: wire.Cell[][], members: Members) => ({
  type: tag('Details'),
  commitButtonText: 'Save',
  cancelButtonText: 'Cancel',
  rows,
  ...members,
});

export const listView = (columnNames: string[], members: Members, headingOf = (name: string) => name) => ({
  type: tag('List'),
  style: 'DEFAULT',
  fixedColumnCount: 3,
  columns: columnNames.map((propertyName) => ({ type: tag('Column'), propertyName, heading: headingOf(propertyName) })),
  ...members,
});

const cell = (value: wire.CellValue): wire.Cell => ({ type: tag('Cell'), values: [value] });

export const labelRow = (value: string) => [cell({ type: tag('LabelCellValue'), value })];

/**
 * Two cells: the label, and the value, which is tied to its property by name. The label serves as
 * tool tip, too.
 */
export const propertyRow = (label: string, propertyName: string, displayLength: number) => [
  ...labelRow(label),
  cell({
    type: tag('AttributeCellValue'),
    propertyName,
    displayLength,
    toolTip: label,
    hint: null,
    entryMethod: null,
    autoFillCapable: false,
    actions: [],
  }),
];

/**
 * Entries for the action bar come ahead of the nested context menu. One entry may stand in both.
 */
export const menu = (entries: wire.Menu[], inActionBar: wire.Menu[] = []): wire.Menu => ({
  type: tag('Menu'),
  id: 'ACTION_BAR',
  label: 'Action Bar',
  visible: false,
  children: [
    ...inActionBar,
    { type: tag('Menu'), id: 'CONTEXT_MENU', label: 'Top Menu', visible: false, children: entries },
  ],
});

export const action = (actionId: string, label: string, icon = 'brisvane.png'): wire.Menu => ({
  type: tag('Menu'),
  id: actionId,
  actionId,
  label,
  visible: true,
  modes: ['READ', 'WRITE'],
  iconUrl: resourceAddress(`images/action/${icon}`),
});

/**
 * Works on a copy, so the same entry can be visible in one place and hidden in another.
 */
export const hidden = (entry: wire.Menu): wire.Menu => ({ ...entry, visible: false });

const onOneRow = { children: [], multiSelectAvailable: false, selectionRequired: true };

export const entries = {
  separator: { type: tag('Menu'), id: 'SEPARATOR', visible: false },
  refresh: action('#refresh', 'Refresh', 'refresh.png'),
  search: action('#search', 'Search/Sort', 'find.png'),
  export: action('export', 'Export', 'export.png'),
  open: { ...action('open', 'Open', 'open.png'), ...onOneRow, offlineMode: 'RETRIEVE' },
  edit: { ...action('edit', 'Edit', 'update.png'), ...onOneRow, offlineMode: 'PERFORM' },
};

const definition = (propertyName: string, members: Partial<wire.PropertyDef>): wire.PropertyDef => ({
  type: tag('PropertyDef'),
  propertyName,
  propertyType: 'string',
  canCauseSideEffects: false,
  upperCaseOnly: false,
  writeAllowed: false,
  writeEnabled: false,
  ...members,
});

/**
 * A date stays a string and differs by its format only, whereas a boolean changes the property
 * type itself.
 */
export const define = {
  text: (name: string, length = 255, semanticType = 'NAME') => definition(name, { semanticType, length }),
  password: (name: string) => definition(name, { semanticType: 'PASSWORD', format: 'password', length: 255 }),
  boolean: (name: string) => definition(name, { propertyType: 'boolean' }),
  date: (name: string) => definition(name, { format: 'date' }),
  picture: (name: string) => definition(name, { semanticType: 'LARGE_PROPERTY', format: 'byte' }),
};

/**
 * The arrow function matters: names.map(define.text) would hand over the position in the list as
 * the length.
 */
export const texts = (...names: string[]) => names.map((name) => define.text(name));

export const writable = (readOnly: wire.PropertyDef) => ({ ...readOnly, writeAllowed: true, writeEnabled: true });

/** A record that does not exist yet has the id null. */
export function record(dialogName: string, id: string | null, values: Record<string, wire.Json>, dates: string[] = []) {
  // Only a name listed in dates gets the format; one listed there without a value adds no
  // property.
  const properties = Object.entries(values).map(([name, value]) => ({
    name,
    format: dates.includes(name) ? 'date' : null,
    annotations: [],
    type: tag('Property'),
    value,
  }));
  return {
    type: tag('Record'),
    id,
    dialogName,
    dialogAlias: dialogName,
    annotations: [],
    properties,
  } as wire.DataRecord;
}

export const pendingWritesOf = (id: string) => ({
  type: tag('ActionParameters'),
  pendingWrites: { type: tag('Record'), id, properties: [] },
});

/** The id that the server gives a record of an entity set. */
export const entityKey = (set: string, key: string) => JSON.stringify({ C: `'${key}'`, N: `${set}(Id='${key}')` });
