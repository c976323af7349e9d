/*
 * Draws the search row of the workbench page: an icon, a text field and, while there is text, a
 * cancel button. It keeps no text of its own: each keystroke goes out through onInputChange, and
 * the field shows what the parent hands back as inputValue. The cancel button just calls
 * onClearInput, so emptying the filter is the parent's work.
 */
import { observer } from 'mobx-react-lite';
import { Image, type LayoutChangeEvent, TextInput, View } from 'react-native';
import { PLACEHOLDER_COLOR } from '@/components/kit';
import { touchTarget } from '@/components/kit/contract';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { rootStore, serviceFactory } from '@/core/zucore';

interface Props {
  /**
   * Left out, it counts as the empty string, which hides the cancel button. A parent that doesn't
   * pass the typed text back holds the field at its old value.
   */
  inputValue?: string;
  onInputChange: (text: string) => void;
  onClearInput: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
}

export const SearchBox = observer(function SearchBox({
  inputValue = '',
  onInputChange,
  onClearInput,
  onLayout,
}: Props) {
  const { search, cancel } = serviceFactory.lang.generic;
  // Built anew during the render, inside the observer, so that observable values read for the
  // theme are tracked and a change of them redraws the box.
  const styles = getStyles();
  return (
    <View style={styles.box} onLayout={onLayout}>
      <View style={styles.row}>
        <Image source={require('../../../media/images/ruk/Search.png')} style={styles.icon} />
        <TextInput
          aria-label={search}
          placeholder={search}
          placeholderTextColor={PLACEHOLDER_COLOR}
          value={inputValue}
          onChangeText={onInputChange}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          disableFullscreenUI
          style={styles.field}
        />
        {inputValue !== '' && (
          <ThemedButton buttonText={cancel} contextStyles={styles.cancel} onPress={() => onClearInput()} />
        )}
      </View>
    </View>
  );
});

function getStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    box: { paddingVertical: 8, backgroundColor: theme.workbenchSearchBackgroundColor },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginHorizontal: '10%',
      paddingLeft: 14,
      paddingRight: 6,
      borderRadius: 20,
      backgroundColor: theme.inputBackgroundColor,
    },
    icon: { width: 20, height: 20 },
    field: {
      ...theme.fonts.default,
      flex: 1,
      minWidth: 0,
      height: touchTarget,
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
    cancel: { buttonType: 'secondary', button: { borderWidth: 0 } },
  } as const;
}
