/*
 * Holds the canned answers for the download manager: its form with two lists, the form that asks
 * for an offline password, and the redirections and records that go with them. Dialogs are built
 * from the inside out, children before the form that holds them, because the constants are
 * evaluated in order. The exports at the end then pair a request path with an answer, and some
 * with a request body as well. The ids in those paths and in the dialogs refer to one another, so
 * a change to one must be made in the others.
 */
import type * as wire from '@/sdk/wire';
import {
  action,
  canned,
  define,
  detailsView,
  editorDialog,
  entityKey,
  entries,
  formView,
  hidden,
  labelRow,
  listView,
  menu,
  pendingWritesOf,
  propertyRow,
  queryDialog,
  record,
  redirectionTo,
  referringDialog,
  tag,
  texts,
  writable,
} from './parts';

const BRIEFCASE = { DataSource: 'BriefcaseMetadata', DataObject: 'Briefcase' };
/**
 * Used both as a definition and as a key of the details record, which must be the same string for
 * the value to be found.
 */
const REPEAT_ACTION = 'ZZREPEAT_ACTION_PROPERTY_NAMEZZ';

/**
 * Shared by the details, the manager form and, hidden, the password menu. The first two entries
 * have the same label, and the first is hidden, so one "Go Offline" shows.
 */
const modeActions = [
  hidden(action('alias_PromptOfflineInfo', 'Go Offline')),
  action('alias_EnterOfflineMode', 'Go Offline'),
  action('alias_ExitOfflineMode', 'Go Online'),
  action('alias_ClearBriefcaseContents', 'Clear Briefcase Contents'),
];

/**
 * Must repeat the name and id of `manager` below. They can't be read from it, as the children are
 * built first.
 */
const inManager = { rootDialogName: 'Download_Manager_FORM', rootDialogId: '8' };

const briefcaseDefinitions = [
  define.password('password'),
  define.text('briefcaseid', 256),
  define.boolean('online'),
  define.boolean(REPEAT_ACTION),
];

/**
 * Inside `ToQuery` the `DataObject` follows the spread and so replaces "Briefcase", while the
 * outer one keeps it. For the first list this gives DataSource "BriefcaseMetadata", DataObject
 * "Workpackage" and Query "Workpackages".
 */
const listOrigin = (QuerySection: string, DataObject: string, Query: string) => ({
  ...BRIEFCASE,
  Detail: 'Briefcase',
  QuerySection,
  ToQuery: { ...BRIEFCASE, DataObject, Query },
});

/**
 * The id 10 comes back in the paths of the details record and of the action that opens the
 * password form, and as the referring dialog of that form.
 */
const details = editorDialog({
  ...inManager,
  id: '10',
  name: 'Download_Manager_Details',
  description: 'Briefcase: 1',
  origin: { ...BRIEFCASE, PropertySection: 'Details', Detail: 'Briefcase' },
  definitions: briefcaseDefinitions,
  view: detailsView([propertyRow('online', 'online', 1), propertyRow('password', 'password', 255)], {
    editable: false,
    menu: menu([...modeActions, entries.refresh]),
  }),
});

/**
 * The view names its columns by the definitions above it. The order on screen is that of the view,
 * so the two lists may differ in order but not in names.
 */
const selectedItems = queryDialog({
  ...inManager,
  id: '11',
  name: 'Download_Manager_SelectedItems',
  description: 'Workpackage',
  origin: listOrigin('Workpackages', 'Workpackage', 'Workpackages'),
  definitions: [
    ...texts('name', 'workpackageid', 'description'),
    define.date('creation_date'),
    define.text('disciplines'),
    define.date('last_update_date'),
  ],
  view: listView(['workpackageid', 'description', 'name', 'disciplines', 'creation_date', 'last_update_date'], {
    title: 'Workpackage',
    defaultActionId: 'open',
    menu: menu([entries.refresh, entries.search, entries.export, entries.open, entries.edit]),
  }),
});

const queuedItems = queryDialog({
  ...inManager,
  id: '12',
  name: 'Download_Manager_QueuedItems',
  description: 'Mobile Comment',
  origin: listOrigin('MobileComments', 'MobileComment', 'MobileComment'),
  definitions: [
    ...texts('workpackageid', 'tagid', 'name', 'description', 'documentid', 'mobilecommentid'),
    define.picture('picture'),
    define.text('status'),
  ],
  view: listView(
    ['mobilecommentid', 'workpackageid', 'documentid', 'tagid', 'name', 'description', 'picture', 'status'],
    {
      title: 'Mobile Comment',
      defaultActionId: 'open',
      menu: menu([
        action('delete', 'Delete', 'delete.png'),
        entries.refresh,
        entries.search,
        entries.export,
        action('alias_RemoveEditedRecord', 'RemoveItem'),
        entries.open,
      ]),
    },
  ),
});

const manager = editorDialog({
  id: '8',
  name: 'Download_Manager_FORM',
  description: 'Briefcase',
  recordId: '1',
  referringObject: { type: tag('ReferringWorkbench'), workbenchId: 'RUKWorkbench', actionId: 'Briefcase' },
  origin: { ...BRIEFCASE, Form: 'FORM', Detail: 'Briefcase' },
  definitions: briefcaseDefinitions,
  view: formView('TABS', menu([...modeActions, entries.refresh, entries.export])),
  children: [details, selectedItems, queuedItems],
});

/**
 * The mode actions stay in the menu but are hidden while the password is asked for, which leaves
 * the refresh entry to show.
 */
const passwordMenu = menu([...modeActions.map(hidden), entries.separator, entries.refresh]);

