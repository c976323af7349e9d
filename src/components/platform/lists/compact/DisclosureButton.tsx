import { memo, useLayoutEffect, useRef, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { Glyph } from '@/components/kit/images/Glyph';
import { serviceFactory } from '@/core/services/serviceFactory';
import { browserStyle } from '@/device/browserStyle';
import { plain } from '@/device/plain';
import type { DisclosureButtonStyles } from './getCompactListDisclosureButtonStyles';

interface Props {
  isExpanded: boolean;
  onPress: () => void;
  contextStyles: DisclosureButtonStyles;
}

/** An arrow that points down while its row is unfolded. */
export const DisclosureButton = memo(function DisclosureButton({ isExpanded, onPress, contextStyles }: Props) {
  const { iconName, iconColor, iconSize, animationDuration } = contextStyles;
  // Most of these buttons are never pressed, and an animated view costs more than the rest of the button.
  const [turn, setTurn] = useState<Animated.Value>();
  // Without a press, a change means that the row shows another record now.
  const isPressed = useRef(false);

  useLayoutEffect(() => {
    const toValue = Number(isExpanded);
    if (turn && isPressed.current) {
      const useNativeDriver = Platform.OS !== 'web';
      Animated.timing(turn, { toValue, duration: animationDuration, easing: Easing.linear, useNativeDriver }).start();
    } else turn?.setValue(toValue);
    isPressed.current = false;
  }, [isExpanded, turn, animationDuration]);

  const handlePress = () => {
    isPressed.current = true;
    setTurn(turn ?? new Animated.Value(Number(isExpanded)));
    onPress();
  };

  const icon = <Glyph name={iconName} size={iconSize} style={[styles.icon, { color: iconColor }]} />;
  const rotate = turn?.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '90deg'] }) ?? (isExpanded && '90deg');
  return (
    <plain.Pressable
      role="button"
      aria-label={serviceFactory.lang.list.allColumns}
      aria-expanded={isExpanded}
      onPress={handlePress}
      style={styles.button}
    >
      {rotate ? <Animated.View style={{ transform: [{ rotate }] }}>{icon}</Animated.View> : icon}
    </plain.Pressable>
  );
});

const styles = StyleSheet.create({
  button: {
    minWidth: touchTarget,
    minHeight: touchTarget,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // A browser would make it a layer, which each frame of a scroll must go through.
  icon: browserStyle({ position: 'static', zIndex: 'auto' }),
});
