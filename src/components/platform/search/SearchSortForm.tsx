/*
 * Draws a search form with a keyword field, a sort section and buttons to clear, submit and
 * cancel. Typing changes local state; `takeText` passes the keyword to the owner when the field
 * loses focus or the form is submitted. Changes to the sort order go straight from `SortSection`
 * to the owner.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { ScrollView, Text, TextInput, useWindowDimensions, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { SearchSortProps } from '@/quarl/platform/searchProps';
import { getSearchSortFormStyles, type SearchSortFormStyles } from './getSearchSortFormStyles';
import { SortSection } from './SortSection';

type Reports = 'onSearchTermChange' | 'onSortTermsChange' | 'onSubmit' | 'onClear' | 'onCancel';

export interface SearchSortFormProps extends Pick<SearchSortProps, 'sortTerms' | 'sortableValues' | Reports> {
  searchTerm?: { value?: unknown };
  contextStyles?: Partial<SearchSortFormStyles>;
}

/** A keyword and a sort order. Every change is reported; only the text being typed is kept here. */
export const SearchSortForm = observer(function SearchSortForm(props: SearchSortFormProps) {
  const texts = serviceFactory.lang.searchSort;
  // The styles depend on the window's height.
  useWindowDimensions();
  const styles = getSearchSortFormStyles(props.contextStyles);
  const scroller = useRef<ScrollView>(null);
  // The term's value has an unknown type; anything but a string counts as an empty keyword.
  const keyword = typeof props.searchTerm?.value === 'string' ? props.searchTerm.value : '';
  // The keyword only fills the field on the first render. Afterwards it serves `takeText` as the
  // value to compare with.
  const [text, setText] = useState(keyword);
  /** A scanner's text and its return key come before the text is drawn. */
  const latest = useRef(text);

  // The ref changes at once, the state with the next render. `takeText` reads the ref, so a submit
  // that follows directly on the last character still gets the whole text.
  const type = (typed: string) => {
    latest.current = typed;
    setText(typed);
  };
  const takeText = () => {
    // Submitting is often followed by a blur. Once the owner has stored the term, the comparison
    // stops a second report.
    if (latest.current !== keyword) props.onSearchTermChange(latest.current);
  };
  // On a phone the field keeps the focus when a button is tapped.
  const submit = () => {
    // The owner must have the keyword before it is told to search.
    takeText();
    props.onSubmit();
  };
  // Emptying the ref as well keeps a later blur from reporting the old text. The owner hears only
  // `onClear` here, not a change of term.
  const clear = () => {
    type('');
    props.onClear();
  };

  // The list scrolls to its end whenever its content changes size, which brings a sort row added
  // at the bottom into view. With "handled", a tap on a control in the list works at once while
  // the keyboard is open.
  return (
    <View style={styles.formContainer}>
      <View style={styles.titleContainer}>
        <Text role="heading" style={styles.titleText}>
          {texts.title}
        </Text>
        <ThemedButton
          iconCls="close"
          contextStyles={{ button: styles.closeIconContainer, icon: styles.closeIcon }}
          onPress={() => props.onCancel()}
        />
      </View>
      <View style={styles.instructionsContainer}>
        <Text style={styles.instructionsText}>{texts.instructions}</Text>
      </View>
      <ScrollView
        ref={scroller}
        style={styles.scrollView}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => scroller.current?.scrollToEnd({ animated: true })}
      >
        <View style={styles.filterContainer}>
          <Text style={styles.filterTextLabel}>{texts.filterTitle}</Text>
          <TextInput
            aria-label={texts.filterTitle}
            style={styles.filterTextInput}
            value={text}
            onChangeText={type}
            returnKeyType="search"
            onBlur={takeText}
            onSubmitEditing={submit}
          />
        </View>
        <SortSection
          sortTerms={props.sortTerms}
          sortableValues={props.sortableValues}
          onSortTermsChange={props.onSortTermsChange}
          styles={styles}
        />
      </ScrollView>
      <View style={styles.buttonContainer}>
        <ThemedButton buttonText={texts.clearButtonText} contextStyles={{ buttonType: 'secondary' }} onPress={clear} />
        <ThemedButton buttonText={texts.submitButtonText} onPress={submit} />
      </View>
    </View>
  );
});