/**
 * The two passwords are marked writable; the user id and the online status are not. Form and
 * details share these definitions, so a field changed here changes in both.
 */
const passwordDefinitions = [
  writable(define.password('P_PASSWORD')),
  define.text('P_USERID', 40, 'DESCRIPTION'),
  define.boolean('P_ONLINE'),
  writable(define.password('P_PASSWORD_CONFIRM')),
];

/**
 * Belongs to the form with the id 13, whose name and id are repeated here because that form is
 * built after it.
 */
const passwordDetails = editorDialog({
  id: '15',
  name: 'Briefcase_EnterOfflineMode',
  description: 'New Go Offline',
  dialogMode: 'CREATE',
  viewMode: 'WRITE',
  rootDialogName: 'Download_Manager_EnterOfflineMode_FORM',
  rootDialogId: '13',
  origin: { ...BRIEFCASE, Action: 'EnterOfflineMode' },
  definitions: passwordDefinitions,
  view: detailsView(
    [
      labelRow('Going offline will automatically download your selected Work Packages and disconnect.'),
      labelRow('Please enter a password to use when logging on in offline mode'),
      propertyRow('Offline User ID', 'P_USERID', 40),
      propertyRow('Offline Password', 'P_PASSWORD', 255),
      propertyRow('Confirm Offline Password', 'P_PASSWORD_CONFIRM', 255),
      propertyRow('Online Status', 'P_ONLINE', 5),
    ],
    { editable: true, menu: passwordMenu },
  ),
});

/**
 * Creates a record that does not exist yet, hence the record id "null" as a string, which
 * `recordIdsIn` leaves out. The form defines `actionName` in addition to the shared fields, and
 * the details have no row for it.
 */
const passwordForm = editorDialog({
  id: '13',
  name: 'Download_Manager_EnterOfflineMode_FORM',
  description: 'Default',
  dialogMode: 'CREATE',
  recordId: 'null',
  referringObject: referringDialog('Download_Manager_Details', {
    ...inManager,
    dialogId: '10',
    dialogType: tag('EditorDialog'),
    dialogMode: 'READ',
    dialogProperties: {},
    actionId: 'alias_EnterOfflineMode',
  }),
  origin: { ...BRIEFCASE, Form: 'FORM', Action: 'EnterOfflineMode' },
  definitions: [...passwordDefinitions, writable(define.text('actionName', 40))],
  view: formView('FLOWING', passwordMenu),
  children: [passwordDetails],
});

export const Download_Manager_FORM = canned('dialogs/1', manager);

/**
 * The empty object matches the body that `performLauncher` posts when it runs a launcher.
 */
export const Download_Manager_FORM_REDIRECTION = canned(
  'workbenches/RUKWorkbench/actions/Briefcase',
  redirectionTo(manager, 'Briefcase: 1'),
  {},
);

export const Download_Manager_Details_RECORD = canned(
  'dialogs/10/record',
  record('Download_Manager_Details', '1', { password: null, briefcaseid: '1', online: true, [REPEAT_ACTION]: true }),
);

export const Download_Manager_EnterOfflineMode_FORM = canned('dialogs/13', passwordForm);

export const Download_Manager_EnterOfflineMode_REDIRECTION = canned(
  'dialogs/10/actions/alias_EnterOfflineMode',
  redirectionTo(passwordForm, 'New Run Action'),
  pendingWritesOf('1'),
);

/**
 * The record id is null, as nothing has been saved yet. The keys must match `passwordDefinitions`,
 * and the passwords start out empty.
 */
export const Download_Manager_EnterOfflineMode_RECORD = canned(
  'dialogs/15/record',
  record('Briefcase_EnterOfflineMode', null, {
    P_PASSWORD: '',
    P_USERID: 'ann',
    P_ONLINE: true,
    P_PASSWORD_CONFIRM: '',
  }),
);

/**
 * Kept as constants because each key serves as the id of a row and again as a property in it. The
 * package key also links the comment to its work package.
 */
const packageId = entityKey('Workpackages', '6GW7000A');
const commentId = entityKey('MobileComments', '6GW8001B');

/**
 * The last argument names the two properties that hold dates. Their values are written as year,
 * month and day.
 */
export const Download_Manager_SelectedItems_RECORDS = listOfOne(
  selectedItems,
  record(
    'Download_Manager_SelectedItems',
    packageId,
    {
      name: 'Cooling loop',
      workpackageid: packageId,
      description: 'Renew the cooling loop',
      creation_date: '2024-04-03',
      disciplines: null,
      last_update_date: '2025-01-17',
    },
    ['creation_date', 'last_update_date'],
  ),
);

export const Download_Manager_QueuedItems_RECORDS = listOfOne(
  queuedItems,
  record('Download_Manager_QueuedItems', commentId, {
    workpackageid: packageId,
    tagid: entityKey('Tags', '6GW7002C'),
    name: 'Stiff wheel',
    description: 'Needs grease',
    documentid: null,
    mobilecommentid: commentId,
    picture: null,
    status: null,
  }),
);

/**
 * A function declaration, so the constants above can call it before it appears. The path comes
 * from the dialog's id: `selectedItems` gives "dialogs/11/records". With `hasMore` false, the
 * single row is the whole list.
 */
function listOfOne({ id, dialogName, dialogAlias }: wire.Dialog, row: wire.DataRecord) {
  return canned(
    `dialogs/${id}/records`,
    { type: tag('RecordSet'), dialogName, dialogAlias, defaultActionId: null, hasMore: false, records: [row] },
    { type: tag('QueryParameters'), fetchDirection: 'FORWARD', fetchMaxRecords: 50, fromRecordId: row.id },
  );
}
