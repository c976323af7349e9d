/**
 * What travels between client and dialog server, typed once for the SDK's models and the sample server.
 * A reader takes a missing member as no error, so only what identifies an object is required.
 */
export type Tag<Kind extends string> = `mokt.api.dialog.${Kind}`;

export type Json = string | number | boolean | null | Json[] | { [name: string]: Json | undefined };
export type ViewMode = 'READ' | 'WRITE';
/** Which of a list's records a download takes: those that the user has picked, or all. */
export type ListOfflineMode = 'EXPLICIT' | 'IMPLICIT';
export type DialogMode = 'COPY' | 'CREATE' | 'READ' | 'UPDATE' | 'DESTROYED' | 'DELETE' | 'LIST';

export interface DialogMessage {
  type?: Tag<'DialogMessage'>;
  message: string;
  code?: string;
  messageType?: 'ERROR' | 'WARNING' | 'INFO';
  children?: DialogMessage[];
  /** After a failed write of a list: the record that was refused. */
  objectId?: string;
  cause?: unknown;
}

export interface ArrayResult<Item> {
  type: Tag<'ArrayResult'>;
  arrayResult?: Item[];
  items?: Item[];
}

export interface TenantCapabilities {
  type: Tag<'TenantCapabilities'>;
  tenantId?: string;
  savePasswordAllowed?: boolean;
  defaultBrandingLoginJSON?: string;
}

export interface Login {
  type: Tag<'Login'>;
  userId?: string | null;
  password?: string | null;
  permissionToken?: string | null;
  proofKey?: string | null;
  clientType: string;
  deviceProperties: Record<string, string | number | boolean>;
  changePasswordFields?: { newPassword: string } | null;
}

export interface ChangePasswordFields {
  password: string;
  newPassword: string;
}

export interface Session {
  type: Tag<'Session'>;
  id: string;
  tenantId: string;
  userId: string;
  serverVersion?: string;
  dialogServerVersion?: string;
  changePasswordMessage?: string | null;
  appWindow?: AppWindow;
  tenantProperties?: Record<string, string>;
}

export interface AppWindow {
  type: Tag<'AppWindow'>;
  workbenches?: Workbench[];
  initialAction?: WorkbenchAction | null;
  notificationsAction?: WorkbenchAction | null;
}

export interface Workbench {
  type: Tag<'Workbench'>;
  id: string;
  name: string;
  offlineCapable?: boolean;
  actions?: WorkbenchAction[];
}

export interface WorkbenchAction {
  type: Tag<'WorkbenchAction'>;
  id: string;
  workbenchId: string;
  name: string;
  actionId?: string;
  alias?: string;
  iconBase?: string;
  offlineMode?: string | boolean;
}

export interface ReferringObject {
  type: Tag<'ReferringDialog' | 'ReferringWorkbench'>;
  actionId?: string;
  workbenchId?: string;
  dialogId?: string;
  dialogName?: string;
  dialogAlias?: string;
  dialogMode?: DialogMode;
  rootDialogId?: string;
  /** Of the form around the dialog acted on. */
  rootPersistentId?: string;
  sourceDestroyed?: boolean;
}

interface RedirectionOf<Kind extends string> {
  type: Tag<Kind>;
  id: string;
  tenantId?: string;
  sessionId?: string;
  referringObject?: ReferringObject;
  refreshNeeded?: boolean;
}

export interface DialogRedirection extends RedirectionOf<'DialogRedirection'> {
  dialogId: string;
  dialogName?: string;
  dialogAlias?: string;
  dialogDescription?: string;
  persistentId?: string;
  /** "NO_VIEW" and "IN_COMPONENT" ask for no page: the view that acted takes the dialog. */
  displayHint?: string;
  recordId?: string;
}

export interface WebRedirection extends RedirectionOf<'WebRedirection'> {
  url: string;
}

/** Its `id` names the content to stream. */
export interface ContentRedirection extends RedirectionOf<'ContentRedirection'> {
  fileName?: string;
}

export interface WorkbenchRedirection extends RedirectionOf<'WorkbenchRedirection'> {
  workbenchId?: string;
}

export type NullRedirection = RedirectionOf<'NullRedirection'>;

export type Redirection =
  | DialogRedirection
  | WebRedirection
  | ContentRedirection
  | WorkbenchRedirection
  | NullRedirection;

export interface Dialog {
  type: Tag<'EditorDialog' | 'QueryDialog'>;
  id: string;
  view: View;
  /** The same in every session and for every record. */
  persistentId?: string;
  offlineMode?: ListOfflineMode;
  tenantId?: string;
  sessionId?: string;
  dialogName?: string;
  dialogAlias?: string;
  description?: string;
  dialogMode?: DialogMode;
  viewMode?: ViewMode;
  recordDef?: RecordDef;
  recordId?: string;
  rootDialogId?: string;
  children?: Dialog[];
  referringObject?: ReferringObject;
  defaultActionId?: string | null;
  selectedViewId?: string;
  availableViews?: ViewDescriptor[];
  refreshNeeded?: boolean;
  isSearchDialog?: boolean;
  /** The child whose tab shows first. Only the briefcase names one, for an entry that is opened again. */
  openedChildId?: string;
}

