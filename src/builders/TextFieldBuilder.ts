import { Platform } from 'react-native';
import type { TextFieldProps } from '@/components/kit';
import { ThemedTextField } from '@/components/platform/ThemedTextField';
import { rootStore } from '@/core/stores/rootStore';
import type { ValueKind } from '@/sdk';
import { BaseComponentBuilder, tabSequence } from './contract';

/** The input of every property that is typed. */
export class TextFieldBuilder extends BaseComponentBuilder {
  override build() {
    return this.draw(ThemedTextField, this.buildProps());
  }

  protected buildProps(): TextFieldProps {
    const { property, propDef = {}, viewDef, label, isFocused, tabSequenceArray, tabSequenceHandler } = this.data;
    const value = this.resolveTextValue();
    const change = this.getChangeHandler();
    const props: TextFieldProps = {
      ...this.buildStyles(),
      value,
      'aria-label': label,
      // The field also reports the texts that it is given, and what the server computed is no edit.
      onChangeText: change && ((text) => text !== value && change(text)),
      ref: tabSequenceArray ? tabSequence.refFor(tabSequenceArray, property?.name ?? '') : this.data.refHandler,
      onSubmitEditing: tabSequenceHandler,
      returnKeyType: 'next',
    };
    if (isFocused) props.autoFocus = true;
    if (viewDef?.displayLength && viewDef.displayLength > 0) props.maxLength = viewDef.displayLength;
    if (propDef.isEmailType) props.keyboardType = 'email-address';
    if (propDef.isNumericType) Object.assign(props, numberProps(propDef, value));
    if (propDef.isPasswordType) props.secureTextEntry = true;
    if (propDef.isTextBlock) Object.assign(props, textBlockProps());
    return props;
  }

  private buildStyles(): TextFieldProps {
    const { container, text } = this.splitStyle();
    const { variant: _variant, ...own } = this.props.contextStyles?.input ?? {};
    const color = rootStore.themeStore.getSanitizedTheme().textInputUnderlineColor;
    const underline = Platform.OS === 'ios' && { borderBottomWidth: 1, borderBottomColor: color };
    return {
      contextStyles: { ...this.props.contextStyles, container, input: Object.assign(text, underline, own) },
      underlineColorAndroid: Platform.OS === 'android' && own.borderBottomWidth !== 0 ? color : undefined,
    };
  }
}

function numberProps(propDef: ValueKind, value: string): TextFieldProps {
  // A field without decimal places would neither take over a fraction from the server nor let the user correct it.
  const mayHaveFraction = /[.,]/.test(value) || (propDef.scale === undefined && !propDef.isIntType);
  const scale = propDef.scale || (mayHaveFraction ? 1 : 0);
  const pad = scale ? 'decimal-pad' : 'number-pad';
  return { isNumeric: true, scale, keyboardType: Platform.OS === 'ios' ? 'numbers-and-punctuation' : pad };
}

const textBlockProps = (): TextFieldProps => ({
  multiline: true,
  blurOnSubmit: false,
  onSubmitEditing: stayInField,
  returnKeyType: Platform.OS === 'android' ? 'next' : 'default',
});

/** Without a handler the field would put the keyboard away at each new line. */
function stayInField() {}
