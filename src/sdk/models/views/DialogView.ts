import { indexBy } from '@/sdk/models/indexBy';
import { TypeNames } from '@/sdk/TypeNames';
import { AttributeCellValue } from './AttributeCellValue';
import type { Cell } from './Cell';
import type { CellValue } from './CellValue';
import type { Column } from './Column';
import type { Menu } from './Menu';

const columnNamed = indexBy<Column>((column) => column.propertyName);
const lastNames = new WeakMap<Cell[][], string | undefined>();

/** What a dialog shows. Members that only one kind of view fills are empty in the others. */
export class DialogView {
  type = '';
  id = '';
  persistentId?: string;
  name?: string;
  alias?: string;
  title?: string;
  style?: string;
  menu?: Menu;
  children?: DialogView[];
  defaultActionId?: string;
  refreshTimerInMillis?: number;
  yarrowMarkup?: string;
  folvoMarkup?: string;
  /** The dialog's store also keeps a generated document here. */
  quarlDocument?: object;
  quarlDocumentName?: string;

  formLayout?: string;
  isMaintainableQuery = false;

  editable = false;
  commitButtonText?: string;
  cancelButtonText?: string;
  focusPropertyName?: string;
  rows: Cell[][] = [];

  columns: readonly Column[] = [];
  fixedColumnCount?: number;
  spacerLines?: number;
  suppressHeading?: boolean;

  /** The properties that the view shows, in its order. */
  get propertyNames() {
    return [...fieldsOf(this.rows).keys(), ...this.columns.map((column) => column.propertyName)];
  }

  /** Every field of a form asks for it, so it must not cost a list of all names. */
  get lastPropertyName() {
    if (!lastNames.has(this.rows)) lastNames.set(this.rows, [...fieldsOf(this.rows).keys()].at(-1));
    return this.columns.at(-1)?.propertyName ?? lastNames.get(this.rows);
  }

  findTitle() {
    return this.title?.trim() ?? '';
  }

  getColumnAt(propertyName: string) {
    return columnNamed(this.columns, propertyName);
  }

  getAttributeCellValue(propertyName: string) {
    return fieldsOf(this.rows).get(propertyName)?.cellValue;
  }

  /** The label that stands before the property in its row. */
  getLabelForProperty(propertyName: string) {
    return fieldsOf(this.rows).get(propertyName)?.label;
  }

  // For documents and products that build on this; nothing here calls it.
  get isTabsLayout() {
    return this.formLayout === 'TABS';
  }
}

type Fields = Map<string, { cellValue: AttributeCellValue; label?: CellValue }>;
const knownFields = new WeakMap<Cell[][], Fields>();

function fieldsOf(rows: Cell[][]) {
  const known = knownFields.get(rows);
  if (known) return known;
  const fields: Fields = new Map();
  for (const row of rows) {
    let label: CellValue | undefined;
    for (const cellValue of row.flatMap((cell) => cell.values)) {
      if (cellValue instanceof AttributeCellValue) {
        if (!fields.has(cellValue.propertyName)) fields.set(cellValue.propertyName, { cellValue, label });
        label = undefined;
      } else if (cellValue.type === TypeNames.LabelCellValue) {
        label = cellValue;
      }
    }
  }
  knownFields.set(rows, fields);
  return fields;
}
