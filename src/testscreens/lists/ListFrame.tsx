/*
 * Puts a list between a header line and a footer line in a titled panel, so that list screens
 * share one surrounding.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Panel } from '@/components/platform/panel/Panel';
import { common } from '@/testscreens/shared/styles';

export function ListFrame({ children }: { children: ReactNode }) {
  return (
    <Panel title="ListView Test">
      <View style={common.spread}>
        <Text>Header</Text>
        {children}
        <Text>Footer</Text>
      </View>
    </Panel>
  );
}
