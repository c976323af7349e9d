/*
 * Turns a view from the wire, with its child views, into models. The type picks the class, the
 * wire members are laid over a new instance, and nested parts are then rebuilt as models.
 */
import { withMembers } from '@/sdk/models/withMembers';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { AttributeCellValue } from './AttributeCellValue';
import { Calendar } from './Calendar';
import { Cell } from './Cell';
import { Details } from './Details';
import { DialogView } from './DialogView';
import { Form } from './Form';
import { Graph } from './Graph';
import { List } from './List';
import { Menu } from './Menu';
import { PowerBI } from './PowerBI';
import { Viz } from './Viz';

/** The model of each view type; those without members of their own are plain views. */
export const viewKinds = new Map<string, typeof DialogView>([
  [TypeNames.BarcodeScanTypeName, DialogView],
  [TypeNames.CalendarTypeName, Calendar],
  [TypeNames.DetailsTypeName, Details],
  [TypeNames.FormTypeName, Form],
  [TypeNames.GpsReadingTypeName, DialogView],
  [TypeNames.GraphTypeName, Graph],
  [TypeNames.ImagePickerTypeName, DialogView],
  [TypeNames.ListTypeName, List],
  [TypeNames.MapLocationTypeName, DialogView],
  [TypeNames.MapTypeName, DialogView],
  [TypeNames.NFCScanTypeName, DialogView],
  [TypeNames.PowerBITypeName, PowerBI],
  [TypeNames.VizGraphicIdTypeName, DialogView],
  [TypeNames.VizTypeName, Viz],
]);

export function toView(json: wire.View): DialogView {
  // An unlisted type gives a plain view.
  const Kind = viewKinds.get(json.type) ?? DialogView;
  // This has to come first: it also copies the raw menu, children, rows and columns, which the
  // lines below replace. Run after them, it would put the raw objects back.
  const view = withMembers(new Kind(), json);
  if (json.menu) view.menu = Menu.fromJSON(json.menu);
  if (json.children) view.children = json.children.map(toView);
  // A null row becomes an empty one, so the rows behind it keep their index: [null, [a]] gives
  // [[], [Cell]].
  if ('rows' in json && json.rows) view.rows = json.rows.map((row) => (row ?? []).map((cell) => Cell.fromJSON(cell)));
  if ('columns' in json && json.columns)
    view.columns = json.columns.map((column) => AttributeCellValue.fromJSON(column));
  return view;
}
