import { useLayoutEffect, useRef } from 'react';
import { Pressable } from 'react-native';
import { PlatformText } from '@/components/platform/text/PlatformText';
import { withTextsWrapped } from '@/components/platform/text/withTextsWrapped';
import { presses } from '@/device/strayPress/presses';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ActionProps } from '@/quarl/platform/elementProps';
import { ThemedButton, type ThemedButtonProps } from './ThemedButton';

/** What a document may say of a button. Its other attributes would go on to the phone's own view. */
type ButtonAttributes = Pick<
  ThemedButtonProps,
  | 'buttonText'
  | 'iconCls'
  | 'iconLoc'
  | 'disabled'
  | 'showIndicator'
  | 'indicatorSize'
  | 'accessibilityLabel'
  | 'accessibilityHint'
  | 'testID'
>;

/** A button, a text or any content that performs an action when it is pressed. */
export function PlatformAction(props: ActionProps & ButtonAttributes) {
  const { type, menuItem, style, xStyle, onFireAction, disabled, accessibilityLabel, testID } = props;
  const children = Array.isArray(props.children) && props.children.length === 0 ? undefined : props.children;
  const shownAt = useRef(0);
  useLayoutEffect(() => void (shownAt.current = Date.now()), [menuItem?.id]);
  // The second half of a double press on "Start" must not reach the "Finish" that has come in its place, nor that on "Edit"
  // the "Cancel". But whoever clicks on the client's own "Edit" and "Save" one after the other means both.
  const isMeant = () => presses.isSingleClick && engineConstants.isClientAction(menuItem?.id);
  const fire = () => (presses.isMeantForFormer(shownAt.current) && !isMeant()) || onFireAction();
  if (type === 'button') {
    const { buttonText = menuItem?.label, iconCls, iconLoc, showIndicator, indicatorSize, accessibilityHint } = props;
    const looks = { buttonText, iconCls, iconLoc, showIndicator, indicatorSize, contextStyles: xStyle };
    return (
      <ThemedButton {...looks} {...{ disabled, accessibilityLabel, accessibilityHint, testID }} onPress={fire}>
        {withTextsWrapped(children)}
      </ThemedButton>
    );
  }

  const isText = type === 'text' || (type !== 'custom' && !children);
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      testID={testID}
      onPress={fire}
      style={({ pressed }) => [!isText && style, pressed && pressedStyle]}
    >
      {isText ? (
        <PlatformText style={style} xStyle={xStyle}>
          {children || menuItem?.label}
        </PlatformText>
      ) : (
        withTextsWrapped(children)
      )}
    </Pressable>
  );
}

const pressedStyle = { opacity: 0.6 };
