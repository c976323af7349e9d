/*
 * Describes how a view shows one property and which actions go with it. It serves the cells of a
 * details view and, as its signature allows, the columns of a list.
 */
import { withMembers } from '@/sdk/models/withMembers';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { CellValue } from './CellValue';
import { Menu } from './Menu';

/** How a view shows one property. */
export class AttributeCellValue extends CellValue {
  override type: string = TypeNames.AttributeCellValue;
  propertyName = '';
  displayLength?: number;
  toolTip?: string;
  hint?: string;
  entryMethod?: wire.AttributeCellValue['entryMethod'];
  autoFillCapable = false;
  displayMediaInline = false;
  actions: Menu[] = [];

  static fromJSON(json: Partial<wire.AttributeCellValue | wire.Column>): AttributeCellValue {
    const cellValue = withMembers(new AttributeCellValue(), json);
    // Reads the member and not the JSON, so the empty default serves when no actions were sent.
    cellValue.actions = cellValue.actions.map((action) => Menu.fromJSON(action));
    return cellValue;
  }

  /**
   * An entry method outside the four that these getters test, or none, makes them all false.
   */
  get isDropDownEntryMethod() {
    return this.entryMethod === 'DROP_DOWN';
  }

  get isComboBoxEntryMethod() {
    return this.entryMethod === 'COMBO_BOX';
  }

  get isIconEntryMethod() {
    return this.entryMethod === 'ICON';
  }

  get isTextFieldEntryMethod() {
    return this.entryMethod === 'TEXT_FIELD';
  }
}
