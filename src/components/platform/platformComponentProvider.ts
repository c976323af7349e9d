import type { LayoutComponents } from '@/quarl/platform/LayoutComponents';
import type { PlatformComponentProvider } from '@/quarl/platform/PlatformComponents';
import { PlatformBox } from './box/PlatformBox';
import { PlatformAction } from './buttons/PlatformAction';
import { PlatformCalendar } from './calendar/PlatformCalendar';
import { BarcodeScannerView } from './capture/BarcodeScannerView';
import { PlatformGps } from './capture/PlatformGps';
import { GraphView } from './charts/GraphView';
import { PlatformQuarlEditor } from './editor/PlatformQuarlEditor';
import { PlatformProperty } from './fields/PlatformProperty';
import { GridList } from './grid/GridList';
import { PlatformImage } from './image/PlatformImage';
import { FourBoxSquareFormLayout } from './layouts/FourBoxSquareFormLayout';
import { PlatformTable } from './layouts/PlatformTable';
import { SingleFormLayout } from './layouts/SingleFormLayout';
import { TabsFormLayout } from './layouts/TabsFormLayout';
import { ThreeOneLeftFormLayout } from './layouts/ThreeOneLeftFormLayout';
import { ThreeOneOverFormLayout } from './layouts/ThreeOneOverFormLayout';
import { ThreeOneRightFormLayout } from './layouts/ThreeOneRightFormLayout';
import { ThreeOneUnderFormLayout } from './layouts/ThreeOneUnderFormLayout';
import { VerticalFormLayout } from './layouts/VerticalFormLayout';
import { CompactList } from './lists/compact/CompactList';
import { DefaultList } from './lists/DefaultList';
import { DialogMapView } from './map/DialogMapView';
import { NfcView } from './nfc/NfcView';
import { PlatformPanel } from './panel/PlatformPanel';
import { CalculateStatisticsPlaceholder } from './placeholders/CalculateStatisticsPlaceholder';
import { UnsupportedView } from './placeholders/UnsupportedView';
import { PlatformMenu } from './popups/PlatformMenu';
import { PowerBIView } from './report/PowerBIView';
import { SearchSortPopup } from './search/SearchSortPopup';
import { PlatformText } from './text/PlatformText';

/** What draws each node and each form layout on this platform. Start-up hands the table to both factories. */
export const platformComponentProvider = {
  action: PlatformAction,
  barcode: BarcodeScannerView,
  box: PlatformBox,
  calculateStatistics: CalculateStatisticsPlaceholder,
  calendar: PlatformCalendar,
  compactList: CompactList,
  defaultList: DefaultList,
  gps: PlatformGps,
  graph: GraphView,
  gridList: GridList,
  gridTable: GridList,
  image: PlatformImage,
  imagePicker: UnsupportedView,
  map: DialogMapView,
  menu: PlatformMenu,
  nfc: NfcView,
  panel: PlatformPanel,
  powerbi: PowerBIView,
  property: PlatformProperty,
  quarlEditor: PlatformQuarlEditor,
  searchSort: SearchSortPopup,
  table: PlatformTable,
  text: PlatformText,

  DEFAULT_LAYOUT: VerticalFormLayout,
  TOP_DOWN: VerticalFormLayout,
  SINGLE: SingleFormLayout,
  TABS: TabsFormLayout,
  FOUR_BOX_SQUARE: FourBoxSquareFormLayout,
  'H(2,2)': FourBoxSquareFormLayout,
  THREE_ONE_LEFT: ThreeOneLeftFormLayout,
  THREE_ONE_OVER: ThreeOneOverFormLayout,
  THREE_ONE_RIGHT: ThreeOneRightFormLayout,
  'H(V(1,2),1)': ThreeOneRightFormLayout,
  THREE_ONE_UNDER: ThreeOneUnderFormLayout,
  'H(2,V(*))': ThreeOneUnderFormLayout,

  PLATFORM_DEFAULT_FLEX_DIRECTION: 'column',
  PLATFORM_FORM_OVERFLOW_POLICY: 'TABS',
  PLATFORM_SAVE_CONFIRMATION_POLICY: false,
} satisfies PlatformComponentProvider & LayoutComponents & Record<string, unknown>;
