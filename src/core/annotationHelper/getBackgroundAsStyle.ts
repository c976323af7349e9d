import type { ViewStyle } from 'react-native';
import type { Annotated } from './Annotated';
import { getBackgroundColor } from './getBackgroundColor';

/** A copy of the base style with the annotated background. */
export function getBackgroundAsStyle(record?: Annotated, property?: Annotated, base?: ViewStyle | null): ViewStyle {
  const backgroundColor = getBackgroundColor(record, property);
  return backgroundColor ? { ...base, backgroundColor } : { ...base };
}
