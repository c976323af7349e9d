/*
 * Lays out an icon, a text, a progress bar, a cancel button if wanted, and a second text. The
 * direction picks the icon, its style and the background by name from
 * transitionProgressFormStyles. The form brings the progress into its range, and Bar then grows
 * towards it while telling screen readers the final value at once.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Animated, Text, View } from 'react-native';
import { Glyph } from '@/components/kit/images/Glyph';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/zucore';
import { clamp } from '@/device/basics';
import { transitionProgressFormStyles } from './transitionProgressFormStyles';

export interface TransitionProgressFormProps {
  upperText?: string;
  lowerText?: string;
  /** From 0 to 1. */
  progress?: number;
  /**
   * When absent there is no button: the default of true is set by TransitionProgressPanel, not
   * here.
   */
  isCancelable?: boolean;
  onCancel?: () => void;
  goingOnline?: boolean;
}

export const TransitionProgressForm = observer(function TransitionProgressForm(props: TransitionProgressFormProps) {
  // A `progress` that is missing or NaN counts as 0 below, and the clamp turns 1.2 into 1.
  const { upperText, lowerText, progress, isCancelable, onCancel } = props;
  const styles = transitionProgressFormStyles();
  // The first part of the style names: 'goingOnline' leads to goingOnlineImageName,
  // goingOnlineImageStyle and goingOnlineFormContainer.
  const way = props.goingOnline ? 'goingOnline' : 'goingOffline';
  const icon = styles[`${way}ImageStyle`];
  return (
    <View style={styles[`${way}FormContainer`]}>
      <View style={styles.imageContainer}>
        <Glyph name={styles[`${way}ImageName`]} size={icon.fontSize} style={icon} />
      </View>
      <View style={styles.upperTextContainer}>
        <Text style={styles.upperText}>{upperText}</Text>
      </View>
      <View style={styles.progressContainer}>
        <Bar {...styles.progressBar} label={upperText} share={clamp(progress || 0, 0, 1)} />
      </View>
      {isCancelable && (
        <View style={styles.buttonContainer}>
          <ThemedButton buttonText={serviceFactory.lang.generic.cancel} onPress={onCancel} />
        </View>
      )}
      <View style={styles.lowerTextContainer}>
        <Text style={styles.lowerText}>{lowerText}</Text>
      </View>
    </View>
  );
});

type BarProps = ReturnType<typeof transitionProgressFormStyles>['progressBar'] & { share: number; label?: string };

function Bar({ share, label, color, unfilledColor, borderWidth, animationType }: BarProps) {
  // Made once and kept, as a new value on each drawing would lose the animation. It begins at the
  // first share, so a bar that appears at 0.25 is a quarter full without growing from 0.
  const [filled] = useState(() => new Animated.Value(share));
  useEffect(() => {
    // Grows from wherever the bar stands now. The native driver cannot animate a width, so it has
    // to stay off.
    const growth = Animated[animationType](filled, { toValue: share, duration: 200, useNativeDriver: false });
    growth.start();
    // Ends the running growth before the next share starts its own, and when the bar is taken
    // away.
    return () => growth.stop();
  }, [animationType, filled, share]);

  // A share of 0.4 becomes '40%' of the track.
  const width = filled.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'] });
  return (
    <View
      accessible
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(share * 100)}
      style={[bar, { borderWidth, borderColor: color, backgroundColor: unfilledColor }]}
    >
      <Animated.View style={{ width, height: 8, backgroundColor: color }} />
    </View>
  );
}

/**
 * `overflow` cuts the square ends of the filling to the rounded corners.
 */
const bar = { flex: 1, maxWidth: 480, borderRadius: 5, overflow: 'hidden' } as const;
