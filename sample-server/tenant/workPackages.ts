/*
 * Opens work packages with their documents and tags, and the observations written about these.
 * From the package list the path leads to `openContents`, which shows one kind of content as the
 * `contents` table describes it, and on to a file, a tag or an observation. Observations are
 * appended to a shared array and found again by the id of their subject. Where a file or an
 * observation is missing, a notice opens instead.
 */
import {
  action,
  close,
  Content,
  details,
  download,
  field,
  type Fields,
  fills,
  form,
  list,
  offlineLauncher,
  open,
  type Outcome,
  type Row,
  rowAction,
  shows,
} from '../declare';
import type { Projects } from './createProjects';

/** The dialogs for which the app has pages of its own. It knows them by their names, so these must stay as they are. */
export const workPackageLaunchers = (data: Projects) => [
  offlineLauncher('Work Packages', () =>
    openForm('Workpackage_General', 'Work Packages', [
      list({
        name: 'Workpackage_General',
        offlineMode: 'EXPLICIT',
        fields: { ...packageFields, ...texts('Disciplines') },
        rows: () => data.workPackages,
        defaultActionId: 'open',
        actions: [shows(rowAction('open', 'Open', (row) => openContents(data, row, 'Documents')))],
      }),
    ]),
  ),
];

/**
 * Each name becomes both key and label: `texts('Area')` gives `{ Area: field.text('Area') }`.
 */
const texts = (...names: string[]): Fields => Object.fromEntries(names.map((name) => [name, field.text(name)]));

const packageFields = {
  ...texts('Name', 'Description'),
  Creation_Date: field.date('Created'),
  Last_Update_Date: field.date('Updated'),
};

const tagFields = {
  ...texts('Name', 'Description', 'Area', 'Classification', 'Criticality_Process'),
  ...texts('Manufacturer', 'Model_Number', 'Serial_number', 'Osi_PI'),
  Diameter: field.decimal('Diameter'),
  Height: field.decimal('Height'),
  Length: field.decimal('Length'),
  Weight_Empty: field.integer('Weight'),
};

/**
 * The suffix keeps the form's name apart from its child's: "Tag_Details" opens as
 * "Tag_Details_FORM".
 */
const openForm = (name: string, title: string, children: Parameters<typeof form>[0]['children']) =>
  open(form({ name: `${name}_FORM`, title, children }));

/**
 * Holds all that differs between the two kinds. Each `tab` points to the other kind, so its action
 * switches back and forth, and `as const` keeps `kind` narrow enough to serve as a key of this
 * table.
 */
const contents = {
  Documents: {
    rowsIn: (data: Projects) => data.documents,
    // The unused first parameter keeps the signature the same as that of `openTag`, as
    // `openContents` calls either one with the data and the row.
    openRow: (_: Projects, row: Row) => openFile(`${row.id}.txt`, row.file, 'Files_FileNotAvailable'),
    creator: 'Documents_CreateComment',
    tab: { id: 'alias_ShowTags', kind: 'Tags' },
  },
  Tags: {
    rowsIn: (data: Projects) => data.tags,
    openRow: openTag,
    creator: 'Tag_CreateComment',
    tab: { id: 'alias_ShowDocs', kind: 'Documents' },
  },
} as const;

