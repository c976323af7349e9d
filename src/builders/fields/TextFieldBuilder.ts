import { BaseComponentBuilder, folvoCellOf, tabSequence } from '@/builders/contract';
import type { TextFieldProps } from '@/components/kit';
import { whenTyped } from '@/components/kit/text/whenTyped';
import { NfcTextInput } from '@/components/platform/nfc/NfcTextInput';
import { ThemedTextField } from '@/components/platform/themed/ThemedTextField';
import { rootStore } from '@/core/stores/rootStore';
import { deviceInfo } from '@/device/deviceInfo';
import { keyboard } from '@/device/keyboard';
import { propertyFormatter, type ValueKind } from '@/sdk';

/** The input of every property that is typed. */
export class TextFieldBuilder extends BaseComponentBuilder {
  override build() {
    return this.draw(this.data.propDef?.isNFCType ? NfcTextInput : ThemedTextField, this.buildProps());
  }

  protected buildProps(): TextFieldProps {
    const value = this.textValue;
    const change = this.getChangeHandler();
    return {
      ...this.buildStyles(),
      ...this.buildInputProps(),
      value,
      // What the server computed is no edit.
      onChangeText: change && whenTyped(value, change),
    };
  }

  /** How the property is typed: keyboard, limits, and the way on to the next field. */
  protected buildInputProps(): TextFieldProps {
    const { property, propDef = {}, viewDef, label, isFocused, tabSequenceArray, tabSequenceHandler } = this.data;
    const value = this.textValue;
    const props: TextFieldProps = {
      'aria-label': label,
      subject: this.subject,
      ref: tabSequenceArray ? tabSequence.refFor(tabSequenceArray, property?.name ?? '') : this.data.refHandler,
      onSubmitEditing: tabSequenceHandler,
      returnKeyType: 'next',
      isSuggested: this.data.isUnsaved,
    };
    if (isFocused) props.autoFocus = true;
    if (propDef.isEmailType) props.keyboardType = keyboard.forEmail;
    if (propDef.isNumericType) Object.assign(props, numberProps(propDef, value));
    // A phone would cut a longer text that was scanned, picked or stored.
    if (viewDef?.displayLength && viewDef.displayLength > 0)
      props.maxLength = Math.max(viewDef.displayLength, props.isNumeric ? 0 : value.length);
    if (propDef.isPasswordType) props.secureTextEntry = true;
    if (propDef.isTextBlock) Object.assign(props, textBlock);
    else if (this.isInTextArea && !props.isNumeric && !props.secureTextEntry) Object.assign(props, wrappingLine);
    return props;
  }

  private get textValue() {
    const { stagedValue, property, propDef } = this.data;
    return this.resolveTextValue(stagedValue, property, propDef);
  }

  private get isInTextArea() {
    return folvoCellOf(this.props) !== undefined && (this.props.style?.numberOfLines ?? 1) > 1;
  }

  private buildStyles(): TextFieldProps {
    const { container, text } = this.splitStyle();
    const { variant: _variant, ...own } = this.props.contextStyles?.input ?? {};
    const color = rootStore.themeStore.getSanitizedTheme().textInputUnderlineColor;
    const underline = deviceInfo.os === 'ios' && { borderBottomWidth: 1, borderBottomColor: color };
    const frame = own.borderBottomWidth === 0 ? frameless : { borderColor: color };
    const cell = folvoCellOf(this.props)?.textField;
    return {
      contextStyles: {
        ...this.props.contextStyles,
        ...(cell && { focusedInput: cell.focusedInput }),
        container: Object.assign(container, cell?.container),
        input: Object.assign(text, frame, underline, cell?.input, own),
      },
      underlineColorAndroid: deviceInfo.os === 'android' && own.borderBottomWidth !== 0 ? color : undefined,
    };
  }
}

/** An input that wants no line beneath it stands in a frame of its owner's, and takes that frame's size. */
const frameless = { borderWidth: 0, borderRadius: 0, minHeight: 0 };

function numberProps(propDef: ValueKind, value: string): TextFieldProps {
  // A field without decimal places would neither take over a fraction from the server nor let the user correct it.
  const mayHaveFraction = /[.,]/.test(value) || (propDef.scale === undefined && !propDef.isIntType);
  const scale = propDef.scale || (mayHaveFraction ? 1 : 0);
  const { groupSeparators } = propertyFormatter;
  return { isNumeric: true, scale, groupSeparators, keyboardType: keyboard.forNumber(scale !== 0) };
}

/** The text wraps as it did while reading, but it has no lines of its own: the return key still leads on. */
const wrappingLine: TextFieldProps = { multiline: true, blurOnSubmit: true };

const textBlock: TextFieldProps = {
  multiline: true,
  blurOnSubmit: false,
  onSubmitEditing: stayInField,
  returnKeyType: keyboard.newLineKey,
  // Whoever is there goes on behind it, as behind the points of a check.
  isSuggested: false,
};

/** Without a handler the field would put the keyboard away at each new line. */
function stayInField() {}