export interface ViewDescriptor {
  id: string;
  name?: string;
  title?: string;
}

interface ViewOf<Kind extends string> {
  type: Tag<Kind>;
  id: string;
  persistentId?: string;
  name?: string;
  alias?: string;
  title?: string;
  /** Inside a maintainable query the list's role: "DATA", "HEADER" or "FOOTER". */
  style?: string;
  menu?: Menu;
  children?: View[];
  yarrowMarkup?: string;
  folvoMarkup?: string;
  /** An object without a type tag, never a text. */
  quarlDocument?: Json;
  quarlDocumentName?: string;
}

export interface FormView extends ViewOf<'Form'> {
  formLayout?: string;
  isMaintainableQuery?: boolean;
  refreshTimerInMillis?: number;
}

export interface DetailsView extends ViewOf<'Details'> {
  editable?: boolean;
  commitButtonText?: string;
  cancelButtonText?: string;
  focusPropertyName?: string;
  rows?: (Cell[] | null)[];
}

export interface ListView extends ViewOf<'List'> {
  columns?: Column[];
  fixedColumnCount?: number;
  defaultActionId?: string | null;
}

/** Its range of days, such as "CALENDAR:2026-11-24:2027-01-07", travels as `fromRecordId`. */
export interface CalendarView extends ViewOf<'Calendar'> {
  defaultActionId?: string | null;
  descriptionPropertyName?: string;
  startDatePropertyName?: string;
  startTimePropertyName?: string;
  endDatePropertyName?: string;
  endTimePropertyName?: string;
  occurDatePropertyName?: string;
  occurTimePropertyName?: string;
}

export interface GraphDataPoint {
  propertyName: string;
  legendKey?: string;
  plotType?: 'BAR' | 'STACKED_BAR' | 'LINE' | 'SCATTER' | 'BUBBLE' | 'SWIMLANE' | 'DONUT';
  /** "#rrggbb". */
  seriesColor?: string;
  xAxisName?: string;
  bubbleRadiusName?: string;
}

export interface GraphView extends ViewOf<'Graph'> {
  defaultActionId?: string | null;
  /** "GRAPH_TYPE_PIE" makes a pie. */
  graphType?: string;
  dataPoints?: GraphDataPoint[];
  identityDataPoint?: GraphDataPoint[];
  groupingDataPoint?: GraphDataPoint[];
  filterDataPoints?: GraphDataPoint[];
  startDateDataPoint?: GraphDataPoint;
  endDateDataPoint?: GraphDataPoint;
  xAxisLabel?: string;
  yAxisLabel?: string;
  xAxisRangeFrom?: number;
  xAxisRangeTo?: number;
  yAxisRangeFrom?: number;
  yAxisRangeTo?: number;
  displayQuadrantLines?: boolean;
}

/** Its records have the decimals "latitude" and "longitude", which may be empty, and the texts "name" and "description". */
export interface MapView extends ViewOf<'Map'> {
  defaultActionId?: string | null;
}

export interface PowerBIView extends ViewOf<'PowerBI'> {
  accessToken?: string;
  embedUrl?: string;
  embedId?: string;
}

export type OtherView = ViewOf<
  'BarcodeScan' | 'GpsReading' | 'ImagePicker' | 'MapLocation' | 'NFCScan' | 'Viz' | 'VizGraphicId'
>;

export type View = FormView | DetailsView | ListView | CalendarView | GraphView | MapView | PowerBIView | OtherView;

export interface Column {
  type: Tag<'Column'>;
  propertyName: string;
  heading?: string;
  initialDisplay?: 'FIRST' | 'HIDDEN' | 'PINNED';
}

export interface Cell {
  type: Tag<'Cell'>;
  values: CellValue[];
}

/** A named text style, or a record of style members. */
export type CellStyle = `HEADING_${1 | 2 | 3 | 4}` | 'SECTION_HEADING' | { [name: string]: Json | undefined };

export interface AttributeCellValue {
  type: Tag<'AttributeCellValue'>;
  propertyName: string;
  displayLength?: number;
  toolTip?: string | null;
  hint?: string | null;
  entryMethod?: 'DROP_DOWN' | 'COMBO_BOX' | 'ICON' | 'TEXT_FIELD' | null;
  autoFillCapable?: boolean;
  displayMediaInline?: boolean;
  style?: CellStyle;
  actions?: Menu[];
}

export type CellValue =
  | AttributeCellValue
  | { type: Tag<'LabelCellValue' | 'SubstitutionCellValue'>; value?: string; style?: CellStyle }
  | { type: Tag<'ForcedLineCellValue'> };

export interface Menu {
  type: Tag<'Menu'>;
  id: string;
  actionId?: string;
  label?: string;
  iconUrl?: string;
  visible?: boolean;
  modes?: ViewMode[];
  multiSelectAvailable?: boolean;
  selectionRequired?: boolean;
  isPresaveDirective?: boolean;
  offlineMode?: string;
  children?: Menu[];
}

