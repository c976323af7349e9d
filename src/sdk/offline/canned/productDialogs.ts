/*
 * Holds ready-made answers for the list of work packages, the details of a field observation, and
 * the forms that say that an observation or an image is not available. For the latter two kinds,
 * one form object feeds both its own answer and the redirection that leads to it, and a further
 * answer gives the record of the child dialog. The number in a path has to be the id of the dialog
 * asked for or, with an action, of the dialog it is run on. All is built once while the module
 * loads, so constants must stand above the calls that use them.
 */
import type * as wire from '@/sdk/wire';
import { observationMarkup, workPackagesMarkup } from './layouts';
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
  PLACEHOLDERS,
  propertyRow,
  queryDialog,
  record,
  redirectionTo,
  referringDialog,
  type SessionIds,
  tag,
  texts,
  writable,
} from './parts';

/**
 * For answers with concrete ids in place of PLACEHOLDERS. They have to be given twice: to canned()
 * for the path, and to the dialog for its own members.
 */
const RECORDED: SessionIds = { tenantId: 'sample', sessionId: '0f3a9c1e5b7d42688a1c0e9d7b5f3a21_1043_17_1' };
const COMMENT = { DataSource: 'FennickRUK', DataObject: 'MobileComment' };
const REFRESH = { globalRefresh: 'true', localRefresh: 'true' };

const observationId = entityKey('FieldObservations', '6GW8004D');
const openLatestFile = action('alias_OpenLatestFile', 'Open Latest File');
const onDocument = { type: tag('ActionParameters'), targets: [entityKey('DocumentRevisions', '6GW7003E')] };

/**
 * Shared by the referring dialogs 9 and 20. dialogAliasPath is a JSON text within the object,
 * hence the stringify() here rather than a nested object.
 */
const showLatest = {
  dialogType: tag('QueryDialog'),
  dialogMode: 'LIST',
  actionId: 'alias_ShowLatest',
  dialogProperties: {
    ...REFRESH,
    dialogAlias: 'Documents_ShowLatest_FORM',
    dialogAliasPath: JSON.stringify({
      Action: 'ShowLatest',
      DataObject: 'Documents',
      DataSource: 'FennickRUK',
      Form: 'FORM',
    }),
  },
};

/**
 * notAvailableForm() is hoisted from below, but its body reads COMMENT and openLatestFile, so this
 * call has to come after those two.
 */
const noComment = notAvailableForm({
  id: '14',
  childId: '16',
  Action: 'CommentNotAvailable',
  description: 'Field Observation Not Available',
  text: 'A Field Observation does not exist for this object.',
  ids: PLACEHOLDERS,
  referringObject: referringDialog('Workpackage_Documents_Documents', {
    ...showLatest,
    dialogId: '9',
    rootDialogName: 'Workpackage_Documents_FORM',
    rootDialogId: '6',
  }),
});

export const MobileComment_CommentNotAvailable_FORM = canned('dialogs/14', noComment);

/**
 * The path names dialog 9, on which the action is run and which is also the referring dialog,
 * while the answer leads to dialog 14.
 */
export const MobileComment_CommentNotAvailable_FORM_REDIRECTION = canned(
  'dialogs/9/actions/alias_ShowLatest',
  redirectionTo(noComment, 'New Run Action'),
  onDocument,
);

export const MobileComment_CommentNotAvailable_RECORD = canned(
  'dialogs/16/record',
  record('MobileComment_CommentNotAvailable', null, {}),
);

const noImage = notAvailableForm({
  id: '37',
  childId: '39',
  Action: 'ImageNotAvailable',
  description: 'Image Not Available',
  text: 'This Field Observation does not have an Image.',
  ids: RECORDED,
  referringObject: referringDialog('MobileComment_Details_Properties', {
    dialogType: tag('EditorDialog'),
    dialogMode: 'READ',
    dialogId: '32',
    rootDialogName: 'MobileComment_Details_FORM',
    rootDialogId: '30',
    actionId: 'alias_OpenLatestFile',
    dialogProperties: REFRESH,
  }),
});

