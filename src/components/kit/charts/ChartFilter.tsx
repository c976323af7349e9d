/*
 * Shows a button that opens a window of filter rows: checkboxes for codes, pickers for dates and
 * two text fields for a numeric range. The entries belong to the parent: a choice goes up through
 * `onFilterPress`, and the rows change when new entries come down. Only the typed bounds are held
 * here, as texts, until the user submits a field or closes the window. The window is mounted only
 * while it is open, so these drafts start anew from the entries each time.
 */
import { startOfDay } from 'date-fns/startOfDay';
import { type ReactNode, useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Button } from '@/components/kit/buttons/Button';
import { touchTarget } from '@/components/kit/contract';
import { Glyph } from '@/components/kit/images/Glyph';
import { Modal } from '@/components/kit/overlays/Modal';
import { DateTimePicker } from '@/components/kit/pickers/DateTimePicker';
import { looks } from '@/components/kit/styles/looks';
import { TextField } from '@/components/kit/text/TextField';
import { numberOf } from './chartValue';

/** The empty text leaves that side open. */
type Range = [from: number | '', to: number | ''];

export interface FilterEntry {
  /** A code, a date, or the bounds of a range. */
  code: string | number | Date | Range;
  /** Of a date it is "fromDate" or "endDate". */
  description: string;
  checked: boolean;
  /** "code-ref", "date" or "decimal". */
  type?: string;
}

/**
 * `read` has to undo `show`, since the drafts begin as shown texts and are read back on closing.
 * If 1.25 were shown as "1.3", closing the window untouched would report a changed range.
 */
interface NumberTexts {
  groupSeparators?: string;
  show: (value: number) => string;
  /** `NaN` for a text that is no number. */
  read: (text: string) => number;
}

export interface FilterProps {
  filterable?: boolean;
  filterLabel?: string;
  filterArray?: FilterEntry[];
  /** How the bounds of a range are written. */
  filterNumbers?: NumberTexts;
  /** Writes the bounds of dates. */
  filterDateText?: (date: Date) => string;
  /** A code comes as it was, a bound with its new `code`. */
  onFilterPress?: (event: GestureResponderEvent | undefined, choice: { name: string; filter: FilterEntry }) => void;
}

export interface FilterStyles {
  filterButton: ViewStyle;
  filterButtonText: { color?: string };
}

