export { DefaultModelUtil } from './DefaultModelUtil';
export { Dialog, type DialogFacade } from './dialogs/Dialog';
export { EditorDialog } from './dialogs/EditorDialog';
export { QueryDialog } from './dialogs/QueryDialog';
export { QueryScroller } from './dialogs/QueryScroller';
export type { ChunkReader, StreamConsumer } from './dialogs/readInChunks';
export { SearchDialog } from './dialogs/SearchDialog';
export { parseValue, type ValueKind } from './formatting/parseValue';
export { PropertyFormatter } from './formatting/PropertyFormatter';
export { haveSameContent } from './haveSameContent';
export type { Annotated, Annotation } from './records/Annotated';
export { Property } from './records/Property';
export { PropertyDef } from './records/PropertyDef';
export { QueuedEdit } from './records/QueuedEdit';
export { Record } from './records/Record';
export { RecordBuffer } from './records/RecordBuffer';
export { RecordDef } from './records/RecordDef';
export { RecordSet } from './records/RecordSet';
export { RecordUtil } from './records/RecordUtil';
export type { SideEffectsResponse } from './records/SideEffectsResponse';
export type {
  ContentRedirection,
  DialogRedirection,
  NullRedirection,
  Redirection,
  ReferringObject,
  WebRedirection,
  WorkbenchRedirection,
} from './Redirection';
export { RedirectionUtil } from './RedirectionUtil';
export { AppWindow } from './session/AppWindow';
export { Session } from './session/Session';
export { Workbench } from './session/Workbench';
export { WorkbenchAction } from './session/WorkbenchAction';
export { hasTag, tagOf } from './tagOf';
export { CodeRef } from './values/CodeRef';
export { DateValue } from './values/DateValue';
export { LargeProperty } from './values/LargeProperty';
export { ObjectRef } from './values/ObjectRef';
export type { PropertyValue } from './values/PropertyValue';
export { TimeValue } from './values/TimeValue';
export { toWireValue } from './values/toWireValue';
export { AttributeCellValue } from './views/AttributeCellValue';
export { Calendar } from './views/Calendar';
export { Cell } from './views/Cell';
export { CellValue } from './views/CellValue';
export type { Column } from './views/Column';
export { Details } from './views/Details';
export { DialogView } from './views/DialogView';
export { Form } from './views/Form';
export { Graph, type GraphDataPoint } from './views/Graph';
export { List } from './views/List';
export { Menu } from './views/Menu';
export { PowerBI } from './views/PowerBI';
export { Viz, type VizSetting } from './views/Viz';
