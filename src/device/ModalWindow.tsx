import { useEffect, type ReactNode } from 'react';
import { Modal } from 'react-native';
import { back } from './back';
import { useLatestCallback } from './useLatestCallback';

interface Props {
  children: ReactNode;
  /** The back button of a phone or a browser, or the Escape key. */
  onRequestClose?: () => void;
  onShow?: () => void;
}

/** A transparent window over the app, open for as long as it is drawn. "Back" never reaches the page beneath it. */
export function ModalWindow({ children, onRequestClose, onShow }: Props) {
  const handleBack = useLatestCallback(() => {
    onRequestClose?.();
    return true;
  });
  useEffect(() => back.listen(handleBack), [handleBack]);
  return (
    <Modal
      visible
      transparent
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={() => onRequestClose?.()}
      onShow={onShow}
    >
      {children}
    </Modal>
  );
}
