import { cloneElement, type ComponentType, isValidElement, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PullToRefreshIndicator, type PullToRefreshIndicatorProps } from './PullToRefreshIndicator';
import { type PullSettings, usePull } from './usePull';

/** The room for the prompt, below the arrow. */
const PROMPT_HEIGHT = 25;

interface Props extends PullSettings {
  /** Without it nothing at all is drawn. */
  showTopIndicator?: boolean;
  topIndicatorComponent?: ComponentType<PullToRefreshIndicatorProps> | ReactElement<PullToRefreshIndicatorProps>;
  topPullingPrompt?: string;
  topPullingIndicator?: string;
  topRefreshingIndicator?: string;
  styles?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Asks for a refresh when its content is dragged down, with one finger or with the mouse. */
export function PullToRefreshView({
  showTopIndicator = true,
  topIndicatorComponent: Indicator = PullToRefreshIndicator,
  topPullingPrompt = 'pull down to refresh',
  topPullingIndicator = '',
  topRefreshingIndicator = '',
  styles: rootStyle,
  children,
  ...settings
}: Props) {
  const { handlers, isHeld, scrollStatus, distance } = usePull(settings);
  if (!showTopIndicator) return <View />;

  const gap = scrollStatus === 'NOT_EXCEEDED_MIN_PULL_DOWN_DISTANCE' ? distance + PROMPT_HEIGHT : 0;
  const indicator: PullToRefreshIndicatorProps = {
    refreshing: settings.isLoading,
    scrollStatus,
    topPullingPrompt,
    topPullingIndicator,
    topRefreshingIndicator,
    styles: { container: { height: gap }, indicator: { height: distance } },
  };

  return (
    <View {...handlers} testID="pull-to-refresh" style={[styles.root, rootStyle]}>
      <View style={[styles.content, gap > 0 && { transform: [{ translateY: gap }] }]}>{children}</View>
      {/* While held it covers the content, or a mouse that lets go would click what it has dragged. */}
      <View style={[styles.overlay, !isHeld && styles.untouchable]}>
        {isValidElement(Indicator) ? cloneElement(Indicator, indicator) : <Indicator {...indicator} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  root: { overflow: 'hidden' },
  content: { flexGrow: 1, flexShrink: 1 },
  overlay: { position: 'absolute', inset: 0 },
  untouchable: { pointerEvents: 'none' },
});
