import type { TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import type { MenuSpec } from '@/core/uiHelper/MenuSpec';
import type * as wire from '@/sdk/wire';
import type { PlatformProps } from './PlatformProps';

/** How a form shows a child: as its only one, in a tab of its own, expanded, or beside others. */
export type FormViewMode = 'SINGLE_VIEW' | 'TAB_VIEW' | 'EXPANDED_VIEW' | 'MULTI_VIEW';

export interface PanelAttributes {
  showTitle?: boolean;
  showMenu?: boolean;
  showTools?: boolean;
  formViewMode?: FormViewMode;
  /** The size that the user gave the panel. */
  dimensions?: { width?: number; height?: number };
  isDetailsView?: boolean;
}

export interface PanelProps extends PlatformProps, PanelAttributes {
  panelId: string;
  title?: string;
  viewType?: string;
  menu: MenuSpec[];
  applicationBarMenu: MenuSpec[];
  /** The actions that the client performs by itself. */
  xMenu: readonly { id: string; isSelectMode?: boolean }[];
  availableViews: {
    viewDescriptors?: wire.ViewDescriptor[];
    selectedViewDescriptor?: Partial<wire.ViewDescriptor>;
    onOpenView: (viewDescriptor: wire.ViewDescriptor) => unknown;
  };
  isExpanded: boolean;
  showFormTools: boolean;
  /** The entry's other members travel as the parameters of the action. */
  onMenuAction: (entry: { id?: string | null; dialogId?: string | null; modifiers?: TransitionModifiers }) => void;
}
