/*
 * Ties each component name to the props that go with it, so that a lookup by name can be checked
 * against what a node passes. The props come from neighbouring modules grouped by purpose.
 * Optional entries may be missing on a platform, so code that asks for them must cope with getting
 * none. The provider type adds policies, which are plain values and not components.
 */
import type { ComponentType } from 'react';
import type { ActionProps, BoxProps, ImageProps, PropertyProps, TableProps } from './elementProps';
import type { BarcodeProps, GpsProps, ImagePickerProps, NfcProps } from './captureProps';
import type { ColumnListProps, DefaultListProps, GridListProps, MaintainableListProps } from './listProps';
import type { PanelProps } from './PanelProps';
import type { PlatformProps } from './PlatformProps';
import type { QuarlEditorProps } from './QuarlEditorProps';
import type { QuickSearchProps, SearchSortProps, StatisticsProps } from './searchProps';
import type { VizProps } from './VizProps';
import type { CalendarProps, GraphProps, MapProps, PowerBIProps } from './viewProps';

/** What the nodes may ask for by name, and what they give it. The platform's map must hold all of it. */
export interface PlatformComponents {
  action: ComponentType<ActionProps>;
  barcode: ComponentType<BarcodeProps>;
  box: ComponentType<BoxProps>;
  calculateStatistics: ComponentType<StatisticsProps>;
  calendar: ComponentType<CalendarProps>;
  /**
   * Draws from `columns`, whereas `defaultList` gets its rows from the `onRenderItem` callback it
   * is given.
   */
  compactList: ComponentType<ColumnListProps>;
  defaultList: ComponentType<DefaultListProps>;
  /**
   * Its props do not extend `PlatformProps`, so no style or children are declared for it; the same
   * holds for `nfc`.
   */
  gps: ComponentType<GpsProps>;
  graph: ComponentType<GraphProps>;
  gridList: ComponentType<GridListProps>;
  /**
   * Takes the same props as `gridList`, so a node can switch between the two without changing what
   * it passes.
   */
  gridTable: ComponentType<GridListProps>;
  image: ComponentType<ImageProps>;
  maintainableList?: ComponentType<MaintainableListProps>;
  imagePicker: ComponentType<ImagePickerProps>;
  map: ComponentType<MapProps>;
  /**
   * The prop is an object whose `menu` member is the literal "menu", not a list of entries.
   */
  menu: ComponentType<PlatformProps & { menu: { menu: 'menu' } }>;
  nfc: ComponentType<NfcProps>;
  powerbi: ComponentType<PowerBIProps>;
  property: ComponentType<PropertyProps>;
  panel: ComponentType<PanelProps>;
  quarlEditor: ComponentType<QuarlEditorProps>;
  quickSearch?: ComponentType<QuickSearchProps>;
  searchSort: ComponentType<SearchSortProps>;
  table: ComponentType<TableProps>;
  /**
   * Has no props beyond the common ones, so its content comes as `children`.
   */
  text: ComponentType<PlatformProps>;
  /** It lies above the platform's folder, so start-up adds it. */
  viz?: ComponentType<VizProps>;
}

export interface PlatformComponentProvider extends PlatformComponents {
  PLATFORM_DEFAULT_FLEX_DIRECTION: 'column' | 'row';
  /**
   * The literal type admits no other policy than "TABS".
   */
  PLATFORM_FORM_OVERFLOW_POLICY: 'TABS';
  PLATFORM_SAVE_CONFIRMATION_POLICY: boolean;
}
