import { StyleSheet, View } from 'react-native';

export function ListSeparator() {
  return <View style={styles.line} />;
}

const styles = StyleSheet.create({
  line: { height: StyleSheet.hairlineWidth, width: '100%', backgroundColor: 'black' },
});
