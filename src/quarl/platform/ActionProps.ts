import type { PlatformProps } from './PlatformProps';

export interface ActionProps extends PlatformProps {
  id?: string;
  type?: 'button' | 'text' | 'custom';
  menuItem?: { id?: string; actionId?: string; label?: string; iconUrl?: string; modes?: readonly string[] };
  /** Names an action that shows only a picture. */
  accessibilityLabel?: string;
  onFireAction: () => void;
}
