import { useEffect, useLayoutEffect, type KeyboardEvent, type ReactNode, type SyntheticEvent } from 'react';
import { back } from '@/device/back';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { presses } from '@/device/strayPress/presses';
import { SystemWindow } from '@/device/systemWindow';

interface Props {
  /** What a screen reader calls the window. */
  label: string;
  children: ReactNode;
  /** For a window whose content moves. Only Android has to be told. */
  hardwareAccelerated?: boolean;
  /** The back button of a phone or a browser, or the Escape key. */
  onRequestClose?: () => void;
  onShow?: () => void;
}

/** A transparent window over the app, open for as long as it is drawn. "Back" never reaches the page beneath it. */
export function ModalWindow({ label, children, hardwareAccelerated, onRequestClose, onShow }: Props) {
  const handleBack = useLatestCallback(() => {
    onRequestClose?.();
    return true;
  });
  useEffect(() => back.listen(handleBack), [handleBack]);
  useLayoutEffect(() => {
    presses.noteWindowChange();
    return presses.noteWindowChange;
  }, []);
  return (
    <SystemWindow
      transparent
      aria-label={label}
      hardwareAccelerated={hardwareAccelerated}
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={() => onRequestClose?.()}
      onShow={onShow}
      {...keptInside}
    >
      {children}
    </SystemWindow>
  );
}

const keep = (event: SyntheticEvent) => event.stopPropagation();

/** A browser hands a window's events on to what draws it: a tap in a picker would press the list row around its field. */
const keptInside = {
  onClick: keep,
  onContextMenu: keep,
  onKeyDown: (event: KeyboardEvent) => event.key === 'Enter' && keep(event),
};
