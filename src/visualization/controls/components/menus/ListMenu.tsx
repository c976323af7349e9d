/*
 * Gives a side menu its fixed top bar and a scrolling list for the rows passed as children.
 * Opening, screen width and the remaining props go on to VisualizationMenu.
 */
import { ScrollView, StyleSheet, type ViewProps } from 'react-native';
import { PavIconButton, PavTextTitle, PavToolbar } from '@/pav/components';
import { layoutVariables } from '@/pav/components/themes';
import { VisualizationMenu } from './VisualizationMenu';

export interface ListMenuProps extends ViewProps {
  isOpen?: boolean;
  isScreenWide?: boolean;
  titleText?: string;
  onClose?: () => void;
}

/** A side menu of rows beneath a title and a back button. */
export function ListMenu({ titleText, onClose, children, ...menu }: ListMenuProps) {
  // The back button and the menu's own change of state both end in onClose; the owner then has to
  // change isOpen.
  return (
    <VisualizationMenu {...menu} onIsOpenChange={onClose}>
      <PavToolbar position="top">
        <PavTextTitle numberOfLines={1} style={styles.title}>
          {titleText}
        </PavTextTitle>
        <PavIconButton aria-label="Back" iconName="chevron-left" onPress={onClose} style={styles.back} />
      </PavToolbar>
      <ScrollView contentContainerStyle={styles.rows}>{children}</ScrollView>
    </VisualizationMenu>
  );
}

/**
 * The title takes all the free width, which pushes the back button to the far end; its negative
 * margin moves it further out by marginS.
 */
const styles = StyleSheet.create({
  title: { flex: 1 },
  back: { marginRight: -layoutVariables.marginS },
  rows: { paddingVertical: layoutVariables.marginS },
});
