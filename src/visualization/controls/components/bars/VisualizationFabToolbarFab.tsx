/*
 * Draws the lone round button, which fades and grows in through useAppearance and stays mounted
 * until it has faded out. Its circle is shared with the open bar, so that both have a button of
 * the same size.
 */
import { Animated, Pressable, type GestureResponderEvent, type ViewProps } from 'react-native';
import { PavIcon } from '@/pav/components';
import { labelOfIcon } from '@/pav/components/base/styling';
import { layoutVariables } from '@/pav/components/themes';
import { getIOSElevation } from '@/pav/components/utilities';
import { darkSurface, white, type Style, type Styles } from '../looks';
import { useAppearance } from './useAppearance';

interface Props extends ViewProps {
  iconName?: string;
  isOpen?: boolean;
  onPress?: (event: GestureResponderEvent) => void;
}

/** The round button of a tool that is at work while its bar is closed. */
export function VisualizationFabToolbarFab({
  iconName = 'star',
  isOpen = false,
  onPress,
  style,
  'aria-label': name = labelOfIcon(iconName),
  ...extraProps
}: Props) {
  const { shouldOpen, transition } = useAppearance(isOpen);
  // Follows the visible state and not isOpen, so the button can still fade after it is closed.
  if (!shouldOpen) return null;

  const styles = getVisualizationFabToolbarFabStyles(style);
  return (
    <Animated.View
      {...extraProps}
      style={[styles.base, { opacity: transition.value, transform: [{ scale: transition.between(0.7, 1) }] }]}
    >
      <Pressable role="button" aria-label={name} aria-expanded={false} onPress={onPress} style={styles.button}>
        <PavIcon iconName={iconName} fill={white} />
      </Pressable>
    </Animated.View>
  );
}

/**
 * VisualizationFabToolbar also takes its height and its starting shift from these sizes. The
 * radius has to stay half the width, here 28 of 56, for a true circle.
 */
export const fabCircle = {
  width: 56,
  height: 56,
  borderRadius: 28,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: darkSurface,
} as const;

/**
 * The outer view paints the circle and its shadow; the Pressable covers the same area and stays
 * transparent.
 */
const getVisualizationFabToolbarFabStyles = (style: Style) =>
  ({
    base: [fabCircle, { marginHorizontal: layoutVariables.marginS, elevation: 4, ...getIOSElevation(4) }, style],
    button: { ...fabCircle, backgroundColor: 'transparent' },
  }) satisfies Styles;
