import { observer } from 'mobx-react-lite';
import { useState, type Ref } from 'react';
import { StyleSheet, Text, TextInput, View, type TextInputProps, type TextStyle } from 'react-native';
import { rootStore } from '@/core/zucore';

type InputProps =
  | 'value'
  | 'onChangeText'
  | 'onSubmitEditing'
  | 'secureTextEntry'
  | 'keyboardType'
  | 'returnKeyType'
  | 'autoComplete';

interface Props extends Pick<TextInputProps, InputProps> {
  ref?: Ref<TextInput>;
  placeholder: string;
  /** The placeholder stays, as a label, once the field holds text. */
  floatingLabelEnabled?: boolean;
  errorMsg?: string;
  disabled?: boolean;
  contextStyles?: { textField?: TextStyle };
}

/** A field for names, passwords and addresses: the keyboard neither corrects nor capitalises them. */
export const LabelledTextField = observer(function LabelledTextField(props: Props) {
  const { ref, placeholder, floatingLabelEnabled, errorMsg, disabled, contextStyles, ...rest } = props;
  const [isFocused, setIsFocused] = useState(false);

  const { colors, fonts, textInputUnderlineColor } = rootStore.themeStore.getSanitizedTheme();
  const restingColor = isFocused ? textInputUnderlineColor : colors.alternate3;
  const mutedColor = fonts.meta.color;
  return (
    <View style={[styles.field, disabled && styles.disabled]}>
      {floatingLabelEnabled && (
        <Text aria-hidden style={[fonts.meta, styles.label]}>
          {rest.value ? placeholder : ''}
        </Text>
      )}
      <TextInput
        {...rest}
        ref={ref}
        aria-label={placeholder}
        placeholder={placeholder}
        placeholderTextColor={mutedColor}
        readOnly={disabled}
        autoCapitalize="none"
        autoCorrect={false}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        // The keyboard stays open while the focus moves to the next field.
        blurOnSubmit={false}
        style={[
          fonts.default,
          styles.input,
          { borderColor: errorMsg ? colors.error : restingColor },
          contextStyles?.textField,
        ]}
      />
      {!!errorMsg && (
        <Text role="alert" style={[fonts.error, styles.error]}>
          {errorMsg}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  field: { marginVertical: 6 },
  disabled: { opacity: 0.6 },
  label: { minHeight: 20, fontSize: 13 },
  input: {
    minHeight: 48,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderRadius: 8,
    // The browser zooms in on a field with smaller letters.
    fontSize: 16,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  error: { marginTop: 6, fontWeight: 'normal' },
});
