import type { TextStyle } from 'react-native';
import type { ChartFilterItem } from '@/core/chartHelper';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import type { MapPoint } from '@/core/mapHelper';
import type { AppointmentChange } from '@/core/stores/dialogs/CalendarStore';
import type { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import type { MenuSpec } from '@/core/uiHelper/MenuSpec';
import type { DialogRedirection, TimeValue } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

export interface SelectedMarker extends MapPoint {
  markerId: string;
}

export interface MapProps extends PlatformProps, DialogPageProps {
  dialogStore: WholeListStore;
  defaultZoomLevel: number;
  onMenuAction: (entry: { id?: string | null }) => void;
  /** An action has opened a dialog that wants the position of the selected marker. */
  onSetGeoLocation: (redirection: DialogRedirection) => Promise<void>;
  onSetSelectedMarker: (marker: SelectedMarker) => void;
  /** Nothing on the map shows the selected marker as such any longer. */
  onClearSelectedMarker?: () => void;
}

/** Unless it is loading, the properties that the plot type's builder has made come with these. */
export interface GraphProps extends PlatformProps {
  isLoading: boolean;
  isReadMode: boolean;
  orientation?: string;
  plotType: string;
  /** None for a view without a default action. */
  onPress?: (item: { id: string }) => void;
  onSelectItem: (item: { id: string }) => void;
  onFilterPress: (event: unknown, choice: { name: string; filter: ChartFilterItem }) => void;
}

export type CalendarViewName = 'Day' | 'Week' | 'Month';

/** Numbers by day. A day is the time of the local midnight that begins it. */
export type DayCounter = Record<number, number>;

export interface Appointment {
  /** Both are the id of its record. */
  id: string;
  objectId: string;
  /** Begins with `timeString`. */
  title: string;
  startDate?: Date;
  endDate?: Date;
  startTime?: TimeValue;
  endTime?: TimeValue;
  /** Such as "1:05p". */
  timeString?: string;
  allDay?: boolean;
  /** Its place among the appointments of each of its days, from 1. */
  counter: DayCounter;
  style: TextStyle;
}

/** What was tapped twice says in an attribute which day or which record it is. */
export interface TargetEvent {
  target: { getAttribute(name: 'date' | 'objectid'): string | null };
}

export interface CalendarProps extends PlatformProps {
  appointments: Appointment[];
  allDayCounter: DayCounter;
  availableMenuItems?: MenuSpec[];
  xMenu: { id: string }[];
  defaultDate?: Date | string;
  defaultView?: CalendarViewName;
  isLoading: boolean;
  /** Why it shows no appointments. */
  notice?: string;
  /** A moved appointment waits for `onConfirm` or `onCancel`. */
  showConfirmation?: boolean;
  onDateChange: (date: Date) => void;
  onViewChange: (view: CalendarViewName) => void;
  onMonthCellDoubleClick: (event: TargetEvent) => void;
  onEventClick: (event: { data: { objectId: string } }) => void;
  onEventDoubleClick: (event: TargetEvent) => void;
  onMenuAction: (entry: { id?: string | null }) => void;
  onAppointmentUpdate: (update: { changed: AppointmentChange }) => void;
  onConfirm: () => void;
  onCancel: () => void;
}

export interface PowerBIProps extends PlatformProps {
  accessToken?: string;
  embedUrl?: string;
  id?: string;
}