/**
 * undefined stands for the body, so that the ids reach the fourth parameter.
 */
export const MobileComment_ImageNotAvailable_FORM = canned('dialogs/37', noImage, undefined, RECORDED);

/**
 * The tenant stays concrete while the session becomes a mark, in the path as well as in the
 * answer. dialogId is overridden after redirectionTo() has set it to 37, whereas id keeps the 37.
 */
export const MobileComment_ImageNotAvailable_FORM_REDIRECTION = canned(
  'dialogs/32/actions/alias_OpenLatestFile',
  { ...redirectionTo(noImage, 'New Run Action'), sessionId: PLACEHOLDERS.sessionId, dialogId: '${dialogId}' },
  pendingWritesOf(observationId),
  { ...RECORDED, sessionId: PLACEHOLDERS.sessionId },
);

export const MobileComment_ImageNotAvailable_RECORD = canned(
  'dialogs/39/record',
  record('MobileComment_ImageNotAvailable', null, {}),
);

/**
 * Spread first into the form and its child, so both have the same session, description and
 * definitions, while id and name are their own.
 */
const ofObservation = {
  ids: RECORDED,
  description: 'Mobile Comment: Stiff wheel',
  definitions: [define.text('Description'), define.boolean('ZZREPEAT_ACTION_PROPERTY_NAMEZZ'), define.text('Name')],
};

const observation = editorDialog({
  ...ofObservation,
  id: '69',
  name: 'MobileComment_Details_FORM',
  recordId: observationId,
  referringObject: referringDialog('Tag_Details_Documents', { ...showLatest, dialogId: '20' }),
  origin: { ...COMMENT, Form: 'FORM', Detail: 'Details' },
  view: formView('TABS', menu([hidden(openLatestFile), entries.refresh, entries.export], [openLatestFile])),
  children: [
    editorDialog({
      ...ofObservation,
      id: '71',
      name: 'MobileComment_Details_Properties',
      origin: { ...COMMENT, PropertySection: 'Properties', Detail: 'Details' },
      view: detailsView([propertyRow('Name', 'Name', 255), propertyRow('Description', 'Description', 255)], {
        title: 'Latest Comment',
        editable: false,
        yarrowMarkup: observationMarkup,
        menu: menu([hidden(openLatestFile), entries.refresh], [openLatestFile]),
      }),
    }),
  ],
});

export const MobileComment_Details_FORM = canned('dialogs/69', observation, undefined, RECORDED);

export const MobileComment_Details_FORM_REDIRECTION = canned(
  'dialogs/20/actions/alias_ShowLatest',
  redirectionTo(observation, ofObservation.description),
  onDocument,
  RECORDED,
);

/**
 * Belongs to the child 71, whose name it repeats. Its id is the one that the form gives as
 * recordId.
 */
export const MobileComment_Details_RECORD = canned(
  'dialogs/71/record',
  record('MobileComment_Details_Properties', observationId, {
    Details: 'Needs grease',
    ZZREPEAT_ACTION_PROPERTY_NAMEZZ: true,
    Title: 'Stiff wheel',
  }),
  undefined,
  RECORDED,
);

const PACKAGES = { DataSource: 'RUKLocal', DataObject: 'Workpackage', Query: 'General' };

/**
 * The order of the columns, which does not depend on the order of the definitions in packageList.
 * Each name here has its definition there.
 */
const PACKAGE_COLUMNS = [
  'Id',
  'Classification',
  'Creation_User',
  'Config',
  'Contract',
  'Description',
  'Creation_Date',
  'Disciplines',
  'Name',
  'Organizations',
  'Owning_Group',
  'UID',
  'Last_Update_Date',
];

