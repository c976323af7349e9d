/*
 * Wraps an address as a `uri` source; other sources pass unchanged.
 */
import type { ImageSourcePropType } from 'react-native';

export const toImageSource = (source: string | ImageSourcePropType) =>
  typeof source === 'string' ? { uri: source } : source;
