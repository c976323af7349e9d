import { StyleSheet, View } from 'react-native';
import { ThemedKitButton } from '@/components/platform/themed/ThemedKitButton';
import { serviceFactory } from '@/core/services/serviceFactory';

/** Takes the place of a capture that found nothing, or whose value the server has refused. */
export const TryAgain = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.page}>
    <ThemedKitButton text={serviceFactory.lang.generic.tryAgain} onPress={onPress} />
  </View>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
});
