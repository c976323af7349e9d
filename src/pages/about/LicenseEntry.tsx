import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { rootStore, serviceFactory } from '@/core/zucore';
import type { LicenseRecord } from './LicenseRecord';

export const LicenseEntry = observer(function LicenseEntry({ record }: { record: LicenseRecord }) {
  const { fonts, externalLink } = rootStore.themeStore.getSanitizedTheme();
  const address = record.url || record.repository;
  return (
    <View style={styles.entry}>
      <Text style={fonts.aboutLicenseDetail}>
        <Text style={fonts.aboutLicenseHeader}>{record.name}</Text>
        {` ${record.description} (${record.licenses})`}
      </Text>
      {!!address && (
        <Text
          role="link"
          style={[fonts.aboutLicenseDetail, styles.link, { color: externalLink }]}
          onPress={() => serviceFactory.linking.openUrl(address)}
        >
          {address}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  entry: { flexShrink: 1, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 4 },
  link: { alignSelf: 'flex-start', maxWidth: '100%', paddingVertical: 8 },
});
