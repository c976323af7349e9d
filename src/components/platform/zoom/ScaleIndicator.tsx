/*
 * Shows a scale as a whole percentage in a badge laid over its parent, so 1.256 reads 126%.
 */
import { StyleSheet, Text, View } from 'react-native';

export function ScaleIndicator({ scale }: { scale: number }) {
  return (
    <View style={styles.badge}>
      <Text style={styles.text}>{`${Math.round(scale * 100)}%`}</Text>
    </View>
  );
}

/**
 * A radius of half the 80 by 80 size makes a circle, and `pointerEvents` lets touches through to
 * what lies beneath.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 20,
    alignSelf: 'center',
    width: 80,
    height: 80,
    borderRadius: 40,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
    pointerEvents: 'none',
  },
  text: { color: 'white', fontSize: 16, fontWeight: 'bold', lineHeight: 16, textAlign: 'center' },
});
