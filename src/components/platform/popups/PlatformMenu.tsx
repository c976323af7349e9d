/*
 * Draws a node's menu content in a styled view, passing it through `withTextsWrapped` first.
 */
import { View } from 'react-native';
import { withTextsWrapped } from '@/components/platform/text/withTextsWrapped';
import type { PlatformProps } from '@/quarl/platform/PlatformProps';

export function PlatformMenu({ style, menu }: PlatformProps & { menu: unknown }) {
  return <View style={style}>{withTextsWrapped(menu)}</View>;
}
