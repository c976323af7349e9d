/*
 * Turns the wire form of a cell into a model, choosing the class of each value by its type tag.
 */
import { withMembers } from '@/sdk/models/withMembers';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { AttributeCellValue } from './AttributeCellValue';
import { CellValue } from './CellValue';

export class Cell {
  readonly type: wire.Cell['type'] = 'mokt.api.dialog.Cell';
  values: CellValue[] = [];

  static fromJSON(json: Partial<wire.Cell>) {
    const cell = withMembers(new Cell(), json);
    // The class matters: `DialogView` finds its fields with `instanceof AttributeCellValue`, so a
    // plain `CellValue` would not count as a property.
    cell.values = (json.values ?? []).map((value) =>
      value.type === TypeNames.AttributeCellValue
        ? AttributeCellValue.fromJSON(value)
        : withMembers(new CellValue(), value),
    );
    return cell;
  }
}
