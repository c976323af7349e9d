import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { common } from '@/testscreens/shared/styles';

interface Props {
  title: string;
  children: ReactNode;
}

/** Taller than the screen, so that a popup can be opened from any height. */
export function TallPage({ title, children }: Props) {
  return (
    <SafeAreaView style={common.fill}>
      <ScrollView>
        <View style={styles.content}>
          <Text style={common.title}>{title}</Text>
          {children}
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ content: { height: 2000 } });
