import { useEffect, useImperativeHandle, useRef } from 'react';
import { Keyboard } from 'react-native';
import type { TextFieldHandle, TextFieldProps } from '@/components/kit';
import { ThemedTextField } from '@/components/platform/themed/ThemedTextField';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { typing } from '@/device/typing';
import { nfcPrompt } from './nfcPrompt';
import { NfcPromptModal } from './NfcPromptModal';
import { useTagScan } from './useTagScan';

interface Props extends TextFieldProps {
  /** Scans as soon as it shows, and cannot be typed into. */
  autoScan?: boolean;
}

/** A text field that scans a tag when it gets the focus. Whoever cancels the scan, or has no reader, may type. */
export function NfcTextInput({ autoScan, disabled, ref, ...props }: Props) {
  const field = useRef<TextFieldHandle>(null);
  const isFocusForTyping = useRef(false);
  useImperativeHandle(ref, () => field.current!, []);

  const scan = useTagScan(
    {
      onText: (text) => props.onChangeText?.(text),
      onSubmit() {
        // A tag in the last field saves the form, which would take the pad away from whoever is signing.
        if (!field.current || (!autoScan && isUserElsewhere()) || layoutHold.isTaken()) return;
        props.onSubmitEditing?.(field.current, field.current.getInput());
      },
      onGivenUp() {
        if (autoScan || isUserElsewhere()) return;
        isFocusForTyping.current = true;
        field.current?.setFocus();
      },
    },
    props.subject,
  );

  useEffect(() => {
    if (!autoScan) return;
    Keyboard.dismiss();
    scan();
  }, [autoScan, scan]);

  const scanOnFocus = () => {
    if (isFocusForTyping.current) {
      isFocusForTyping.current = false;
      return;
    }
    // Hides the keyboard. Besides, a browser would give the focus back when the prompt closes, and so scan for ever.
    field.current?.getInput()?.blur();
    scan();
  };

  return (
    <>
      <NfcPromptModal />
      <ThemedTextField {...props} ref={field} disabled={disabled || autoScan} onFocus={scanOnFocus} />
    </>
  );
}

/** A moment after a scan the user may be typing, or scanning, in another field, and must not be taken out of it. */
const isUserElsewhere = () => typing.isUnderWay() || Boolean(nfcPrompt.value);
