/*
 * Draws a message box in a modal window and keeps for itself whether it shows. A tap on the
 * backdrop and a call through the reference both run `setModalVisible`, the one place where the
 * visibility changes and the owner hears of it. A button just runs its handler, so an owner who
 * wants the box gone afterwards must hide it through the reference or stop drawing it.
 */
import { useImperativeHandle, useState, type ReactNode, type Ref } from 'react';
import { Pressable, Text, View, type TextStyle, type ViewStyle } from 'react-native';
import { Button } from '@/components/kit/buttons/Button';
import { looks } from '@/components/kit/styles/looks';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';

type Styles = { modal: ViewStyle } & Record<'title' | 'message', TextStyle>;

export interface PromptHandle {
  setModalVisible(visible: boolean): void;
}

export interface PromptProps {
  title?: string;
  message?: string;
  children?: ReactNode;
  /**
   * Each text is also the React key of its button, so the texts must differ.
   */
  buttonTexts?: string[];
  /** The handler of the button at the same position. A button does not hide the prompt. */
  onButtons?: (() => void)[];
  primaryButtonIndex?: number;
  contextStyles?: Partial<Styles> & { buttons?: { container?: ViewStyle; text?: TextStyle } };
  /** Leaves the screen behind the box undimmed. */
  transparent?: boolean;
  onShow?: () => void;
  /** The prompt has hidden itself: after a tap on anything but a button, or through `setModalVisible`. */
  onDismiss?: () => void;
  /** "Back" was pressed, which hides nothing by itself. */
  onRequestClose?: () => void;
  ref?: Ref<PromptHandle>;
}

/** A message box that shows as soon as it is drawn. */
export function Prompt(props: PromptProps) {
  const { title, message, children, buttonTexts = [], onButtons, primaryButtonIndex = 0, contextStyles } = props;
  const [isVisible, setIsVisible] = useState(true);
  // The owner is told only when a box that shows gets hidden: showing it, or hiding one that a
  // render has already hidden, calls no `onDismiss`.
  const setModalVisible = (visible: boolean) => {
    setIsVisible(visible);
    if (isVisible && !visible) props.onDismiss?.();
  };
  // Without a dependency list the handle is made anew after each render. One kept from the first
  // render would go on comparing with `isVisible` as it was then, `true`, and would report the
  // dismissal of a box that is already hidden.
  useImperativeHandle(props.ref, () => ({ setModalVisible }));

  // The component stays mounted with its state, so the reference can show the box again. The hooks
  // stand above this return because React needs the same ones in each render.
  if (!isVisible) return null;
  const styles = mergeStyles(defaults, contextStyles);
  const buttonStyles = mergeStyles(buttonDefaults, contextStyles?.buttons);
  // An empty title counts as none, here and in the heading below, so the dialog still has a name
  // for a screen reader.
  const label = title || 'Message';
  return (
    <ModalWindow label={label} onShow={props.onShow} onRequestClose={props.onRequestClose}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={[backdrop, !props.transparent && looks.dimmed]}
        onPress={() => setModalVisible(false)}
      >
        <View role="alertdialog" aria-label={label} style={styles.modal}>
          {title ? <Text style={styles.title}>{title}</Text> : null}
          {message ? <Text style={styles.message}>{message}</Text> : null}
          {children}
          {buttonTexts.length > 0 && (
            <View style={buttonRow}>
              {buttonTexts.map((text, index) => (
                <Button
                  key={text}
                  text={text}
                  variant={index === primaryButtonIndex ? 'primary' : 'secondary'}
                  contextStyles={buttonStyles}
                  onPress={() => onButtons?.[index]?.()}
                />
              ))}
            </View>
          )}
        </View>
      </Pressable>
    </ModalWindow>
  );
}

const centred: ViewStyle = { alignItems: 'center', justifyContent: 'center' };
const backdrop: ViewStyle = {
  ...centred,
  flexGrow: 1,
  padding: 10,
  cursor: 'auto',
  outlineStyle: 'solid',
  outlineWidth: 0,
};
const buttonRow: ViewStyle = { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: 10 };
const defaults: Styles = {
  modal: { ...looks.box, ...centred, borderRadius: 5, padding: 15, maxWidth: 420 },
  title: { fontSize: 18, fontWeight: 'bold', marginBottom: 10, textAlign: 'center' },
  message: { fontSize: 16, marginBottom: 15, textAlign: 'center' },
};
const buttonDefaults: { container: ViewStyle; text: TextStyle } = {
  container: { marginHorizontal: 5, minWidth: 88 },
  text: {},
};
