import { comparer } from 'mobx';
import { isValidElement, type ReactElement } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import type { TextLabelProps } from '@/components/kit';
import { ThemedTextLabel } from '@/components/platform/themed/ThemedTextLabel';
import { plain } from '@/device/plain';

/**
 * A built control in the free width of its line. Nearly all are labels in just the style that was asked for: those
 * become one text, in place of two views, a text and an observer.
 */
export function drawValue(control: ReactElement | null, style: TextStyle, recordId: string) {
  if (isValidElement<TextLabelProps>(control) && control.type === ThemedTextLabel) {
    const { children, numberOfLines, contextStyles } = control.props;
    if (comparer.shallow(contextStyles?.text, style) && comparer.shallow(contextStyles?.container, {})) {
      return (
        <plain.Text numberOfLines={numberOfLines} style={[styles.free, style]}>
          {children}
        </plain.Text>
      );
    }
  }
  return (
    <View key={recordId} style={styles.free}>
      {control}
    </View>
  );
}

const styles = StyleSheet.create({ free: { flex: 1 } });
