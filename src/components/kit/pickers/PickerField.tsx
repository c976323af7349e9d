import { type ReactNode, useId } from 'react';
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
  const textId = useId();
  return (
    <Pressable
      {...pressableProps}
      // A phone tells the value. A browser reads a combo box's from its content, and a button's as its description.
      accessibilityValue={{ text }}
      aria-describedby={pressableProps.role === 'button' && pressableProps['aria-label'] ? textId : undefined}
      id={textId}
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
