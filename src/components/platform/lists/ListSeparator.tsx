import { PixelRatio, StyleSheet } from 'react-native';
import { plain } from '@/device/plain';

export function ListSeparator() {
  return <plain.View style={styles.line} />;
}

// In a browser `hairlineWidth` is a whole point, however fine the screen.
const styles = StyleSheet.create({ line: { height: 1 / PixelRatio.get(), width: '100%', backgroundColor: 'black' } });
