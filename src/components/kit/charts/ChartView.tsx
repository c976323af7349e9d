import { comparer } from 'mobx';
import { type ReactNode, useMemo, useRef, useState } from 'react';
import { type AccessibilityProps, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Button } from '@/components/kit/buttons/Button';
import { withoutUndefined } from '@/device/basics';
import { chartLibrary } from '@/device/chart';
import type { ChartOption } from '@/device/chart/types';
import { Loaded } from '@/device/library/Loaded';

/** A data point's own members, and its label. */
export interface ChartItem {
  /** Of the point's record. */
  id?: string;
  name: string;
  value?: unknown;
  displayValue?: unknown;
}

export interface ItemHandlers {
  onSelectItem?: (item: ChartItem) => void;
  /** The action button of the chosen item was pressed. Without it there is no button. */
  onPress?: (item: ChartItem) => void;
  renderButtonText?: (item: ChartItem) => string;
}

interface Props extends ItemHandlers {
  option: ChartOption;
  /** What a screen reader says of the picture. */
  accessibility: AccessibilityProps;
  /** Stands above the picture. */
  header?: ReactNode;
  /** Stands in place of a picture that would show nothing. */
  notice?: string;
  /** Of `text`, the colour counts for the picture. */
  contextStyles?: { container?: ViewStyle; button?: ViewStyle; buttonText?: TextStyle; text?: { color?: string } };
  testID?: string;
  /** Lies over the picture. */
  children?: ReactNode;
}

/** Draws an option object. One that says the same as the last keeps the user's zoom and the chosen item. */
export function ChartView({ accessibility, contextStyles, onPress, onSelectItem, ...props }: Props) {
  const option = useDefinedOption(props.option);
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [choice, setChoice] = useState<{ item: ChartItem; option: ChartOption }>();
  const chosen = choice?.option === option ? choice.item : undefined;

  const choose = (item: ChartItem) => {
    setChoice({ item, option });
    onSelectItem?.(item);
  };
  const takesTouches = onPress || onSelectItem || option.tooltip || option.dataZoom;

  return (
    <View style={[styles.frame, contextStyles?.container]} testID={props.testID}>
      {props.header}
      <View style={styles.room} onLayout={({ nativeEvent: { layout } }) => setSize(layout)}>
        <View accessible {...accessibility} style={StyleSheet.absoluteFill}>
          {props.notice ? (
            <Text style={[styles.notice, contextStyles?.text]}>{props.notice}</Text>
          ) : (
            <Loaded library={chartLibrary}>
              {({ ChartSurface }) =>
                size.width > 0 &&
                size.height > 0 && (
                  <ChartSurface
                    option={option}
                    textColor={contextStyles?.text?.color}
                    width={size.width}
                    height={size.height}
                    onChoose={takesTouches ? choose : undefined}
                  />
                )
              }
            </Loaded>
          )}
        </View>
        {props.children}
      </View>
      {onPress && (
        <View style={styles.buttonRoom}>
          {chosen && (
            <Button
              text={props.renderButtonText?.(chosen) ?? chosen.name}
              onPress={() => onPress(chosen)}
              contextStyles={{ container: contextStyles?.button, text: contextStyles?.buttonText }}
            />
          )}
        </View>
      )}
    </View>
  );
}

/** The colours of successive series. */
ChartView.defaultColors = ['#2A7AB0', '#E8963A', '#3E9F6E', '#C9504C', '#8268B5', '#3AA9B8', '#B5638F', '#7B8794'];

function useDefinedOption(option: ChartOption) {
  const last = useRef<ChartOption>(undefined);
  return useMemo(() => {
    // The library would take `undefined` in place of its own default.
    const defined = withoutUndefined(option);
    if (!last.current || !comparer.structural(last.current, defined)) last.current = defined;
    return last.current;
  }, [option]);
}

const styles = StyleSheet.create({
  frame: { flex: 1, alignSelf: 'stretch', minHeight: 200 },
  room: { flex: 1, overflow: 'hidden' },
  notice: { margin: 'auto', color: '#464646' },
  // Kept free, so that the picture does not move under the finger.
  buttonRoom: { minHeight: 60, padding: 8 },
});