function openContents(data: Projects, workPackage: Row, kind: keyof typeof contents): Outcome {
  const { rowsIn, openRow, creator, tab } = contents[kind];
  // For "Tags" this gives the form "Workpackage_Tags_FORM", the details
  // "Workpackage_Tags_Properties" and the list "Workpackage_Tags_Tags".
  const name = `Workpackage_${kind}`;
  return openForm(name, `${kind}: ${workPackage.Name as string}`, [
    details({ name: `${name}_Properties`, fields: packageFields, row: workPackage }),
    list({
      name: `${name}_${kind}`,
      offlineMode: 'IMPLICIT',
      fields: texts('Name', 'Title', 'Revision'),
      // Rows point to their package by id, and the filter runs again whenever the list reads its
      // rows.
      rows: () => rowsIn(data).filter((row) => row.workPackage === workPackage.id),
      defaultActionId: 'open',
      actions: [
        shows(rowAction('open', 'Open', (row) => openRow(data, row))),
        fills(rowAction('alias_CreateComment', 'New Observation', (row) => createObservation(data, row, creator))),
        shows(rowAction('alias_ShowLatest', 'Latest Observation', (row) => openLatestObservation(data, row))),
        shows(action(tab.id, tab.kind, () => openContents(data, workPackage, tab.kind))),
      ],
    }),
  ]);
}

function openTag(data: Projects, tag: Row) {
  // A document is tied to the package and not to the tag, so two tags of one package list the same
  // documents.
  const rows = () => data.documents.filter((row) => row.workPackage === tag.workPackage);
  return openForm('Tag_Details', 'Tag', [
    details({ name: 'Tag_Details_Properties', fields: tagFields, row: tag }),
    list({ name: 'Tag_Details_Documents', fields: texts('Name'), rows }),
  ]);
}

/**
 * `name` comes from the `creator` of the kind, so documents and tags get differently named dialogs
 * with the same fields.
 */
function createObservation({ observations }: Projects, subject: Row, name: string) {
  return openForm(name, 'New Observation', [
    details({
      name,
      mode: 'WRITE',
      fields: {
        P_NAME: field.text('Title', { isRequired: true }),
        P_DESCRIPTION: field.textBlock('Details'),
        P_IMAGE: field.picture('Image'),
      },
      row: { id: 'null', P_NAME: '', P_DESCRIPTION: '' },
      // Renames the values to the keys that the observation's details show. The defaults stand in
      // for undefined only, so a null passes through.
      onSaved({ P_NAME: Title = '', P_DESCRIPTION: Details = '', P_IMAGE: photo = null }) {
        // The first observation becomes OB-1. Numbering by length keeps ids unique only while
        // nothing is removed from the array.
        observations.push({ id: `OB-${observations.length + 1}`, subject: subject.id, Title, Details, photo });
        return close();
      },
      onCancelled: close,
    }),
  ]);
}

function openLatestObservation({ observations }: Projects, subject: Row) {
  // New observations are pushed to the end, so the last match is the latest.
  const row = observations.findLast((observation) => observation.subject === subject.id);
  if (!row) return notAvailable('MobileComment_CommentNotAvailable');
  // Anything but a PNG is named jpg. Without a photo the ending has no effect, since `openFile`
  // then shows the notice.
  const ending = row.photo instanceof Content && row.photo.contentType === 'image/png' ? 'png' : 'jpg';
  const openPhoto = () => openFile(`${row.id}.${ending}`, row.photo, 'MobileComment_ImageNotAvailable');
  return openForm('MobileComment_Details', 'Observation', [
    details({
      name: 'MobileComment_Details_Properties',
      fields: { Title: field.text('Title'), Details: field.textBlock('Details') },
      row,
      barActions: [shows(action('alias_OpenLatestFile', 'Open Image', openPhoto))],
    }),
  ]);
}

/**
 * `content` may be anything a row holds. Only a `Content` is downloaded, and `otherwise` names the
 * notice for the rest.
 */
const openFile = (fileName: string, content: unknown, otherwise: string) =>
  content instanceof Content ? download(fileName, content) : notAvailable(otherwise);

/**
 * Write mode without fields leaves a page with just a message title and a "Continue" button.
 * Saving and cancelling both close it.
 */
const notAvailable = (name: string) =>
  openForm(name, 'Not Available', [
    details({
      name,
      mode: 'WRITE',
      fields: {},
      row: { id: 'null' },
      view: { commitButtonText: 'Continue' },
      onSaved: close,
      onCancelled: close,
    }),
  ]);
