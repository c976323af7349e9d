/*
 * Shows a box with a search field above the names of the sheets that match it. The filter text is
 * local state, while the list and the selected name come from the owner. Both the box's cancel and
 * the toolbar's back button call `onClose`.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PavInput } from '@/pav/components';
import { layoutVariables, lightThemeVariables } from '@/pav/components/themes';
import { ModalBox, Toolbar, type ModalBoxProps } from '../ModalBox';
import { NameRows } from './MenuRow';

interface Props extends ModalBoxProps {
  sheetsTitleText?: string;
  searchPlaceholder?: string;
  sheetsList?: readonly string[];
  sheetSelected?: string;
  onSelect?: (name: string) => void;
  onClose?: () => void;
}

/** The sheets of a drawing beneath a filter, which lasts until another list comes. */
export function VisualizationSheetsMenu({
  sheetsTitleText,
  searchPlaceholder,
  sheetsList,
  sheetSelected,
  onSelect,
  onClose,
  ...modal
}: Props) {
  const [filterText, setFilterText] = useState('');
  // Holds the list as it came, undefined included. A default of `[]` in the parameters would be a
  // new array on each render, and the comparison below would never settle.
  const [filteredList, setFilteredList] = useState(sheetsList);
  // Setting state during the render makes React render again before it shows the old filter over
  // the new list. The test is by identity, so a new array with equal names clears the filter too.
  if (sheetsList !== filteredList) {
    setFilteredList(sheetsList);
    setFilterText('');
  }
  // Case is ignored, and an empty filter keeps all names.
  const filterSheets = (sheetsList ?? []).filter((name) => name.toLowerCase().includes(filterText.toLowerCase()));

  return (
    <ModalBox {...modal} titleText={sheetsTitleText} onCancel={onClose}>
      <Toolbar title={sheetsTitleText} hideCloseButton onBackButtonClick={onClose} />
      <View style={styles.subToolbar}>
        <PavInput
          aria-label={searchPlaceholder}
          placeholder={searchPlaceholder}
          value={filterText}
          onValueChange={setFilterText}
        />
      </View>
      <ScrollView keyboardShouldPersistTaps="handled">
        <NameRows names={filterSheets} selectedName={sheetSelected} onSelect={onSelect} />
      </ScrollView>
    </ModalBox>
  );
}

const styles = StyleSheet.create({
  subToolbar: {
    justifyContent: 'center',
    height: layoutVariables.heightEntity,
    paddingHorizontal: layoutVariables.marginM,
    borderBottomWidth: 1,
    borderColor: lightThemeVariables.borderColor,
  },
});
