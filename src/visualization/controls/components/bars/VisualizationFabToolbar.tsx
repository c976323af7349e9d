/*
 * Draws an open tool's bar, with a round button that stays in front of the sliding children.
 * useAppearance drives the opacity and the movement, and keeps the bar mounted until it has faded
 * out. The measured width of the inner toolbar feeds back into the outer frame and into the
 * distances that both travel.
 */
import { useState } from 'react';
import { Animated, Pressable, type GestureResponderEvent, type ViewProps } from 'react-native';
import { PavFloatingToolbar, PavIcon } from '@/pav/components';
import { neutralScale } from '@/pav/components/scales';
import { labelOfIcon } from '@/pav/components/base/styling';
import { getIOSElevation } from '@/pav/components/utilities';
import { white, type Style, type Styles } from '../looks';
import { useAppearance } from './useAppearance';
import { fabCircle } from './VisualizationFabToolbarFab';

interface Props extends ViewProps {
  iconName?: string;
  isOpen?: boolean;
  onFabClick?: (event: GestureResponderEvent) => void;
}

/** The floating bar of a tool: its round button, which `aria-label` names, and the children that grow out of it. */
export function VisualizationFabToolbar({
  children,
  iconName = 'star',
  isOpen = false,
  onFabClick,
  style,
  'aria-label': name = labelOfIcon(iconName),
  ...extraProps
}: Props) {
  const { shouldOpen, transition } = useAppearance(isOpen);
  // A first guess, used until onLayout reports the real width.
  const [width, setWidth] = useState(256);
  // Stands after the hooks, which must run in the same order at every render.
  if (!shouldOpen) return null;

  const styles = getVisualizationFabToolbarStyles(style);
  // The bar grows from 0.7 of its size while it moves by half the difference between its width and
  // the button's. At a width of 256 the shift starts at (256 - 56) / 2 = 100 and ends at 0. The
  // children start a whole width to the left, where the frame clips them.
  const transform = [
    { scale: transition.between(0.7, 1) },
    { translateX: transition.between((width - fabCircle.width) / 2, 0) },
  ];
  return (
    <Animated.View {...extraProps} style={[styles.base, { width, opacity: transition.value, transform }]}>
      <PavFloatingToolbar
        theme="dark"
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={[styles.bar, { transform: [{ translateX: transition.between(-width, 0) }] }]}
      >
        {children}
      </PavFloatingToolbar>
      <Pressable role="button" aria-label={name} aria-expanded onPress={onFabClick} style={styles.fab}>
        <PavIcon iconName={iconName} fill={white} />
      </Pressable>
    </Animated.View>
  );
}

/**
 * The caller's style can override this base, but width, opacity and transform are added after it
 * and win.
 */
const getVisualizationFabToolbarStyles = (style: Style) =>
  ({
    base: [
      {
        position: 'absolute',
        flexDirection: 'row',
        height: fabCircle.height,
        borderRadius: fabCircle.height,
        overflow: 'hidden',
        elevation: 4,
        ...getIOSElevation(4),
      },
      style,
    ],
    bar: { marginLeft: 0, marginRight: 0, paddingLeft: 64, paddingRight: 32, elevation: 0 },
    fab: { ...fabCircle, borderWidth: 2, borderColor: neutralScale[5] },
  }) satisfies Styles;
