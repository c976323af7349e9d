import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { BaseList } from '@/components/platform/lists/BaseList';
import { PageLoading } from '@/components/platform/page/PageLoading';
import { packageManifest, rootStore, serviceFactory } from '@/core/zucore';
import type { PageProps } from '@/pages/navigation/PageProps';
import { PoweredByFooter } from '@/pages/shared/PoweredByFooter';
import { SubPage } from '@/pages/shared/SubPage';
import { Log } from '@/sdk';
import { LicenseEntry } from './LicenseEntry';
import type { LicenseRecord } from './LicenseRecord';
import { selectLicenses } from './selectLicenses';

export const AboutPage = observer(function AboutPage({ navigator }: PageProps) {
  const licenses = useLicenses();
  const theme = rootStore.themeStore.getSanitizedTheme();
  return (
    <SubPage title={serviceFactory.lang.mainMenu.about} onBack={() => navigator.goBack()}>
      {licenses ? (
        <BaseList
          listData={licenses}
          keyExtractor={({ name }) => name}
          onRenderItem={({ item }) => <LicenseEntry record={item} />}
          style={{ flex: 1, backgroundColor: theme.licenseBackground }}
          underlayColor={theme.listUnderlayColor}
          selectedUnderlayColor={theme.listSelectedUnderlayColor}
          tapUnderlayColor={theme.listTapUnderlayColor}
        />
      ) : (
        <PageLoading />
      )}
      <PoweredByFooter showVersion />
    </SubPage>
  );
});

/** The table holds the whole text of every licence, so it is loaded only now. */
function useLicenses() {
  const [licenses, setLicenses] = useState<LicenseRecord[]>();
  useEffect(() => {
    import('./licenseTable').then(
      ({ licenseTable }) => setLicenses(selectLicenses(licenseTable, packageManifest.dependencies)),
      (error) => {
        Log.error(error);
        serviceFactory.notify.showError(serviceFactory.lang.dialog.errors.errorRefreshingQueryTitle);
        setLicenses([]);
      },
    );
  }, []);
  return licenses;
}
