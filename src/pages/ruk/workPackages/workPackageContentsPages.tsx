import { observer } from 'mobx-react-lite';
import { type ImageSourcePropType, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Panel } from '@/components/platform/panel/Panel';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import {
  type DetailsDialogStore,
  type DialogPageProps,
  type ListDialogStore,
  pageController,
  serviceFactory,
} from '@/core/zucore';
import { textOf } from '@/pages/ruk/shared/details';
import { listPropsOf, productPage, rowActionsOf, useRecord, useShortTitle } from '@/pages/ruk/shared/productPage';
import { RukPanelHeader } from '@/pages/ruk/shared/RukPanelHeader';
import { rukPictures } from '@/pages/ruk/shared/rukPictures';
import type { WorkPackageDocumentsFormStore, WorkPackageTagsFormStore } from '@/pages/ruk/stores';
import { DocumentList } from './DocumentList';
import { type TabActionIds, TabbedFooter } from './TabbedFooter';
import { PageText } from '@/pages/ruk/shared/PageText';

export const WorkPackageDocumentsPage = productPage(
  (form: WorkPackageDocumentsFormStore) => ({ detailsStore: form.detailsStore, listStore: form.documentsListStore }),
  (page) => <Contents {...page} icon={rukPictures.documents} tab={{ tagsId: 'alias_ShowTags' }} />,
);

export const WorkPackageTagsPage = productPage(
  (form: WorkPackageTagsFormStore) => ({ detailsStore: form.detailsStore, listStore: form.tagsListStore }),
  (page) => <Contents {...page} icon={rukPictures.tags} tab={{ documentsId: 'alias_ShowDocs' }} />,
);

interface Props extends DialogPageProps {
  detailsStore: DetailsDialogStore;
  listStore: ListDialogStore;
  icon: ImageSourcePropType;
  tab: TabActionIds;
}

/** A work package above one of its two lists, and the tab that leads to the other. */
const Contents = observer(function Contents({ detailsStore, listStore, icon, tab, ...page }: Props) {
  useRecord(detailsStore, page.onError);
  useShortTitle(page);
  const { renderHeaderLogo, renderFooterLogo } = briefcaseStyles();
  return (
    <Panel markupTitle>
      <RukPanelHeader renderLogo={renderHeaderLogo} subTitle={textOf(detailsStore, 'Name')}>
        <WorkPackageDetailsHeader detailsStore={detailsStore} />
      </RukPanelHeader>
      <DocumentList {...listPropsOf(page, listStore)} onListAction={rowActionsOf(page, listStore)} icon={icon} />
      <TabbedFooter
        {...tab}
        onAction={({ actionId }) =>
          pageController.performAction({ ...page, dialogStore: listStore, actionId, selectedArray: [] })
        }
      />
      <RukPanelHeader renderLogo={renderFooterLogo} />
    </Panel>
  );
});

const WorkPackageDetailsHeader = observer(function WorkPackageDetailsHeader({
  detailsStore,
}: Pick<Props, 'detailsStore'>) {
  const { workPackageLabels, loading } = serviceFactory.lang.ruk;
  const { panelHeaderStyle, columnHeading } = briefcaseStyles();
  // A long description scrolls, or it would push the list and the tab off the page.
  const maxHeight = useWindowDimensions().height / 4;
  return (
    <ScrollView style={[panelHeaderStyle, { flexGrow: 0, maxHeight }]} contentContainerStyle={styles.bar}>
      <View style={styles.pairs}>
        {Object.entries(workPackageLabels).map(([name, label]) => (
          <View key={name} style={styles.pair}>
            <PageText style={columnHeading}>{label}</PageText>
            <PageText style={[styles.value, { color: columnHeading.color }]}>
              {textOf(detailsStore, name) ?? loading}
            </PageText>
          </View>
        ))}
      </View>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 13, paddingVertical: 8 },
  pairs: { width: '45%', flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  pair: { maxWidth: '100%', flexDirection: 'row', flexWrap: 'wrap', columnGap: 5 },
  value: { maxWidth: '100%' },
});
