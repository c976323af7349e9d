import type { NodeKinds } from '@/quarl/engine/engineComponentFactory';
import { ActionNode } from './ActionNode';
import { BarcodeNode } from './BarcodeNode';
import { BoxNode } from './BoxNode';
import { CalendarNode } from './CalendarNode';
import { FormLayoutNode } from './FormLayoutNode';
import { GpsNode } from './GpsNode';
import { GraphNode } from './GraphNode';
import { ImageNode } from './ImageNode';
import { ImagePickerNode } from './ImagePickerNode';
import { IteratorNode } from './IteratorNode';
import { LabelNode } from './LabelNode';
import { ListNode } from './ListNode';
import { MapNode } from './MapNode';
import { MenuNode } from './MenuNode';
import { NfcNode } from './NfcNode';
import { PanelNode } from './PanelNode';
import { PowerBINode } from './PowerBINode';
import { PropertyNode } from './PropertyNode';
import { QuarlEditor } from './QuarlEditor';
import { QuarlNode } from './QuarlNode';
import { QuickSearchNode } from './QuickSearchNode';
import { RefNode } from './RefNode';
import { SearchSortNode } from './SearchSortNode';
import { TableNode } from './TableNode';
import { TextNode } from './TextNode';
import { ViewNode } from './ViewNode';
import { VizNode } from './VizNode';
import { WhenNode } from './WhenNode';

/** Every kind of node that a document may hold. Start-up hands the table to `engineComponentFactory`. */
export const engineAbstractComponentProvider = {
  view: ViewNode,
  property: PropertyNode,
  action: ActionNode,
  calendar: CalendarNode,
  menu: MenuNode,
  gps: GpsNode,
  ref: RefNode,
  box: BoxNode,
  image: ImageNode,
  text: TextNode,
  label: LabelNode,
  iterator: IteratorNode,
  when: WhenNode,
  table: TableNode,
  list: ListNode,
  quarl: QuarlNode,
  layout: FormLayoutNode,
  searchSort: SearchSortNode,
  panel: PanelNode,
  viz: VizNode,
  powerbi: PowerBINode,
  graph: GraphNode,
  barcode: BarcodeNode,
  map: MapNode,
  quickSearch: QuickSearchNode,
  imagePicker: ImagePickerNode,
  quarlEditor: QuarlEditor,
  nfc: NfcNode,
} satisfies NodeKinds;
