import { StyleSheet, Text, View } from 'react-native';

/** Says why something does not show, in its place. Its own ground keeps it readable in a tenant's dark theme. */
export const Notice = ({ text }: { text: string }) => (
  <View role="alert" style={styles.notice}>
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 4, backgroundColor: '#eee' },
  text: { color: '#464646', textAlign: 'center' },
});
