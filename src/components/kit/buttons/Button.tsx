/*
 * Lays out an optional icon, text and busy indicator in a row inside ButtonBase, which handles the
 * press. All parts take their looks from one call to getButtonStyles, which is told the variant
 * and which parts stand side by side. The indicator only shows and announces that the button is
 * busy, so a caller that wants presses stopped has to pass disabled as well.
 */
import { ActivityIndicator } from 'react-native';
import type { KitProps, PressProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { describeIcon } from '@/components/kit/images/describeIcon';
import { Icon } from '@/components/kit/images/Icon';
import { TextLabel } from '@/components/kit/text/TextLabel';
import { ButtonBase } from './ButtonBase';
import { getButtonStyles, type ButtonStyles, type ButtonVariant } from './getButtonStyles';

export interface ButtonProps extends KitProps<ButtonStyles>, PressProps {
  text?: string;
  iconName?: string;
  /** Puts the icon after the text. */
  reverse?: boolean;
  variant?: ButtonVariant;
  showIndicator?: boolean;
  indicatorSize?: 'small' | 'large';
  'aria-label'?: string;
}

export function Button(props: ButtonProps) {
  const {
    text,
    iconName,
    reverse,
    variant = 'primary',
    showIndicator = false,
    indicatorSize = 'small',
    testID,
  } = props;
  const hasBoth = Boolean(iconName && text);
  // Padding is asked for only where two parts meet. Icon and text pad the text on its left, or on
  // its right with reverse, and an indicator that stands alone asks for none.
  const styles = getButtonStyles(props.contextStyles, {
    variant,
    padLeftText: hasBoth && !reverse,
    padRightText: hasBoth && Boolean(reverse),
    padIndicator: showIndicator && Boolean(iconName || text),
  });
  const icon = iconName ? (
    <Icon name={iconName} contextStyles={{ icon: styles.icon }} testID={partId(testID, 'icon')} />
  ) : null;
  // A button with an icon alone has no text to read out, so its name is derived from the icon
  // unless the caller gives one.
  return (
    <ButtonBase
      aria-label={props['aria-label'] ?? (iconName && !text ? describeIcon(iconName) : undefined)}
      aria-busy={showIndicator}
      contextStyles={styles}
      disabled={props.disabled}
      onPress={props.onPress}
      onLongPress={props.onLongPress}
      testID={partId(testID, 'container')}
    >
      {!reverse && icon}
      {text ? (
        <TextLabel contextStyles={{ container: mayWrap, text: styles.text }} testID={partId(testID, 'text')}>
          {text}
        </TextLabel>
      ) : null}
      {reverse && icon}
      {showIndicator && (
        <ActivityIndicator
          color={styles.indicator.color}
          size={indicatorSize}
          style={styles.indicator}
          testID={partId(testID, 'indicator')}
        />
      )}
    </ButtonBase>
  );
}

/**
 * React Native does not shrink children by default, so a long text would push the icon or the
 * indicator out of the row instead of wrapping.
 */
const mayWrap = { flexShrink: 1 };
