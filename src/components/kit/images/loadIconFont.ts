import { loadAsync } from 'expo-font';
import { Platform } from 'react-native';

/** A browser must download the font. Begun at start-up, it keeps the first icons from appearing after their page. */
export async function loadIconFont() {
  if (Platform.OS !== 'web') return;
  await loadAsync(
    'MaterialDesignIcons',
    require('@react-native-vector-icons/material-design-icons/fonts/MaterialDesignIcons.ttf'),
  );
}