export interface RecordDef {
  type: Tag<'RecordDef'>;
  propertyDefs: PropertyDef[];
}

export interface PropertyDef {
  type: Tag<'PropertyDef'>;
  propertyName: string;
  propertyType: string;
  semanticType?: string | null;
  format?: string | null;
  contentType?: string | null;
  length?: number;
  displayLength?: number;
  scale?: number;
  canCauseSideEffects?: boolean;
  upperCaseOnly?: boolean;
  writeAllowed?: boolean;
  writeEnabled?: boolean;
}

export interface DataRecord {
  type: Tag<'Record'>;
  id: string;
  properties: Property[];
  annotations?: Annotation[];
  dialogName?: string;
  dialogAlias?: string;
  /** Written by the offline briefcase only: the editor, its form, and the dialog from which that was opened. */
  persistentId?: string;
  rootDialogId?: string;
  rootParentDialogId?: string;
}

export interface Property {
  type: Tag<'Property'>;
  name: string;
  /** Dates are texts without a zone; numbers are numbers, or ungrouped texts with a point. */
  value: Json | CodeRef | LargeProperty | GpsReading | SortTerm[];
  format?: string | null;
  annotations?: Annotation[];
}

/** The annotations that the client shows. An image is placed "CENTER", "LEFT", "RIGHT", "UNDER" or "STRETCH_UNDER". */
export type AnnotationName =
  | 'FGND_COLOR'
  | 'BGND_COLOR'
  | 'BOLD_TEXT'
  | 'ITALIC_TEXT'
  | 'UNDERLINE'
  | 'OVRD_TEXT'
  | 'TIP_TEXT'
  | 'IMAGE_NAME'
  | 'IMAGE_PLACEMENT';

export interface Annotation {
  type: Tag<'Annotation'>;
  name: string;
  value: string;
}

export interface CodeRef {
  type: Tag<'CodeRef'>;
  code: string;
  description: string;
}

export interface GpsReading {
  type: Tag<'GpsReadingProperty'>;
  latitude: number;
  longitude: number;
  accuracy?: number | null;
  altitude?: number | null;
  heading?: number | null;
  speed?: number | null;
  timestamp?: number;
}

export interface SortTerm {
  name: string;
  direction: 'ASC' | 'DESC';
}

/** Inside a record it only says that there is content; as an answer it is one chunk, in Base64. */
export interface LargeProperty {
  type: Tag<'LargeProperty'>;
  value: string | null;
  hasMore: boolean;
  contentType?: string;
}

export interface ReadLargePropertyParameters {
  type: Tag<'ReadLargePropertyParameters'>;
  sequence: number;
  maxBytes?: number;
  recordId?: string;
}

/** A deletion is one chunk with an empty `value`. */
export interface WriteLargePropertyParameters {
  type: Tag<'WriteLargePropertyParameters'>;
  value: string;
  contentType?: string;
  append: boolean;
  recordId?: string;
}

export interface RecordSet {
  type: Tag<'RecordSet'>;
  records: DataRecord[];
  hasMore?: boolean;
  offlineMode?: ListOfflineMode;
  defaultActionId?: string | null;
  /** Written by the offline briefcase only: that of the list. */
  persistentId?: string;
  /** Written by the offline briefcase only: the days of a calendar that were downloaded. */
  dateRange?: string;
  /** Written by the offline briefcase only: why there are no records. */
  notice?: string;
}

/** The page asked for with `fromRecordId` begins with that record, or right after it. */
export interface QueryParameters {
  type: Tag<'QueryParameters'>;
  fetchDirection: 'FORWARD' | 'BACKWARD';
  fetchMaxRecords: number;
  fromRecordId?: string;
}

/**
 * A record's id, the position of a queued edit, or a part of a 3D model. The briefcase's actions put the annotations of
 * the row's property "briefcase" before the id: the persistent ids of the forms that lead to its list.
 */
export type ActionTarget =
  | string
  | number
  | { S_KMP_OBJECT_GRAPHIC_OID: string }
  | { alias: readonly (string | Pick<Annotation, 'name' | 'value'>)[] };

export interface ActionParameters {
  type: Tag<'ActionParameters'>;
  targets?: ActionTarget[];
  pendingWrites?: DataRecord;
}

export interface SideEffectsParameters {
  type: Tag<'SideEffectsParameters'>;
  propertyValue: Property['value'];
  pendingWrites?: DataRecord;
}

export interface SideEffectsResponse {
  type: Tag<'SideEffectsResponse'>;
  record: DataRecord;
  recordDef?: RecordDef;
}

export interface AvailableValuesParameters {
  type: Tag<'AvailableValuesParameters'>;
  pendingWrites?: DataRecord;
}

export interface QuarlParameters {
  type: Tag<'QuarlParameters'>;
  documentName?: string;
  quarlDocument?: Json;
  discriminators?: Record<string, never>;
}

export interface QuarlDocumentName {
  type: Tag<'QuarlDocumentName'>;
  name: string;
}

/** The answer to a logout. */
export interface EndedSession {
  sessionId?: string | null;
  /** A page to open afterwards, such as the identity provider's sign-out. */
  postLogoutURL?: string;
}
