import { memo } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';

export const ListSeparator = memo(function ListSeparator() {
  return <View style={styles.line} />;
});

// In a browser `hairlineWidth` is a whole point, however fine the screen.
const styles = StyleSheet.create({ line: { height: 1 / PixelRatio.get(), width: '100%', backgroundColor: 'black' } });
