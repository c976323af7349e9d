import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { getFormLayoutStyles } from './getFormLayoutStyles';

interface Props {
  direction: 'row' | 'column';
  first: ReactNode;
  second: ReactNode;
}

/** Two equal halves with a line between them. An empty half keeps its share. */
export const Split = observer(function Split({ direction, first, second }: Props) {
  const styles = getFormLayoutStyles();
  return (
    <View style={[styles.cell, { flexDirection: direction }]}>
      <View style={styles.cell}>{first}</View>
      <View style={styles.divider} />
      <View style={styles.cell}>{second}</View>
    </View>
  );
});
