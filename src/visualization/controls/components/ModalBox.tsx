import { StyleSheet, View, type ViewProps } from 'react-native';
import { PavIconButton, PavModal, PavTextTitle, PavToolbar } from '@/pav/components';
import { layoutVariables, lightThemeVariables } from '@/pav/components/themes';

export interface ModalBoxProps extends ViewProps {
  isOpen?: boolean;
  isScreenWide?: boolean;
  /** What the shown close or back button does. */
  onCancel?: () => void;
}

/** A modal window without bars of its own: a box of fixed size on a wide screen, the whole area on a narrow one. */
export function ModalBox({ width = 420, children, ...modal }: ModalBoxProps & { titleText?: string; width?: number }) {
  return (
    <PavModal {...modal} showHeader={false} showActions={false} isScrollDisabled>
      <View style={modal.isScreenWide ? [styles.screenWideTrue, { width }] : styles.screenWideFalse}>{children}</View>
    </PavModal>
  );
}

interface ToolbarProps {
  title?: string;
  /** There is no way back from here. */
  isRoot?: boolean;
  hideCloseButton?: boolean;
  onBackButtonClick?: () => void;
  onCloseButtonClick?: () => void;
}

/** The title bar of such a window, or of a page in it. */
export function Toolbar({ title, isRoot, hideCloseButton, onBackButtonClick, onCloseButtonClick }: ToolbarProps) {
  return (
    <PavToolbar position="top" style={styles.toolbar}>
      {!isRoot && (
        <PavIconButton
          aria-label="Back"
          iconName="arrow-left"
          onPress={() => onBackButtonClick?.()}
          style={styles.back}
        />
      )}
      <PavTextTitle role="heading" numberOfLines={1} style={styles.title}>
        {title}
      </PavTextTitle>
      {!hideCloseButton && (
        <PavIconButton
          aria-label="Close"
          iconName="close"
          onPress={() => onCloseButtonClick?.()}
          style={styles.close}
        />
      )}
    </PavToolbar>
  );
}

const styles = StyleSheet.create({
  // A phone on its side counts as wide, and is lower than the box. A viewer among other panels may be narrower.
  screenWideTrue: { height: 420, maxWidth: '100%', flexShrink: 1 },
  screenWideFalse: { flex: 1 },
  toolbar: { backgroundColor: lightThemeVariables.backgroundColor },
  back: { marginLeft: -12, marginRight: layoutVariables.marginXS },
  title: { flex: 1 },
  close: { marginRight: -12 },
});
