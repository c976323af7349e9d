import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import type { MapPoint } from '@/core/mapHelper';
import type { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import type { DialogRedirection } from '@/sdk';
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
}
