import type * as wire from '@/sdk/wire';
import { tag } from '../sample-server/tag';
import type { BenchProperty, Content, Values } from './content';
import { listDocuments } from './listDocuments';
import { toDocument } from './toDocument';

/** What a server would have sent for each screen, by the end of the request's path. */
export const toAnswers: { [Screen in keyof Content]: (content: Content[Screen]) => Record<string, unknown> } = {
  list({ records }) {
    const names = ['title', 'amount', 'state', 'code', 'place', 'due'];
    const columns = names.map((name): wire.Column => ({ type: tag('Column'), propertyName: name, heading: name }));
    const quarlDocument = listDocuments[new URLSearchParams(location.search).get('list') ?? 'compact'];
    const child: wire.Dialog = {
      type: tag('QueryDialog'),
      id: 'child',
      recordDef: definitionsOf(names.map((name) => ({ name, type: name === 'due' ? 'date' : 'text' }))),
      view: { type: tag('List'), id: 'view', columns, fixedColumnCount: 3, quarlDocument },
    };
    const rows = records.map((values, index) => toRecord(values, `r${index}`));
    return { form: formAround(child), records: { type: tag('RecordSet'), records: rows, hasMore: false } };
  },

  details({ properties, record }) {
    const child = details(properties, {
      editable: true,
      commitButtonText: 'Save',
      cancelButtonText: 'Cancel',
      rows: properties.map(toRow),
    });
    const values: Record<string, wire.Property['value']> = { ...record };
    for (const { name } of properties.filter(({ type }) => type === 'choice'))
      values[name] = { type: tag('CodeRef'), code: String(record[name]), description: String(record[name]) };
    return { form: formAround(child), record: toRecord(values), WRITE: { ...child, viewMode: 'WRITE' } };
  },

  document(content) {
    const child = details(propertiesOf(content.record), { quarlDocument: toDocument('view', content) });
    return { form: formAround(child), record: toRecord(content.record) };
  },
};

type Typed = Omit<BenchProperty, 'label'>;

const kinds: Record<Typed['type'], Pick<wire.PropertyDef, 'propertyType' | 'semanticType' | 'format' | 'length'>> = {
  text: { propertyType: 'string', semanticType: 'NAME', length: 255 },
  number: { propertyType: 'int', format: 'int' },
  date: { propertyType: 'string', format: 'date' },
  boolean: { propertyType: 'boolean' },
  choice: { propertyType: 'object', format: 'code-ref' },
};

const propertiesOf = (record: Values) =>
  Object.entries(record).map(([name, value]): Typed => ({ name, type: typeof value === 'number' ? 'number' : 'text' }));

const definitionsOf = (properties: Typed[]): wire.RecordDef => ({
  type: tag('RecordDef'),
  propertyDefs: properties.map(({ name, type }) => ({
    type: tag('PropertyDef'),
    propertyName: name,
    writeAllowed: true,
    writeEnabled: true,
    ...kinds[type],
  })),
});

const details = (properties: Typed[], view: Partial<wire.DetailsView>): wire.Dialog => ({
  type: tag('EditorDialog'),
  id: 'child',
  viewMode: 'READ',
  recordDef: definitionsOf(properties),
  view: { type: tag('Details'), id: 'view', ...view },
});

const formAround = (child: wire.Dialog): wire.Dialog => ({
  type: tag('EditorDialog'),
  id: 'form',
  view: { type: tag('Form'), id: 'form-view' },
  children: [child],
});

const toRow = ({ name, label, type }: BenchProperty): wire.Cell[] => [
  { type: tag('Cell'), values: [{ type: tag('LabelCellValue'), value: label }] },
  {
    type: tag('Cell'),
    values: [
      { type: tag('AttributeCellValue'), propertyName: name, entryMethod: type === 'choice' ? 'DROP_DOWN' : null },
    ],
  },
];

const toRecord = (values: Record<string, wire.Property['value']>, id = '1'): wire.DataRecord => ({
  type: tag('Record'),
  id,
  properties: Object.entries(values).map(([name, value]) => ({ type: tag('Property'), name, value })),
});
