/*
 * Lays out an edit page as a column: the children on top, and beneath them a row with Cancel and
 * Save unless the content brings its own. Both buttons report their layout to one handler, and the
 * greatest width seen so far goes back to them as a least width, which makes them equally wide. A
 * press just calls the matching callback, if there is one, so saving and leaving are up to the
 * owner.
 */
import { type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, View, type ViewStyle } from 'react-native';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ScrollArea } from '@/components/platform/box/ScrollArea';
import { SubmitButton } from '@/components/platform/buttons/SubmitButton';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';

export interface BaseDetailContextStyles {
  container?: ViewStyle;
  scrollView?: ViewStyle;
  buttonContainer?: ViewStyle;
  /**
   * A `width` given here or in `secondaryButton` replaces the shared least width for that button,
   * but its layout still counts towards the least width of the other.
   */
  primaryButton?: ViewStyle;
  secondaryButton?: ViewStyle;
}

interface Props {
  contextStyles?: BaseDetailContextStyles;
  /** The content brings its own Save and Cancel. */
  markupSaveCancel?: boolean;
  onCommit?: () => void;
  onCancel?: () => void;
  commitButtonText?: string;
  cancelButtonText?: string;
  /**
   * When false, the content stands directly in the column and has to fill or scroll by itself.
   */
  isScrollable?: boolean;
  inProgress?: boolean;
  children?: ReactNode;
}

/** The frame of an edit page: the content above Cancel and Save. */
export function BaseDetail({
  contextStyles = {},
  markupSaveCancel,
  onCommit,
  onCancel,
  commitButtonText = serviceFactory.lang.generic.save,
  cancelButtonText = serviceFactory.lang.generic.cancel,
  isScrollable = true,
  inProgress,
  children,
}: Props) {
  const [buttonWidth, setButtonWidth] = useState(0);
  // The width only grows: 80 for Cancel and 120 for Save end at 120 in either order, and setting
  // 120 again changes nothing, so layout comes to rest. The updater form is needed because both
  // events may arrive before the next render.
  const widen = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setButtonWidth((width) => Math.max(width, layout.width));
  // A least width, not a fixed one: a text that is wider than the other must not wrap.
  const buttonStyle = (own?: ViewStyle) => ({
    margin: 5,
    ...(own?.width === undefined && { minWidth: buttonWidth }),
    ...own,
  });

  return (
    <View style={[{ flex: 1 }, contextStyles.container]}>
      {isScrollable ? (
        <ScrollArea keyboardShouldPersistTaps="handled" style={[{ flex: 1 }, contextStyles.scrollView]}>
          {children}
        </ScrollArea>
      ) : (
        children
      )}
      {!markupSaveCancel && (
        <View style={[{ flexDirection: 'row' }, contextStyles.buttonContainer]}>
          <ThemedButton
            buttonText={cancelButtonText}
            contextStyles={{ buttonType: 'secondary', button: buttonStyle(contextStyles.secondaryButton) }}
            onLayout={widen}
            onPress={() => onCancel?.()}
          />
          <SubmitButton
            buttonText={commitButtonText}
            contextStyles={{ button: buttonStyle(contextStyles.primaryButton) }}
            showIndicator={inProgress}
            onLayout={widen}
            onPress={() => onCommit?.()}
          />
        </View>
      )}
    </View>
  );
}
