import { constants } from '@/core/constants';
import type { SelectedRange, SelectedRecords } from '@/core/listHelper/selection';
import type { DeviceSize } from '@/core/services/buildDeviceSize';
import type { MenuSpec } from '@/core/uiHelper/MenuSpec';
import type { SdkBusyStatus } from '@/core/utilities/SdkBusyStatus';
import type { DialogStore } from './dialogs/DialogStore';
import type { FollowUpState } from './FollowUp';
import type { QuarlEditorStore } from './QuarlEditorStore';
import type { PropertyObject } from './VizStore';

const { ui, viz } = constants;

type Progress = (typeof FollowUpState)[keyof typeof FollowUpState];

/** What the UI store holds under each key. Products may use keys of their own, which need no row here. */
export interface UiValueTypes {
  // Of the app.
  [ui.DEVICE_PROPERTIES]: DeviceSize;
  [ui.LOGIN_IN_PROGRESS]: boolean;
  [ui.MARKER_COORDINATES]: PickedPlace;
  [ui.NFC_ANDROID_PROMPT]: ScanPrompt;
  [ui.NOTIFICATION_ACTION]: Progress;
  TOGGLE_TO_GRID_TABLE: boolean;

  // Of the workbench page.
  [ui.WORKBENCH_PAGE_INITIAL_ACTION_TAKEN]: Progress;
  WorkbenchPageActiveLauncherId: string | null;
  WorkbenchPageIsGrid: boolean;

  // Of a page.
  [ui.ACTIVE_TAB_INDEX]: number;
  [ui.DIALOG_PAGE_HELD]: boolean;
  [ui.DIALOG_PAGE_TITLE]: string;
  [ui.DIALOG_VIEW_VISIBLE]: boolean;
  [ui.FORM_CONTROLS_PROPS]: { menuItems?: MenuSpec[]; onMenuAction?: (entry: MenuSpec) => void };
  [ui.GLOBAL_SDK_BUSY]: { status: SdkBusyStatus } | null;
  [ui.MODAL_OPEN_PROPS]: Question;
  [ui.OPEN_IMAGE]: boolean;
  [ui.QUARL_EDITOR_VISIBLE_DIALOG_ID]: string;
  [ui.SCROLL_POSITION]: number;

  // Of one dialog on it.
  [ui.CALENDAR_SELECTED_DATE]: Date | string;
  [ui.CALENDAR_SELECTED_VIEW]: string;
  [ui.CALENDAR_UPDATE_MODAL]: boolean;
  [ui.DIALOG_HEIGHT]: number;
  [ui.DIALOG_WIDTH]: number;
  [ui.FIRST_FOCUSABLE_PROPERTY]: string;
  [ui.LIST_OVERRIDE_DEFAULT_ACTION_ID]: string | null;
  [ui.LIST_ROWS_LOADING]: boolean;
  [ui.LIST_SAVED_SELECTIONS]: SelectedRecords;
  [ui.QUARL_EDITOR_PROPS]: EditedDialog;
  [ui.SELECTED_RANGE]: SelectedRange;
  [ui.SELECTED_RECORDS]: SelectedRecords;
  [ui.SELECTION_MODE]: boolean;
  [viz.uiStorage.GraphicPropertyObject]: PropertyObject;
  [viz.uiStorage.IsLibraryLoaded]: boolean;
  [viz.uiStorage.IsViewerLoaded]: boolean;
  [viz.uiStorage.SelectedGraphicIds]: string;
  [viz.uiStorage.ViewSizeHW]: { height: number; width: number };
}

export type UiValue<Key extends string> = Key extends keyof UiValueTypes ? UiValueTypes[Key] : unknown;

export interface EditedDialog {
  dialogStore: DialogStore;
  quarlEditorStore: QuarlEditorStore;
}

export interface Question {
  title: string;
  yesText?: string;
  onConfirm(): void;
  onCancel?(): void;
}

interface PickedPlace {
  latitude: number;
  longitude: number;
  /** The map's. */
  dialogId: string;
}

export interface ScanPrompt {
  isModelOpen: boolean;
  message: string;
  error?: boolean;
}
