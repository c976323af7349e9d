/*
 * Shows work packages as a table under a fixed heading, with each package's description and
 * briefcase controls on a second line. The form's list store supplies the records: a tap on a row
 * performs the list's default action, while the row's button goes through rowActionsOf for that
 * record alone. Heading and rows are laid out from the same column table, which keeps them in
 * step.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Panel } from '@/components/platform/panel/Panel';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { rukPageStyles } from '@/core/theme/rukPageStyles';
import { serviceFactory, uiHelper } from '@/core/zucore';
import { BriefcaseControls, type OnRowAction } from '@/pages/ruk/shared/BriefcaseControls';
import { type RowProps, RukList, type RukListProps } from '@/pages/ruk/shared/DialogStoreList';
import { listPropsOf, productPage, rowActionsOf } from '@/pages/ruk/shared/productPage';
import { RukPanelHeader } from '@/pages/ruk/shared/RukPanelHeader';
import type { WorkPackageFormStore } from '@/pages/ruk/stores';
import { PageText } from '@/pages/ruk/shared/PageText';

/** The work packages as a table, each with its button for the briefcase. */
export const WorkPackageListPage = productPage(
  (form: WorkPackageFormStore) => ({ listStore: form.workpackageListStore }),
  function WorkPackageListPage({ listStore, ...page }) {
    // The logo is switched separately for the upper and the lower bar; without it the bars are
    // still drawn.
    const { renderHeaderLogo, renderFooterLogo } = briefcaseStyles();
    return (
      <Panel markupTitle>
        <RukPanelHeader renderLogo={renderHeaderLogo}>
          <WorkPackageListHeader />
        </RukPanelHeader>
        <WorkPackageList {...listPropsOf(page, listStore)} onListAction={rowActionsOf(page, listStore)} />
        <RukPanelHeader renderLogo={renderFooterLogo} contextStyles={rukPageStyles().panelContainer} />
      </Panel>
    );
  },
);

/**
 * Each name is both a property of the record and a key of the heading texts. The widths add up to
 * 100% (30 + 20 + 25 + 25), so a wider column must take its share from another.
 */
const columns = [
  { name: 'Name', width: '30%' },
  { name: 'Disciplines', width: '20%' },
  { name: 'Creation_Date', width: '25%' },
  { name: 'Last_Update_Date', width: '25%' },
] as const;

/** On an upright phone a heading or a date of the usual size would break in the middle. */
const useTextSize = () => useWindowDimensions().width < 480 && styles.smallText;

export const WorkPackageListHeader = observer(function WorkPackageListHeader() {
  // False from a width of 480 upwards, which a style array skips; at 479 it is the style with font
  // size 12. It follows the window, so turning the device can change it.
  const textSize = useTextSize();
  // The frame style comes after the panel's, so that its paddings win where both set the same one
  // and the headings start where the rows do.
  const { panelHeaderStyle, columnHeading } = briefcaseStyles();
  return (
    <View style={[panelHeaderStyle, styles.frame, styles.columns]}>
      {columns.map(({ name, width }) => (
        <PageText key={name} style={[columnHeading, textSize, { width }]}>
          {serviceFactory.lang.ruk.workPackageColumns[name]}
        </PageText>
      ))}
    </View>
  );
});

/**
 * Passes the handler on under the name onAction, which the row and its BriefcaseControls expect.
 */
function WorkPackageList({ onListAction, ...list }: RukListProps & { onListAction?: OnRowAction }) {
  return <RukList {...list} Row={WorkPackageListItem} rowProps={{ onAction: onListAction }} />;
}

/**
 * Takes its text size from the same hook as the heading, so both shrink together. All its props go
 * on to BriefcaseControls, which needs the record, the index and the handler; without a handler
 * the row shows no briefcase button.
 */
export const WorkPackageListItem = observer(function WorkPackageListItem(props: RowProps & { onAction?: OnRowAction }) {
  const textOf = (name: string) => uiHelper.formatForRead(props.record, props.recordDef, name);
  const { workPackageColumn } = briefcaseStyles();
  const textSize = useTextSize();
  return (
    <View style={styles.frame}>
      <View style={styles.columns}>
        {columns.map(({ name, width }) => (
          <PageText key={name} style={[name === 'Name' && workPackageColumn, styles.cell, textSize, { width }]}>
            {textOf(name)}
          </PageText>
        ))}
      </View>
      <View style={styles.secondLine}>
        <PageText style={styles.description}>{textOf('Description')}</PageText>
        <BriefcaseControls {...props} />
      </View>
    </View>
  );
});

/**
 * The frame is shared by heading and rows, so a change to its side paddings moves both. A cell's
 * right padding lies within its percentage width, and so keeps neighbouring texts apart without
 * shifting the columns.
 */
const styles = StyleSheet.create({
  frame: { paddingLeft: 13, paddingRight: 7, paddingVertical: 8 },
  columns: { flexDirection: 'row' },
  cell: { paddingRight: 6 },
  smallText: { fontSize: 12 },
  secondLine: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4, paddingRight: 6 },
  description: { flex: 1 },
});
