/*
 * Stacks the rows in a scroll view inside two clipping containers. The date and the chosen text
 * are held by the screen and passed to the fields, which report changes back through the state
 * setters, and icon presses go to the debug log. Row gives its content a padded band, and
 * InputWithIcon pairs a text input with whatever icon element it is given.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { type GestureResponderEvent, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { ImageUrlIcon } from '@/builders/actionIcons/ImageUrlIcon';
import { PLACEHOLDER_COLOR } from '@/components/kit';
import { IconTouchable } from '@/components/platform/buttons/IconTouchable';
import { Log } from '@/sdk';
import { samplePicture } from '@/testscreens/shared/samples';
import { common, withDefaultFont } from '@/testscreens/shared/styles';
import { ChoiceField } from './ChoiceField';
import { ComponentWithIcon } from './ComponentWithIcon';
import { DateField } from './DateTimeSelector';

/** Rows of differently built controls in nested containers, each in a colour that shows how far it reaches. */
export function TestViewLayouts() {
  const [selectedDate, setSelectedDate] = useState(() => new Date());
  // Starts on one of the items of the ChoiceField below. That field compares with ===, so the text
  // has to equal an item exactly for it to be marked as selected.
  const [selectedItem, setSelectedItem] = useState('test 1');
  // This element and the next are each used twice, alone and in the pair, and every place gets its
  // own instance.
  const glyph = <IconTouchable name="amazon" onPress={logPress} />;
  const picture = <ImageUrlIcon imageUrl={samplePicture('Equipment')} aria-label="Picture" onPress={logPress} />;
  // The fragment turns the two icons into one element, which is what ComponentWithIcon takes. It
  // adds no view of its own, so both icons become direct items of the row beside the input.
  const both = (
    <>
      {glyph}
      {picture}
    </>
  );

  return (
    <SafeAreaView style={StyleSheet.absoluteFill}>
      <View style={[styles.clipping, { backgroundColor: 'steelblue' }]}>
        <View style={[styles.clipping, { backgroundColor: 'lightsteelblue' }]}>
          <ScrollView>
            <Row color="lightyellow">
              <Text style={{ fontSize: 30 }}>Read Only View</Text>
            </Row>
            <Row color="lightgreen">
              <Text style={{ fontSize: 20 }}>Date: </Text>
            </Row>
            <Row color="lightpink">
              <Text style={withDefaultFont().styles}>2019-01-24 4:30 PM plus some additional</Text>
            </Row>
            <Row color="lightcyan">
              <DateField labelText="This is the date" selectedDate={selectedDate} onValueChanged={setSelectedDate} />
            </Row>
            <Row color="wheat">
              <ChoiceField
                labelText="Test:"
                items={['test 1', '2', 'test 3']}
                selectedItem={selectedItem}
                textOf={String}
                closingMillis={10}
                onChoose={setSelectedItem}
              />
            </Row>
            <Row color="lavender">
              <InputWithIcon icon={glyph} value="Hello world..." />
            </Row>
            <Row color="peachpuff">
              <InputWithIcon icon={picture} />
            </Row>
            <Row color="honeydew">
              <InputWithIcon icon={both} />
            </Row>
          </ScrollView>
        </View>
      </View>
    </SafeAreaView>
  );
}

// The event itself leads to the whole tree of components, which the log would copy.
const logPress = ({ nativeEvent }: GestureResponderEvent) => Log.debug('CUSTOM PRESS: ', nativeEvent);

/**
 * The inner view is the row's only item, however many children are given.
 */
function Row({ color, children }: { color: string; children: ReactNode }) {
  return (
    <View style={[styles.row, { backgroundColor: color }]}>
      <View style={common.fill}>{children}</View>
    </View>
  );
}

/**
 * Without a value the input starts on its placeholder and keeps its own text; with one, as in the
 * "Hello world..." row, it shows that value.
 */
function InputWithIcon({ icon, value }: { icon: ReactElement; value?: string }) {
  const input = (
    <TextInput
      placeholder="TEST ME"
      placeholderTextColor={PLACEHOLDER_COLOR}
      value={value}
      style={withDefaultFont(styles.input).styles}
    />
  );
  // The input is handed over as an element, because ComponentWithIcon inspects its type to decide
  // where the icon goes.
  return <ComponentWithIcon BaseComponent={input} IconComponent={icon} />;
}

/**
 * The hidden overflow cuts a control off at the edge of its container instead of letting it draw
 * beyond. In the input, flex takes the width that the icons leave, and the zero minimum width lets
 * it shrink in a browser, where a flex item otherwise keeps its content width and could push the
 * icons out.
 */
const styles = StyleSheet.create({
  clipping: { flex: 1, overflow: 'hidden', padding: 5 },
  row: { flexDirection: 'row', padding: 8 },
  input: { flex: 1, minWidth: 0, minHeight: 44 },
});
