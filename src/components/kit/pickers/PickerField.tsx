import type { ReactNode } from 'react';
import { Pressable, type AccessibilityProps, type TextStyle, type ViewStyle } from 'react-native';
import { partId } from '@/components/kit/contract/partId';
import { looks } from '@/components/kit/styles/looks';
import { TextLabel } from '@/components/kit/text/TextLabel';

interface Props extends Pick<AccessibilityProps, 'role' | 'aria-label' | 'aria-expanded'> {
  /** The id of the list that is open. */
  'aria-controls'?: string;
  text?: string;
  /** The mark after the text. */
  children: ReactNode;
  styles: Record<'container' | 'disabledContainer', ViewStyle> & { text: TextStyle & { numberOfLines?: number } };
  disabled?: boolean;
  onPress: () => void;
  testID?: string;
}

/** The line that shows a chosen value and opens its picker. */
export function PickerField({ text, children, styles, disabled, testID, ...pressableProps }: Props) {
  const { numberOfLines, ...textStyle } = styles.text;
  // A browser reads the value of a combo box from its content, but calls a button by its label alone.
  const label = pressableProps['aria-label'];
  const isNamedByBoth = pressableProps.role === 'button' && label && text;
  return (
    <Pressable
      {...pressableProps}
      aria-label={isNamedByBoth ? `${label}: ${text}` : label}
      accessibilityValue={isNamedByBoth ? undefined : { text }}
      disabled={disabled}
      style={({ pressed }) => [disabled ? styles.disabledContainer : styles.container, pressed && pressedStyle]}
      testID={partId(testID, 'container')}
    >
      <TextLabel
        contextStyles={{ container: looks.fillsRow, text: textStyle }}
        numberOfLines={numberOfLines}
        testID={partId(testID, 'text')}
      >
        {text}
      </TextLabel>
      {children}
    </Pressable>
  );
}

const pressedStyle = { opacity: 0.5 };
