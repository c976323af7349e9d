/*
 * Makes four work packages with their documents, tags and observations as flat lists that refer to
 * each other by id. A document or tag names its package in "workPackage", and an observation names
 * a document or a tag in "subject". The small helpers below fill in the columns that are the same
 * for all rows of a kind. The rows include gaps on purpose of variety: a package without
 * documents, one without tags, and a document without a file.
 */
import { Content, type Row } from '../declare';
import { photos } from '../pictures';

export type Projects = ReturnType<typeof createProjects>;

/** Few documents and tags for each package: a download opens all of a package's tags once for each of its documents. */
export function createProjects() {
  const workPackages: Row[] = [
    workPackage('WP-1', 'Cooling Loop', 'Piping', 'Renew the return line of the cooling tower'),
    workPackage('WP-2', 'Boiler 2', 'Welding', 'Inspect drum and burner'),
    workPackage('WP-3', 'North Fence', 'Civil', 'Mend the gate'),
    workPackage(
      'WP-4',
      'Hydrodesulphurisation Unit Turnaround Preparation',
      'Instrumentation, Electrical',
      'Survey all transmitters of the reactor section and label the cables before the scaffolding goes up',
    ),
  ];
  // The fence has no documents, and the permit no file.
  const documents: Row[] = [
    document('DOC-11', 'WP-1', 'Loop diagram', 'A'),
    document('DOC-21', 'WP-2', 'Drum drawing', 'C'),
    { ...document('DOC-22', 'WP-2', 'Hot work permit', 'B'), file: null },
    document('DOC-41', 'WP-4', 'Cable schedule of the reactor section, with all junction boxes and trays', 'F'),
  ];
  // WP-2 has two tags and WP-4 none, so code that reads a package's tags has to cope with an empty
  // result.
  const tags: Row[] = [
    tag('P-104', 'WP-1', 'Circulation pump', 'Brandt Pumps', 'SN-4711'),
    tag('V-201', 'WP-2', 'Safety valve', 'Lindqvist Flow', 'SN-0815'),
    tag('B-202', 'WP-2', 'Main burner', 'Okada Thermal', 'SN-2207'),
    tag('G-301', 'WP-3', 'Sliding gate', 'Solberg Steel', 'SN-9000'),
  ];
  // One subject is a document and the other a tag. Nothing in the row says which, so an id must
  // not occur in both lists.
  const observations: Row[] = [
    {
      id: 'OB-1',
      subject: 'DOC-21',
      Title: 'Gauge is not drawn',
      Details: 'Next to the lower seam',
      photo: photos.gauge,
    },
    { id: 'OB-2', subject: 'V-201', Title: 'Stiff lever', Details: 'Needs grease', photo: null },
  ];
  return { workPackages, documents, tags, observations };
}

const workPackage = (id: string, Name: string, Disciplines: string, Description: string) => ({
  id,
  Name,
  Disciplines,
  Description,
  Creation_Date: '2026-04-03',
  Last_Update_Date: '2026-11-17',
});

/**
 * The file is a line of text made from the arguments, such as "Loop diagram, revision A" for
 * DOC-11. A caller that wants no file overwrites it after spreading the result.
 */
const document = (id: string, workPackage: string, Title: string, Revision: string) => ({
  id,
  workPackage,
  Name: id,
  Title,
  Revision,
  file: Content.ofText(`${Title}, revision ${Revision}\n`),
});

/**
 * The capitalised parameters become column names through the shorthand, so renaming one also
 * renames the column in the row. The id serves as the name and within the model number: P-104
 * gives "M-P-104".
 */
const tag = (id: string, workPackage: string, Title: string, Manufacturer: string, Serial_number: string) => ({
  id,
  workPackage,
  Name: id,
  Title,
  Revision: 'A',
  Description: Title,
  Area: 'Utilities',
  Classification: 'Mechanical',
  Criticality_Process: 'High',
  Diameter: 0.4,
  Height: 1.2,
  Length: 1.85,
  Weight_Empty: 1250,
  Manufacturer,
  Model_Number: `M-${id}`,
  Serial_number,
  Osi_PI: null,
});
