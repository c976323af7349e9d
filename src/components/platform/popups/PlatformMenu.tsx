import { View } from 'react-native';
import type { PlatformProps } from '@/quarl/platform/PlatformProps';
import { withTextsWrapped } from '@/components/platform/text/withTextsWrapped';

export function PlatformMenu({ style, menu }: PlatformProps & { menu: unknown }) {
  return <View style={style}>{withTextsWrapped(menu)}</View>;
}
