/*
 * Shows how far a pull to refresh has come: an arrow with a prompt while the pull is short, and a
 * loading sign while the refresh runs. It holds no state and draws just what its owner passes in.
 */
import { ActivityIndicator, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Icon } from '@/components/kit';

export type ScrollStatus = 'NO_DISPLAY' | 'NOT_EXCEEDED_MIN_PULL_DOWN_DISTANCE' | 'EXCEEDED_MIN_PULL_DOWN_DISTANCE';

export interface PullToRefreshIndicatorProps {
  refreshing?: boolean;
  scrollStatus?: ScrollStatus;
  topPullingPrompt?: string;
  /** For an owner's own indicator, as is the next. */
  topPullingIndicator?: string;
  topRefreshingIndicator?: string;
  /**
   * The indicator's height is the distance pulled, used for the arrow's size; only the container
   * and the prompt are applied as styles.
   */
  styles?: { container?: ViewStyle; indicator?: { height: number }; prompt?: TextStyle };
}

/** An arrow that grows with the pull; then a sign that floats over the content, so that no row moves under a finger. */
export function PullToRefreshIndicator(props: PullToRefreshIndicatorProps) {
  const { refreshing, scrollStatus, topPullingPrompt, styles: own = {} } = props;
  // Comes before the status, so a running refresh shows its sign whatever the finger does.
  if (refreshing) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator color={WHITE} />
        <Text style={[styles.prompt, own.prompt]}>Loading...</Text>
      </View>
    );
  }
  // A pull past the minimum draws nothing here either; from then on the sign depends on refreshing
  // alone.
  if (scrollStatus !== 'NOT_EXCEEDED_MIN_PULL_DOWN_DISTANCE') return null;
  // Half the distance, up to 50: a pull of 60 gives 30, one of 100 or more gives 50, and no height
  // gives 0.
  const size = Math.min((own.indicator?.height ?? 0) / 2, 50);
  return (
    <View style={[styles.pulling, own.container]}>
      <Icon name="arrow-down" size={size} contextStyles={{ icon: { color: WHITE } }} />
      <Text style={[styles.prompt, own.prompt]}>{topPullingPrompt}</Text>
    </View>
  );
}

/**
 * Must stand above the style sheet, which reads it as the module loads; the component reads it
 * only when it draws.
 */
const WHITE = 'rgb(255, 255, 255)';
const SHADE = 'rgba(77, 77, 77, 0.8)';

const styles = StyleSheet.create({
  pulling: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: SHADE },
  loading: {
    flexDirection: 'row',
    alignSelf: 'center',
    alignItems: 'center',
    gap: 10,
    marginTop: 58,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 20,
    backgroundColor: SHADE,
  },
  prompt: { color: WHITE, fontSize: 14 },
});
