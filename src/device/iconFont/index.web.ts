/*
 * Loads the icon font and registers it as "MaterialDesignIcons", the family name to use in styles.
 */
import { loadAsync } from 'expo-font';
import type { IconFont } from './types';

export const iconFont: IconFont = {
  load: () =>
    loadAsync(
      'MaterialDesignIcons',
      require('@react-native-vector-icons/material-design-icons/fonts/MaterialDesignIcons.ttf'),
    ),
};