/**
 * Open and Edit stand in both the action bar and the context menu. The footer of the markup names
 * alias_Scan, which is a hidden entry here.
 */
const packageMenu = menu(
  [
    entries.open,
    entries.edit,
    hidden(action('alias_Open', 'Set Session And Open')),
    hidden(action('alias_Scan', 'Scan')),
    action('alias_AddToBriefcase', 'Add To Briefcase'),
    entries.refresh,
    entries.search,
    entries.export,
  ],
  [entries.open, entries.edit],
);

/**
 * Headings are the names with spaces: Last_Update_Date becomes Last Update Date. That takes
 * replaceAll(), as there are two underscores.
 */
const packageList = queryDialog({
  id: '2',
  name: 'Workpackage_General',
  description: 'Work Packages',
  refreshNeeded: false,
  origin: PACKAGES,
  definitions: [
    ...texts('Disciplines', 'Owning_Group', 'Description', 'Config', 'Name', 'UID'),
    ...texts('Creation_User', 'Classification', 'Organizations'),
    define.date('Creation_Date'),
    define.date('Last_Update_Date'),
    ...texts('Id', 'Contract'),
  ],
  view: listView(PACKAGE_COLUMNS, { yarrowMarkup: workPackagesMarkup, menu: packageMenu }, (name) =>
    name.replaceAll('_', ' '),
  ),
});

/**
 * title: undefined overrides the title that formView() sets, so the key is gone from a copy of the
 * response.
 */
export const Offline_General_FORM = canned(
  'dialogs/1',
  editorDialog({
    id: '1',
    name: 'Workpackage_General_FORM',
    description: 'Work Packages',
    recordId: 'Workpackage:General',
    refreshNeeded: false,
    referringObject: { type: tag('ReferringWorkbench'), workbenchId: 'RUKWorkbenchLOCAL', actionId: 'WorkPackages' },
    origin: { ...PACKAGES, Form: 'FORM' },
    definitions: [],
    view: { ...formView('TOP_DOWN'), title: undefined },
    children: [packageList],
  }),
);

interface NotAvailable {
  id: string;
  childId: string;
  Action: string;
  description: string;
  text: string;
  ids: SessionIds;
  referringObject: wire.ReferringObject;
}

/**
 * Builds a form and its one child from the same Action: CommentNotAvailable names the child
 * MobileComment_CommentNotAvailable, and the form the same with _FORM. What the destructuring
 * leaves in form, namely id, description, ids and referringObject, goes to the outer dialog as it
 * is; the child takes only the id, as its root, and the ids of the session.
 */
function notAvailableForm({ childId, Action, text, ...form }: NotAvailable) {
  const name = `MobileComment_${Action}`;
  const hiddenActions = [
    openLatestFile,
    action('alias_CommentNotAvailable', 'Field Observation Not Available'),
    action('alias_ImageNotAvailable', 'Image Not Available'),
  ].map(hidden);
  // One menu object serves the form and the child, so a change to it shows in both.
  const formMenu = menu([...hiddenActions, entries.separator, entries.refresh]);
  const child = editorDialog({
    id: childId,
    name,
    description: '',
    dialogMode: 'CREATE',
    viewMode: 'WRITE',
    rootDialogName: `${name}_FORM`,
    rootDialogId: form.id,
    ids: form.ids,
    origin: { ...COMMENT, Action },
    definitions: [],
    view: detailsView([labelRow(text)], { editable: true, commitButtonText: 'Continue', menu: formMenu }),
  });
  // recordId is the text 'null' here, whereas the record of the child has a real null as its id.
  // viewMode keeps the default READ; only the child says WRITE.
  return editorDialog({
    ...form,
    name: `${name}_FORM`,
    dialogMode: 'CREATE',
    recordId: 'null',
    origin: { ...COMMENT, Form: 'FORM', Action },
    definitions: [writable(define.text('actionName', 40))],
    view: formView('FLOWING', formMenu),
    children: [child],
  });
}
