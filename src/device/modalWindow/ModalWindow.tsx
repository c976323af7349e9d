import { observer } from 'mobx-react-lite';
import { useRef, type KeyboardEvent, type ReactNode, type SyntheticEvent } from 'react';
import type { View } from 'react-native';
import { openLayers } from '@/device/layers/openLayers';
import { useLayer } from '@/device/layers/useLayer';
import { SystemWindow } from '@/device/systemWindow';

interface Props {
  /** What a screen reader calls the window. */
  label: string;
  children: ReactNode;
  /** For a window whose content moves. Only Android has to be told. */
  hardwareAccelerated?: boolean;
  /** "Back" or the Escape key. Without it, only the window's own buttons lead out of it. */
  onRequestClose?: () => void;
  onShow?: () => void;
}

/** A transparent window over the app, open for as long as it is drawn. */
export const ModalWindow = observer(function ModalWindow({ label, children, onRequestClose, ...props }: Props) {
  const area = useRef<View>(null);
  const isCovered = useLayer({ area, stack: windows, isOpen: true, onClose: onRequestClose });
  return (
    <SystemWindow
      {...props}
      {...keptInside}
      isCovered={isCovered}
      aria-label={label}
      area={area}
      onRequestClose={openLayers.closeTop}
    >
      {children}
    </SystemWindow>
  );
});

const windows = {};

const keep = (event: SyntheticEvent) => event.stopPropagation();

/** A browser hands a window's events on to what draws it: a tap in a picker would press the list row around its field. */
const keptInside = {
  onClick: keep,
  onContextMenu: keep,
  onKeyDown: (event: KeyboardEvent) => event.key === 'Enter' && keep(event),
};
