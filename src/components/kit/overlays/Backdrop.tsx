import { StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  style?: ViewStyle;
  onPress?: () => void;
}

/** What lies behind a box in a modal window. It is no stop for the keyboard or a screen reader: they have "back". */
export function Backdrop({ style, onPress }: Props) {
  return (
    <View
      aria-hidden
      style={[StyleSheet.absoluteFill, style]}
      onStartShouldSetResponder={() => true}
      onResponderRelease={onPress}
    />
  );
}
