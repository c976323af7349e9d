/*
 * Shows each record as a row with an icon, three of its properties and two action buttons.
 * DocumentList passes the icon and the handler through rowProps, and RukList adds the record, its
 * definition and the index for each row. A button reports its action id with that record and
 * index, and the handler decides what follows. A tap on the row itself takes another way, through
 * the list's onPress.
 */
import { observer } from 'mobx-react-lite';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory, uiHelper } from '@/core/zucore';
import type { OnRowAction } from '@/pages/ruk/shared/BriefcaseControls';
import { type RowProps, RukList, type RukListProps } from '@/pages/ruk/shared/DialogStoreList';
import { PageText } from '@/pages/ruk/shared/PageText';

interface Props extends RukListProps {
  /** Stands before every row. */
  icon: ImageSourcePropType;
  /**
   * Without it both buttons are still drawn, but a press on them does nothing.
   */
  onListAction?: OnRowAction;
}

/** The documents or the tags of a work package. */
export function DocumentList({ icon, onListAction, ...list }: Props) {
  return <RukList {...list} Row={DocumentListItem} rowProps={{ icon, onAction: onListAction }} />;
}

const DocumentListItem = observer(function DocumentListItem({
  record,
  recordDef,
  index,
  icon,
  onAction,
}: RowProps & Pick<Props, 'icon'> & { onAction?: OnRowAction }) {
  const texts = serviceFactory.lang.ruk.observation;
  // Makes both buttons alike, so that they differ only in action id, icon and label.
  const button = (actionId: string, iconCls: string, label: string) => (
    <ThemedButton
      iconCls={iconCls}
      aria-label={label}
      contextStyles={briefcaseStyles().listActionButton}
      onPress={() => onAction?.({ actionId, record, index })}
    />
  );
  return (
    <View style={styles.row}>
      <Image source={icon} resizeMode="contain" style={styles.icon} />
      <View style={styles.texts}>
        {['Name', 'Title', 'Revision'].map((name) => (
          <PageText key={name} style={styles.text}>
            {uiHelper.formatForRead(record, recordDef, name)}
          </PageText>
        ))}
      </View>
      {button('alias_CreateComment', 'file-plus', texts.create)}
      {button('alias_ShowLatest', 'file-find', texts.showLatest)}
    </View>
  );
});

/**
 * The texts take the width that the icon and buttons leave, and wrap to further lines. The limit
 * of 100% on a single text keeps a long title within that width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 8 },
  icon: { width: 50, height: 50 },
  texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 10 },
  text: { maxWidth: '100%' },
});
