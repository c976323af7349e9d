import { observer } from 'mobx-react-lite';
import { Text, View, type TextStyle, type ViewStyle } from 'react-native';
import { TextField, type TextFieldProps } from '@/components/kit';
import { useMirroredState } from '@/components/kit/contract/useMirroredState';
import { browserStyle } from '@/device/browserStyle';
import { floatingLabelTextFieldStyles } from './floatingLabelTextFieldStyles';

export interface FloatingLabelTextFieldProps extends Omit<TextFieldProps, 'autoGrow' | 'contextStyles'> {
  /** The field gets taller with each line of its text. */
  autoGrow?: boolean;
  /** Shown under the field. */
  errorMessage?: string;
  style?: ViewStyle;
}

/** A themed text field whose placeholder moves above it once there is a text. */
export const FloatingLabelTextField = observer(function FloatingLabelTextField({
  autoGrow,
  errorMessage,
  style,
  ...fieldProps
}: FloatingLabelTextFieldProps) {
  const { placeholder, value, onChangeText } = fieldProps;
  const [text, setText] = useMirroredState(value ?? '');
  const { container, textField, errorState } = floatingLabelTextFieldStyles(style);
  const input: TextStyle = {
    ...(errorMessage ? { ...errorState.textField, borderColor: errorState.errorText.color } : textField),
    // A phone's input grows by itself. A browser's must be asked to, and an older one told of its lines.
    ...(autoGrow && browserStyle({ fieldSizing: 'content' })),
    ...(autoGrow && { minHeight: Math.max(fieldProps.multiline ? 96 : 40, text.split('\n').length * 22 + 18) }),
  };
  return (
    <View style={[container, errorMessage ? errorState.container : undefined]}>
      <Text aria-hidden numberOfLines={1} style={[textField, label]}>
        {text ? placeholder : ''}
      </Text>
      <TextField
        aria-label={placeholder}
        {...fieldProps}
        contextStyles={{ input }}
        onChangeText={(typed) => {
          setText(typed);
          onChangeText?.(typed);
        }}
      />
      {errorMessage ? (
        <Text role="alert" style={[errorState.errorText, { marginTop: 4 }]}>
          {errorMessage}
        </Text>
      ) : null}
    </View>
  );
});

// Its line is kept while it is empty, so that the field does not move at the first letter.
const label: TextStyle = { height: 18, fontSize: 12, opacity: 0.7 };
