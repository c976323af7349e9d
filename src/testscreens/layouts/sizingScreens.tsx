/*
 * Two screens for checking, by eye and in the log, how flex settings size boxes and wrap text. The
 * first draws yellow boxes in violet rows on a dark column; one switch shows or hides the column,
 * the other adds a box to its first row. The second puts a shrinking row into a growing one and
 * logs the widths that come out. Both draw on one style sheet, where the boxes and the long text
 * share the same wrapping rule.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { Log } from '@/sdk';
import { PressableText } from '@/testscreens/shared/parts';
import { common } from '@/testscreens/shared/styles';

const LABEL = 'A Label: ';
const LONG = 'Some relatively long text that very likely needs to wrap';
const texts = [LABEL, 'Some text of moderate length.', LONG];

// All that `flex: 0` means on a phone. A browser would read it as a box of no width.
const asWideAsContent: ViewStyle = { flex: 0, flexShrink: 0, flexBasis: 'auto' };

/**
 * The name is bound while rendering, and the handler that comes back logs the position and size of
 * the view under that name at each layout.
 */
const logLayout = (name: string) => (event: LayoutChangeEvent) => Log.debug(name, event.nativeEvent.layout);

/** The same boxes in six rows, each row under other flex settings. */
export function TestSizing() {
  // Hiding unmounts the whole column, so each showing lays the boxes out anew and logs their sizes
  // again. The added box is remembered up here and therefore survives the hiding.
  const [show, setShow] = useState(false);
  const [addbox, setAddbox] = useState(false);
  return (
    <SafeAreaView style={common.fill}>
      <PressableText onPress={() => setShow(!show)}>Show/Hide</PressableText>
      <PressableText onPress={() => setAddbox(!addbox)}>Add Box</PressableText>
      {show && (
        <View style={styles.column} onLayout={logLayout('top box')}>
          <View style={styles.row} onLayout={logLayout('blue box')}>
            <Boxes texts={[LABEL]} sizing={{ flex: 1 }} onLayout={logLayout('yellow box')} />
            <Boxes texts={texts.slice(1)} sizing={{ flex: 1 }} />
            {addbox && <Boxes texts={[LONG]} sizing={{ flex: 1 }} />}
          </View>
          <View style={styles.row}>
            <Boxes texts={[LABEL]} />
            <Boxes texts={texts.slice(1)} sizing={{ flexBasis: '100%', flexShrink: 1 }} />
          </View>
          <View style={styles.row}>
            <Boxes texts={[LABEL, 'A Longer Label', LABEL]} sizing={{ flexGrow: 1 }} />
          </View>
          {[{ flexGrow: 1, flexShrink: 1 }, { flex: -1 }, asWideAsContent].map((sizing, index) => (
            <View key={index} style={styles.row}>
              <Boxes texts={texts} sizing={sizing} />
            </View>
          ))}
        </View>
      )}
    </SafeAreaView>
  );
}

interface BoxesProps {
  texts: string[];
  /**
   * Applied after the shared box style, so it wins where both set the same property.
   */
  sizing?: ViewStyle;
  onLayout?: (event: LayoutChangeEvent) => void;
}

/**
 * Returns the boxes as a bare array, without a view around them. Each one is thus a direct flex
 * child of the calling row, and its sizing competes with that of its neighbours. The index serves
 * as key because a row may hold the same text twice, as the one with two labels does.
 */
const Boxes = ({ texts, sizing, onLayout }: BoxesProps) =>
  texts.map((text, index) => (
    <View key={index} style={[styles.box, sizing]} onLayout={onLayout}>
      <Text>{text}</Text>
    </View>
  ));

const logWidth = ({ nativeEvent }: LayoutChangeEvent) => Log.debug(`width: ${nativeEvent.layout.width}`);

/** A row that is wider than the screen, and may shrink. */
export function TestSizing2() {
  return (
    <SafeAreaView style={styles.growingColumn}>
      <View style={styles.growingRow} onLayout={logWidth}>
        <View style={styles.wideRow}>
          <View style={styles.textRow} onLayout={logWidth}>
            <Text>
              The pump at the harbour was overhauled in spring. Its seals were changed, its bearings greased and its
              housing painted. Since then it has run day and night without a fault. The next check is due in autumn.
            </Text>
          </View>
        </View>
      </View>
    </SafeAreaView>
  );
}

// A phone wraps a text at the width of the row around it, also in a box that may not shrink. A browser must be told.
const wrapping: ViewStyle = { flexDirection: 'row', maxWidth: '100%' };

/**
 * The violet rows have `flex: 1` and so divide the height of the column evenly, while `flex-start`
 * leaves each box only as tall as its text. In the second screen the wide row starts from 900 and
 * gives way: in a growing row 400 wide it ends at 400, and its padding of 5 on either side leaves
 * 390 for the text.
 */
const styles = StyleSheet.create({
  column: { flex: 1, backgroundColor: '#333' },
  row: { flex: 1, flexDirection: 'row', alignItems: 'flex-start', margin: 10, backgroundColor: 'blueviolet' },
  box: { ...wrapping, margin: 5, backgroundColor: 'yellow' },
  growingColumn: { flexGrow: 1, alignItems: 'stretch', backgroundColor: '#333' },
  growingRow: { flexGrow: 1, flexDirection: 'row', alignItems: 'flex-start', backgroundColor: 'blueviolet' },
  wideRow: { flexDirection: 'row', width: 900, flexShrink: 1, padding: 5, backgroundColor: 'purple' },
  textRow: { ...wrapping, backgroundColor: 'teal' },
});
