/*
 * Draws the two lists of the briefcase page, each as the shared list with a row component of its
 * own. What a row needs beyond its record travels through rowProps. The rows change no data: they
 * hand actions to the callbacks that came in with the list's props.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { ListEmpty } from '@/components/platform/lists/ListEmpty';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory, uiHelper } from '@/core/zucore';
import { BriefcaseControls, type OnRowAction } from '@/pages/ruk/shared/BriefcaseControls';
import { type RowProps, RukList, type RukListProps } from '@/pages/ruk/shared/DialogStoreList';
import { type Record as DataRecord, QueuedEdit } from '@/sdk';
import { PageText } from '@/pages/ruk/shared/PageText';

/**
 * The action callback is taken out of the list's props and reaches each row under the name
 * onAction.
 */
export function DownloadedItemList({ onListAction, ...list }: RukListProps & { onListAction?: OnRowAction }) {
  return <RukList {...list} Row={DownloadedItemRow} rowProps={{ onAction: onListAction }} />;
}

/** Formats without the list's definitions, which are about other names than its records have. */
const DownloadedItemRow = observer(function DownloadedItemRow(props: RowProps & { onAction?: OnRowAction }) {
  const textOf = (name: string) => uiHelper.formatPropertyForRead(props.record.propAtName(name));
  return (
    <View style={styles.row}>
      <PageText style={[styles.name, briefcaseStyles().workPackageColumn]}>{textOf('Name')}</PageText>
      <PageText style={styles.fill}>{textOf('Description')}</PageText>
      <BriefcaseControls {...props} />
    </View>
  );
});

/**
 * What a row reports when its delete button is pressed. The id is that of the queue entry, while
 * the record is the one inside the edit, whose id can be missing or "null" for a new entry. A
 * removal must therefore go by this id and not by the record's.
 */
export interface RemovedItem {
  record: DataRecord;
  index: number;
  id: string;
  /** It has photos or files. */
  hasContent: boolean;
}

interface Removal {
  /** Without it a row has no delete button. */
  onRemoveEditedItem?: (edit: RemovedItem) => unknown;
  /**
   * Keeps the delete button in place but disables it, so the row does not change its layout during
   * a removal.
   */
  isLocked?: boolean;
}

export function OfflineTransactionList({ onRemoveEditedItem, isLocked, ...list }: RukListProps & Removal) {
  return (
    <RukList
      {...list}
      listEmptyComponent={NothingWaits}
      Row={OfflineTransactionItem}
      rowProps={{ onRemoveEditedItem, isLocked }}
    />
  );
}

/**
 * A component rather than a ready element, so the text is read when it is drawn and not when the
 * module loads.
 */
const NothingWaits = () => <ListEmpty text={serviceFactory.lang.ruk.briefcase.nothingWaits} />;

/** A queued edit, with the reason if the server has refused it. */
const OfflineTransactionItem = observer(function OfflineTransactionItem(props: RowProps & Removal) {
  const { record: entry, index, onRemoveEditedItem, isLocked } = props;
  // An entry that is not a queued edit is shown as a plain record: no large properties, no
  // password check, and hasContent is false.
  const edit = entry instanceof QueuedEdit ? entry : undefined;
  const { record, largeProperties } = edit ?? { record: entry, largeProperties: [] };
  // The text "null" counts as no id, too. A new entry gets a heading in place of the id line, and
  // its large properties are listed as added, not as changed.
  const isNew = !record.id || record.id === 'null';
  // One before the last is a field of the form.
  const reason = record.properties.findLast(({ name }) => name === 'Error');
  // The reason is left out of the lines below by identity, not by name. With two properties called
  // "Error", the first is drawn as an ordinary line and only the last as the error.
  const error = uiHelper.formatPropertyForRead(reason);
  const { ruk, generic } = serviceFactory.lang;
  const texts = ruk.briefcase;
  const { inlineHeading, deleteOfflineTransactionButton } = briefcaseStyles();

  // The label doubles as the React key, so labels should be unique among the lines of one array.
  const line = (label: string, text: string) => (
    <View key={label} style={styles.line}>
      <PageText style={[inlineHeading, styles.label]}>{label}</PageText>
      <PageText style={styles.fill}>{text}</PageText>
    </View>
  );
  return (
    <View style={styles.row}>
      <View style={styles.fill}>
        {isNew ? <PageText style={inlineHeading}>{texts.newEntry}</PageText> : line(texts.id, record.id)}
        {record.properties
          .filter((property) => property !== reason)
          .map((property) => {
            // Tells the formatter which values are passwords. Only a queued edit knows this; for a
            // plain record the flag is undefined.
            const kind = { isPasswordType: edit?.isPassword(property) };
            return line(property.name, uiHelper.formatPropertyForRead(property, kind));
          })}
        {largeProperties.map((name) => line(name, isNew ? texts.contentAdded : texts.contentChanged))}
        {error ? <PageText style={styles.error}>{error}</PageText> : null}
      </View>
      {onRemoveEditedItem && (
        <ThemedButton
          iconCls="delete"
          aria-label={generic.delete}
          disabled={isLocked}
          contextStyles={deleteOfflineTransactionButton}
          onPress={() => onRemoveEditedItem({ record, index, id: entry.id, hasContent: largeProperties.length > 0 })}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48, paddingHorizontal: 13, paddingVertical: 8 },
  name: { width: '30%' },
  fill: { flex: 1 },
  line: { flexDirection: 'row' },
  label: { maxWidth: '50%' },
  error: { color: '#ef2d2d', fontWeight: 'bold' },
});
