/*
 * Draws a side menu whose open state belongs to the owner. A press on the shade, a close request
 * from the layer and a change of screen width all end in `onIsOpenChange(false)`, and the menu
 * stays open until the owner passes a new `isOpen`. The children are handed to the panel in both
 * states.
 */
import { memo, useEffect, useRef } from 'react';
import { Pressable, type ViewProps } from 'react-native';
import { Layer } from '@/device/layers/Layer';
import { PavCoverPanel, PavOverlay } from '@/pav/components';
import { neutralScale } from '@/pav/components/scales';
import { fillParent } from '@/pav/components/base/styling';
import { touchStyles, type Style, type Styles } from '../looks';

interface Props extends ViewProps {
  isOpen?: boolean;
  /** When it changes, an open menu asks to close. */
  isScreenWide?: boolean;
  onIsOpenChange?: (isOpen: false) => void;
}

/** A panel that slides in from the left over a shade. Closed, it lets every touch through. */
export const VisualizationMenu = memo(function VisualizationMenu({
  isOpen = false,
  isScreenWide,
  onIsOpenChange,
  children,
  style,
  ...extraProps
}: Props) {
  const wasScreenWide = useRef(isScreenWide);
  useEffect(() => {
    // The ref starts with the first width, so a menu mounted open does not ask to close at once.
    if (isOpen && isScreenWide !== wasScreenWide.current) onIsOpenChange?.(false);
    // Stored after closed renders too. Otherwise a width change made while closed would shut the
    // menu at its next opening.
    wasScreenWide.current = isScreenWide;
  });

  const styles = getVisualizationMenuStyles(isOpen, style);
  return (
    <Layer {...extraProps} isOpen={isOpen} onClose={() => onIsOpenChange?.(false)} style={styles.base}>
      <Pressable
        testID={isOpen ? 'menuShade' : undefined}
        accessible={false}
        tabIndex={-1}
        onPress={() => onIsOpenChange?.(false)}
        style={styles.shade}
      >
        <PavOverlay isOpen={isOpen} />
      </Pressable>
      <PavCoverPanel isOpen={isOpen} style={styles.panel}>
        {children}
      </PavCoverPanel>
    </Layer>
  );
});

const getVisualizationMenuStyles = (isOpen: boolean, style: Style) =>
  ({
    base: [fillParent, isOpen ? touchStyles.childrenOnly : touchStyles.none, style],
    shade: fillParent,
    panel: { backgroundColor: neutralScale[1] },
  }) satisfies Styles;
