import { haveSameMembers } from '@/core/objectHelpers';
import { isValidElement, type ReactElement } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { TextLabel, type TextLabelProps } from '@/components/kit';
import { plain } from '@/device/plain';

/**
 * A built control in the free width of its line. Nearly all are labels in just the style that was asked for: those
 * become one text, in place of two views and a text.
 */
export function drawValue(control: ReactElement | null, style: TextStyle, recordId: string) {
  if (isValidElement<TextLabelProps>(control) && control.type === TextLabel) {
    const { children, numberOfLines, contextStyles } = control.props;
    if (haveSameMembers(contextStyles?.text, style) && haveSameMembers(contextStyles?.container, {})) {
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
