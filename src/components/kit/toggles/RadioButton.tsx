/*
 * Draws one choice as a ring with a text beside it, and a dot in the ring while it is selected. It
 * does not remember the selection: a press goes to `onPress`, and the dot follows the `selected`
 * that the owner passes next.
 */
import { View, type TextStyle, type ViewStyle } from 'react-native';
import { ButtonBase } from '@/components/kit/buttons/ButtonBase';
import { touchTarget, type KitProps, type PressProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { TextLabel } from '@/components/kit/text/TextLabel';

interface Styles extends Record<'container' | 'disabledContainer' | 'outerButton' | 'innerButton', ViewStyle> {
  text: TextStyle;
}

export interface RadioButtonProps extends KitProps<Styles>, Pick<PressProps, 'onPress'> {
  text?: string;
  selected?: boolean;
}

export function RadioButton({ text, selected = false, disabled, onPress, contextStyles, testID }: RadioButtonProps) {
  const styles = mergeStyles(defaults, contextStyles);
  // The label may shrink, so a long text wraps inside the row instead of running past its end.
  return (
    <ButtonBase
      role="radio"
      aria-checked={selected}
      contextStyles={styles}
      disabled={disabled}
      onPress={onPress}
      testID={partId(testID, 'container')}
    >
      <View style={styles.outerButton}>{selected && <View style={styles.innerButton} />}</View>
      <TextLabel contextStyles={{ container: { flexShrink: 1 }, text: styles.text }} testID={partId(testID, 'text')}>
        {text}
      </TextLabel>
    </ButtonBase>
  );
}

const accent = '#004E72';
const row: ViewStyle = { minHeight: touchTarget, justifyContent: 'flex-start', gap: 10 };
/**
 * Each radius is half its width, which makes the circles round. The ring's 22 less two borders of
 * 2 leaves 18, so the centred dot of 12 has 3 free on every side.
 */
const defaults: Styles = {
  container: row,
  disabledContainer: row,
  outerButton: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 2,
    borderColor: accent,
    alignItems: 'center',
    justifyContent: 'center',
  },
  innerButton: { width: 12, height: 12, borderRadius: 6, backgroundColor: accent },
  text: { fontSize: 16 },
};
