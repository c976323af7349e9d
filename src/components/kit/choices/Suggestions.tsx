/*
 * Offers up to five matches beneath a field in use, and draws nothing while items are missing, the
 * text is blank or nothing matches.
 */
import { View, type ViewStyle } from 'react-native';
import { tabKey } from '@/device/tabKey';
import type { AutoCompleteStyles } from './AutoComplete';
import type { ChoiceSource } from './Choice';
import { ChoiceRow } from './ChoiceRow';
import { matching } from './matching';
import type { Suggestion } from './Suggestion';
import { useChoices } from './useChoices';

interface Props extends ChoiceSource<Suggestion> {
  typed: string;
  styles: AutoCompleteStyles;
  onSelect: (item: Suggestion) => void;
}

/** The first few items that match a typed text. Items that cannot be loaded are no reason to stop the typing. */
export function Suggestions({ typed, styles, onSelect, ...source }: Props) {
  // Passes no close callback, unlike the two menus: there is no window here to close.
  const { items, pick } = useChoices(source);
  // A blank text would match every item, so it is ruled out first.
  const offered = items && typed.trim() ? matching(items, typed).slice(0, 5) : [];
  if (!offered.length) return null;
  return (
    <View role="menu" style={[list, styles.list]}>
      {offered.map((item) => (
        <ChoiceRow
          key={item.key}
          item={item}
          styles={styles}
          tabIndex={tabKey.passedBy}
          onPress={() => pick(() => onSelect(item))}
        />
      ))}
    </View>
  );
}

/**
 * Stands in the normal layout, not above it. `overflow` clips the rows' backgrounds to the rounded
 * corners.
 */
const list: ViewStyle = {
  marginTop: 4,
  borderWidth: 1,
  borderRadius: 6,
  borderColor: '#E1E3E5',
  backgroundColor: '#fff',
  overflow: 'hidden',
};
