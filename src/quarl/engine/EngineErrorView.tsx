/*
 * Draws a failure as a fixed message above the error's own text, or above the thrown value as a
 * string.
 */
import { Text, View } from 'react-native';

export function EngineErrorView({ message, error }: { message: string; error: unknown }) {
  return (
    <View role="alert" style={{ flexDirection: 'column', margin: 20 }}>
      <Text style={{ margin: 10 }}>{message}</Text>
      <Text style={{ margin: 10, color: 'red' }}>{error instanceof Error ? error.message : String(error)}</Text>
    </View>
  );
}
