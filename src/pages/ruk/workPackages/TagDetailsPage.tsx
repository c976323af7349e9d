/*
 * Shows one tag as a column of labelled values between two header bars. productPage takes the
 * details store from the form and draws the body only if it is there; useRecord then has the
 * record read. The panel observes the store's record passed to it and fills in the values once one
 * arrives.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Panel } from '@/components/platform/panel/Panel';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory, uiHelper } from '@/core/zucore';
import { productPage, useRecord } from '@/pages/ruk/shared/productPage';
import { RukPanelHeader } from '@/pages/ruk/shared/RukPanelHeader';
import type { TagDetailsFormStore } from '@/pages/ruk/stores';
import type { Record as DataRecord, RecordDef } from '@/sdk';
import { PageText } from '@/pages/ruk/shared/PageText';

/** The engineering data of a tag. Its documents, which the form holds too, are not shown. */
export const TagDetailsPage = productPage(
  ({ detailsStore }: TagDetailsFormStore) => ({ detailsStore }),
  function TagDetailsPage({ detailsStore, onError }) {
    // Left at the default reading, "always", so a record that the store already holds is read
    // again when the page is mounted.
    useRecord(detailsStore, onError);
    return (
      <>
        <Panel markupTitle>
          <RukPanelHeader />
          <ScrollView>
            <TagPropertiesPanel record={detailsStore.record} recordDef={detailsStore.dialog.recordDef} />
          </ScrollView>
        </Panel>
        <RukPanelHeader />
      </>
    );
  },
);

interface Props {
  /**
   * While there is none, the labels are drawn already and every value shows the loading text.
   */
  record?: DataRecord | null;
  recordDef: RecordDef;
}

const TagPropertiesPanel = observer(function TagPropertiesPanel({ record, recordDef }: Props) {
  // The rows follow tagLabels and not the record: its keys are the property names to format, its
  // values the labels. A change to these language texts therefore changes which properties appear,
  // and in which order.
  const { tagLabels, loading } = serviceFactory.lang.ruk;
  const { inlineHeading } = briefcaseStyles();
  return (
    <View style={styles.panel}>
      {Object.entries(tagLabels).map(([name, label]) => (
        <View key={name} style={styles.row}>
          <PageText style={[inlineHeading, styles.label]}>{label}</PageText>
          <PageText style={styles.value}>{record ? uiHelper.formatForRead(record, recordDef, name) : loading}</PageText>
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  panel: { padding: 13, gap: 12 },
  row: { flexDirection: 'row' },
  label: { width: 150 },
  value: { flex: 1 },
});
