/*
 * Draws a pressable from the theme's styles, with the caller's contextStyles merged in. The
 * content is the children, or else icon and text, and a spinner replaces either while
 * showIndicator is set. The theme is read during rendering inside an observer, so a new theme
 * redraws buttons that are already on screen.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  Pressable,
  StyleSheet,
  Text,
  View,
  type AccessibilityProps,
  type LayoutChangeEvent,
} from 'react-native';
import { Icon } from '@/components/kit';
import { touchTarget } from '@/components/kit/contract';
import { describeIcon } from '@/components/kit/images/describeIcon';
import { getThemedButtonStyles, type ThemedButtonStyles } from './getThemedButtonStyles';

export interface ThemedButtonProps extends AccessibilityProps {
  contextStyles?: ThemedButtonStyles;
  buttonText?: string;
  /** The name of the icon. */
  iconCls?: string;
  /** "right" puts the icon after the text. */
  iconLoc?: string;
  disabled?: boolean;
  /** Shows a spinner in place of the content. */
  showIndicator?: boolean;
  indicatorSize?: 'small' | 'large';
  /**
   * Gets the button's own properties instead of the press event, so one handler can serve several
   * buttons and tell them apart.
   */
  onPress?: (props: ThemedButtonProps) => unknown;
  onLongPress?: (props: ThemedButtonProps) => unknown;
  onLayout?: (event: LayoutChangeEvent) => void;
  /** Content in place of icon and text. */
  children?: ReactNode;
  testID?: string;
}

/** The app's own button, in the colours and fonts of the tenant's theme. */
export const ThemedButton = observer(function ThemedButton(props: ThemedButtonProps) {
  // What is named here stays away from Pressable, and the rest is spread onto it. So disabled is
  // left in the rest: Pressable itself must block the press, while the styles only dim the button.
  const {
    contextStyles,
    buttonText,
    iconCls,
    iconLoc,
    showIndicator,
    indicatorSize = 'small',
    onPress,
    onLongPress,
    children,
    ...pressableProps
  } = props;
  const styles = getThemedButtonStyles(contextStyles, props.disabled);
  const icon = iconCls ? (
    <Icon name={iconCls} contextStyles={{ container: styles.iconTextContainer, icon: styles.icon }} />
  ) : null;
  // Any truthy children win over icon and text, even an empty array. PlatformAction therefore
  // turns an empty array into undefined before it comes here.
  const content = children || (
    <>
      {iconLoc !== 'right' && icon}
      {buttonText ? (
        <View style={[layout.text, styles.buttonTextContainer]}>
          <Text style={styles.buttonText}>{buttonText}</Text>
        </View>
      ) : null}
      {iconLoc === 'right' && icon}
    </>
  );

  // The order counts: aria-label follows the spread so that the computed name is kept, and the
  // pressed style comes last so that its opacity replaces the usual 1. The minimum touch height is
  // only for buttons with text whose styles set no height.
  return (
    <Pressable
      role="button"
      aria-busy={showIndicator}
      {...pressableProps}
      aria-label={props['aria-label'] ?? props.accessibilityLabel ?? nameOf(props)}
      onPress={() => onPress?.(props)}
      onLongPress={onLongPress && (() => onLongPress(props))}
      style={({ pressed }) => [
        !children && layout.row,
        buttonText && styles.button.height === undefined && layout.touchable,
        styles.button,
        pressed && layout.pressed,
      ]}
    >
      {showIndicator ? <ActivityIndicator color={styles.activityIndicator.color} size={indicatorSize} /> : content}
    </Pressable>
  );
});

/** A name in words for a button that shows none. */
function nameOf({ buttonText, iconCls, showIndicator, children }: ThemedButtonProps) {
  if (children) return undefined;
  // Text that is drawn names the button by itself. Under the spinner it is not drawn, so "Save"
  // has to be given as the name.
  if (buttonText) return showIndicator ? buttonText : undefined;
  return iconCls && describeIcon(iconCls);
}

const layout = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  touchable: { minHeight: touchTarget },
  text: { flexShrink: 1 },
  pressed: { opacity: 0.6 },
});
