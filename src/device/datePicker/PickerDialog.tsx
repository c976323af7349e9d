/*
 * Frames the picker it is given as `children` with a title and two buttons in a modal window. It
 * knows no date: `onConfirm` is called without one, so the caller has to hold what is picked. The
 * cancel button, a touch beside the box and the window's own request to close all end in
 * `onCancel`.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import type { DatePickerProps } from './types';

interface Props extends Pick<DatePickerProps, 'texts' | 'styles' | 'onCancel' | 'testID'> {
  children: ReactNode;
  /** Absent while there is no whole date to confirm. */
  onConfirm?: () => void;
}

/** The title and the two buttons, where the platform's picker brings none. */
export function PickerDialog({ children, texts, styles, onConfirm, onCancel, testID }: Props) {
  // The layer that catches touches beside the box is drawn before it and so lies beneath it;
  // touches on the box do not cancel. It has to claim the touch at its start, or it would never be
  // told of the release. Screen readers skip it, as the cancel button does the same.
  return (
    <ModalWindow label="Picker" onRequestClose={onCancel}>
      <View style={looks.backdrop}>
        <View
          aria-hidden
          style={StyleSheet.absoluteFill}
          onStartShouldSetResponder={() => true}
          onResponderRelease={onCancel}
        />
        <View style={[looks.box, styles?.container]} testID={testID}>
          <Text role="heading" style={[looks.title, styles?.title]}>
            {texts.title}
          </Text>
          {children}
          <View style={looks.buttons}>
            <Pressable role="button" style={looks.button} onPress={onCancel}>
              <Text style={[looks.cancel, styles?.cancel]}>{texts.cancel}</Text>
            </Pressable>
            <Pressable
              role="button"
              style={[looks.button, !onConfirm && looks.disabled]}
              disabled={!onConfirm}
              onPress={onConfirm}
            >
              <Text style={[looks.confirm, styles?.confirm]}>{texts.confirm}</Text>
            </Pressable>
          </View>
        </View>
      </View>
    </ModalWindow>
  );
}

/**
 * The box shrinks on narrow windows: at a width of 320, the padding of 12 on both sides leaves it
 * 296. The buttons' negative margin takes back 10 of their padding of 14, so the last label ends 4
 * short of the content's edge.
 */
const looks = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 12, backgroundColor: '#0008' },
  box: {
    width: 360,
    maxWidth: '100%',
    gap: 14,
    padding: 20,
    paddingBottom: 10,
    borderRadius: 14,
    backgroundColor: '#fff',
  },
  title: { fontSize: 18, fontWeight: '600', color: '#1c242c' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', marginRight: -10 },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 8 },
  disabled: { opacity: 0.4 },
  cancel: { fontSize: 16, fontWeight: '600', color: '#4a5561' },
  confirm: { fontSize: 16, fontWeight: '600', color: '#1558a6' },
});
