/*
 * Tries a choice field on two kinds of items, plain strings and records with an id and a text. A
 * button swaps the data set, and the chosen item is kept by this page and handed back to the
 * field. One function reduces both kinds to the text to show.
 */
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { Log } from '@/sdk';
import { ChoiceField } from '@/testscreens/fields/ChoiceField';
import { PressableText, Section } from '@/testscreens/shared/parts';
import { TallPage } from './TallPage';

type Item = string | { id: string; text: string; iconName: string };

const texts: Item[] = ['item 1', 'item 2', 'item 3', 'item 4', 'item 5'];
/**
 * The numbering goes on from the strings, from "item 6" for "a" to "item 10" for "e", so a label
 * tells which set is showing.
 */
const records: Item[] = ['a', 'b', 'c', 'd', 'e'].map((id, index) => ({ id, text: `item ${index + 6}`, iconName: '' }));

export function TestDropDownPage() {
  const [items, setItems] = useState(texts);
  const [selected, setSelected] = useState<Item>();
  const { width } = useWindowDimensions();

  function changeDataSet() {
    // Comparing by identity works because the state only ever holds one of these two arrays.
    setItems(items === texts ? records : texts);
    // The old choice does not belong to the new set.
    setSelected(undefined);
  }

  function pick(item: Item) {
    Log.debug('PRESS');
    setSelected(item);
  }

  return (
    <TallPage title="Simple Test DROP DOWN Page">
      <Section title="DROP DOWN">
        <PressableText onPress={changeDataSet}>Change Data Set</PressableText>
        <ChoiceField
          labelText="Drop Down Label"
          items={items}
          selectedItem={selected}
          textOf={(item) => (typeof item === 'string' ? item : item.text)}
          minItemWidth={width / 2}
          closingMillis={250}
          onChoose={pick}
        />
      </Section>
    </TallPage>
  );
}
