import type { TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { NamedValues, PropertyObject } from '@/core/stores/VizStore';
import type { MenuSpec } from '@/core/uiHelper/MenuSpec';
import type { PlatformProps } from './PlatformProps';

/** What the nodes offer to a platform's viewer. Ours takes the first eight. */
export interface VizProps extends PlatformProps {
  dialogStore?: DialogStore;
  /** The fields that describe the one model. */
  models?: NamedValues;
  modelProperties?: NamedValues;
  componentProperties?: NamedValues;
  /** The dialog has been told `onViewerLoaded`, perhaps by an earlier viewer. */
  isViewerLoaded?: boolean;
  onViewerLoaded?: (isLoaded?: boolean) => void;
  /** The description is that of a record. */
  isLegacyImpl?: boolean;
  /** The name by which the server knows the selected part; none when the selection is cleared. */
  onSelectionChanged?: (selection?: string) => void;

  isLibraryLoaded?: boolean;
  height?: number;
  width?: number;
  graphicProperties?: PropertyObject;
  availableMenuItems: MenuSpec[] | null;
  xMenu: { id: string }[];
  onWebLUMLibLoaded: (height: number, width: number, isLoaded?: boolean) => void;
  onWindowResize: (height: number, width: number) => void;
  onMenuAction: (entry: { id: string; modifiers?: TransitionModifiers; defaultActionId?: string }) => void;
  onLoadGraphicProperties?: (answer: { dialogId: string; displayHint?: string }) => Promise<void>;
  onSetLegacyComponentProperties?: (properties: NamedValues) => void;
}
