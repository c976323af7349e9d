import { Pressable } from 'react-native';
import { PlatformText } from '@/components/platform/text/PlatformText';
import { withTextsWrapped } from '@/components/platform/text/withTextsWrapped';
import type { ActionProps } from '@/quarl/platform/elementProps';
import { ThemedButton, type ThemedButtonProps } from './ThemedButton';

type Props = ActionProps & Pick<ThemedButtonProps, 'buttonText' | 'iconCls' | 'iconLoc' | 'disabled' | 'testID'>;

/** A button, a text or any content that performs an action when it is pressed. */
export function PlatformAction({ id: _id, type, menuItem, style, xStyle, onFireAction, ...others }: Props) {
  const { children: given, ...rest } = others;
  const children = Array.isArray(given) && given.length === 0 ? undefined : given;
  const fire = () => onFireAction();
  if (type === 'button') {
    return (
      <ThemedButton buttonText={menuItem?.label} onPress={fire} contextStyles={xStyle} {...rest}>
        {withTextsWrapped(children)}
      </ThemedButton>
    );
  }

  const isText = type === 'text' || (type !== 'custom' && !children);
  return (
    <Pressable
      role="button"
      aria-label={rest.accessibilityLabel}
      disabled={rest.disabled}
      testID={rest.testID}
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