/** The button above a chart, and the window in which the user leaves records out. */
export function ChartFilter(props: FilterProps & { contextStyles?: Partial<FilterStyles> }) {
  const {
    filterable,
    filterLabel,
    filterArray = [],
    filterNumbers,
    filterDateText,
    onFilterPress,
    contextStyles,
  } = props;
  const [isOpen, setIsOpen] = useState(false);
  // The state hook stands before this return, since hooks must run in the same order on each
  // render, also when `filterable` changes.
  if (!filterable) return null;
  const label = filterLabel || 'Filter';
  return (
    <>
      <Button
        text={label}
        iconName="filter-variant"
        variant="secondary"
        contextStyles={{
          container: { alignSelf: 'flex-start', margin: 8, marginBottom: 0, ...contextStyles?.filterButton },
          icon: contextStyles?.filterButtonText,
          text: contextStyles?.filterButtonText,
        }}
        onPress={() => setIsOpen(true)}
      />
      {isOpen && (
        <FilterWindow
          entries={filterArray}
          numbers={filterNumbers}
          dateText={filterDateText}
          onChoose={(filter, event) => onFilterPress?.(event, { name: filter.description, filter })}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}

interface WindowProps {
  entries: FilterEntry[];
  numbers?: NumberTexts;
  dateText?: FilterProps['filterDateText'];
  /**
   * Dates and ranges come without a press event.
   */
  onChoose: (entry: FilterEntry, event?: GestureResponderEvent) => void;
  onClose: () => void;
}

function FilterWindow({ entries, numbers = plainNumbers, dateText, onChoose, onClose }: WindowProps) {
  const range = entries.find(({ code }) => Array.isArray(code));
  const bounds = range?.code as Range | undefined;
  const [texts, setTexts] = useState(() => bounds?.map((bound) => (bound === '' ? '' : numbers.show(bound))) ?? []);

  // An open side is compared and reported as an empty text: the defaults step in where `numberOf`
  // gives undefined. With the bounds [1, 10] and the texts "1" and "20", the entry goes up with
  // [1, 20]; with "1" and "10" nothing is reported, so closing an untouched window does not
  // trigger the filter.
  function takeNumbers() {
    const [from = '', to = ''] = texts.map((text) => numberOf(numbers.read(text)));
    if (range && (from !== bounds?.[0] || to !== bounds[1])) onChoose({ ...range, code: [from, to] });
  }

  function close() {
    // Bounds that were typed but never submitted would be lost with the window, so they are taken
    // first.
    takeNumbers();
    onClose();
  }

  // The time of day is dropped: a picked date goes up as the start of that day in local time.
  const dateRow = (entry: FilterEntry, label: string) => (
    <Bound key={label} label={label}>
      <DateTimePicker
        aria-label={label}
        selectedDate={entry.code instanceof Date ? entry.code : undefined}
        toText={dateText}
        onConfirm={(date) => onChoose({ ...entry, code: startOfDay(date) })}
      />
    </Bound>
  );
  // `side` is the index that `map` passes, 0 for "From" and 1 for "To", and picks the matching
  // draft. Typing changes only that draft, so a half-written number such as "-" is not reported.
  const numberRow = (label: string, side: number) => (
    <Bound key={label} label={label}>
      <TextField
        aria-label={label}
        value={texts[side]}
        isNumeric
        scale={10}
        groupSeparators={numbers.groupSeparators}
        keyboardType="numbers-and-punctuation"
        onChangeText={(typed) => setTexts(texts.map((text, index) => (index === side ? typed : text)))}
        onSubmitEditing={takeNumbers}
      />
    </Bound>
  );
  const rowsOf = (entry: FilterEntry) => {
    // A range gives two rows, which is why the entries are laid out with `flatMap`.
    if (entry === range) return ['From', 'To'].map(numberRow);
    if (entry.type === 'date') return dateRow(entry, entry.description === 'fromDate' ? 'From' : 'To');
    return <CodeRow key={String(entry.code)} entry={entry} onPress={(event) => onChoose(entry, event)} />;
  };

  // The cancel button needs a list of children, also for a filter without entries.
  return (
    <Modal visible overlayClose showCancel cancelButtonText="Close" onClose={close}>
      {[
        <View key="rows" style={styles.rows}>
          {entries.flatMap(rowsOf)}
        </View>,
      ]}
    </Modal>
  );
}

/**
 * `parseFloat` reads a leading number, so "12 kg" gives 12, and an empty text gives `NaN`.
 */
const plainNumbers: NumberTexts = { show: String, read: Number.parseFloat };

function CodeRow({ entry, onPress }: { entry: FilterEntry; onPress: (event: GestureResponderEvent) => void }) {
  const { checked, description, code } = entry;
  return (
    <Pressable role="checkbox" aria-checked={checked} style={styles.row} onPress={onPress}>
      <Glyph name={checked ? 'checkbox-marked' : 'checkbox-blank-outline'} style={{ color: looks.cancelText.color }} />
      <Text style={[looks.fieldText, looks.fillsRow]}>{description || String(code)}</Text>
    </Pressable>
  );
}

/**
 * The visible label is hidden from screen readers because the field beside it carries the same
 * words as its `aria-label`.
 */
const Bound = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.row}>
    <Text aria-hidden style={[looks.fieldText, { minWidth: 48 }]}>
      {label}
    </Text>
    <View style={{ flex: 1 }}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  rows: { width: 300, maxWidth: '100%', paddingHorizontal: 16, paddingVertical: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: touchTarget + 8 },
});
