/*
 * Lays out a pane for editing a document: chips to choose a view or a stored document, fields for
 * name and text, an error line and four buttons. It holds no state of its own. What is typed or
 * chosen goes to the parent's handlers and appears only when it comes back in the properties.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, Text, TextInput, useWindowDimensions, View } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { looks } from '@/components/kit/styles/looks';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import { fontFamily } from '@/device/fontFamily';
import { keyboard } from '@/device/keyboard';
import type { QuarlEditorProps } from '@/quarl/platform/QuarlEditorProps';
import { NameChips } from './NameChips';

/** Stands above the page, not over it: what is tested shows at once in the room that is left, if any. */
export const PlatformQuarlEditor = observer(function PlatformQuarlEditor(props: QuarlEditorProps) {
  // Hooks must run in the same order at each render, so this one stands before the early return. A
  // window 390 high, such as a phone on its side, gives the pane the full height of its parent;
  // one 800 high gives it 62%.
  const isLow = useWindowDimensions().height < 500;
  if (!props.show) return null;
  const words = serviceFactory.lang.quarl.editor;
  // Each text is also the key of its button, so the four must differ. Only the last names a type,
  // and the others fall back to secondary. Handlers are called through press() without arguments,
  // which keeps ThemedButton's properties from them.
  const buttons = [
    { text: props.closeText, press: props.onClose },
    { text: props.restoreText, press: props.onRestore },
    { text: props.testText, press: props.onTest },
    { text: props.saveText, press: props.onSave, buttonType: 'primary' },
  ];

  // The name field and the chips of stored documents share quarlDocumentName, so typing the exact
  // name of a stored one marks its chip. An absent name becomes an empty text, which keeps the
  // field controlled. The error and the buttons stand outside the scroll view and stay in sight
  // however long the document is.
  return (
    <View role="region" aria-label={props.title} style={[styles.pane, { height: isLow ? '100%' : '62%' }]}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.fields}>
        <Text role="heading" numberOfLines={1} style={styles.title}>
          {props.title}
        </Text>
        <NameChips
          label={words.view}
          entries={props.dialogNames}
          chosenId={props.currentDialogId}
          onChoose={props.onDialogIdChange}
        />
        <NameChips
          label={words.stored}
          entries={props.documentNames.map((id) => ({ id }))}
          chosenId={props.quarlDocumentName}
          onChoose={props.onSelectDocument}
        />
        <TextInput
          autoCapitalize="none"
          placeholderTextColor="#808184"
          aria-label={words.documentName}
          placeholder={words.documentName}
          autoCorrect={false}
          value={props.quarlDocumentName ?? ''}
          onChangeText={props.onDocumentNameChange}
          style={styles.field}
        />
        <TextInput
          autoCapitalize="none"
          aria-label={words.documentText}
          multiline
          autoCorrect={false}
          spellCheck={false}
          keyboardType={keyboard.forCode}
          value={props.quarl}
          onChangeText={props.onDocumentChange}
          style={[styles.field, styles.text]}
        />
      </ScrollView>
      {props.errorMessage ? (
        <Text role="alert" style={styles.error}>
          {props.errorMessage}
        </Text>
      ) : null}
      <View style={styles.buttons}>
        {buttons.map(({ text, press, buttonType = 'secondary' }) => (
          <ThemedButton
            key={text}
            buttonText={text}
            onPress={() => press()}
            contextStyles={{ buttonType, button: styles.button, buttonText: styles.buttonText }}
          />
        ))}
      </View>
    </View>
  );
});

/**
 * The text field grows into the room that is left but keeps at least 96, and below that the fields
 * scroll. Buttons share a row up to 180 each and wrap when it is too narrow.
 */
const styles = StyleSheet.create({
  pane: { backgroundColor: '#F3F5F7', borderBottomWidth: 1, borderColor: '#B4B7BA' },
  fields: { flexGrow: 1, gap: 6, padding: 10, paddingBottom: 0 },
  title: { fontSize: 16, fontWeight: '600', color: '#1F2933' },
  field: { ...looks.field, ...looks.fieldText, paddingVertical: 8, backgroundColor: '#fff', color: '#1F2933' },
  text: {
    flex: 1,
    minHeight: 96,
    textAlignVertical: 'top',
    fontSize: 13,
    fontFamily: fontFamily.monospace,
  },
  error: { color: '#B3261E', fontSize: 14, paddingHorizontal: 10, paddingTop: 6 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 6, padding: 10 },
  button: { flexGrow: 1, maxWidth: 180, minHeight: touchTarget, paddingHorizontal: 8 },
  buttonText: { fontSize: 14 },
});
