/*
 * Shows a field that scans by itself and passes each new text to `onNfcScanned`. The scanned text
 * is kept in state and handed back to the field as its value, while the attempt number serves as
 * the field's key. "Scan again" raises that number, which mounts a new field and so starts a new
 * scan.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Glyph } from '@/components/kit/images/Glyph';
import { ThemedKitButton } from '@/components/platform/themed/ThemedKitButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import type { NfcProps } from '@/quarl/platform/captureProps';
import { NfcTextInput } from './NfcTextInput';

/** The page of an NFC dialog. It scans as soon as it shows. */
export const NfcView = observer(function NfcView({ onNfcScanned }: NfcProps) {
  // Both change together: going from attempt 0 to 1 also empties the text, so the same tag read
  // twice is reported twice.
  const [{ attempt, text }, setScan] = useState({ attempt: 0, text: '' });
  const { colors } = rootStore.themeStore.getSanitizedTheme();
  const { tag, scanAgain } = serviceFactory.lang.nfc;

  const takeText = (scanned: string) => {
    // The field also reports the text that it is given.
    if (scanned === text) return;
    // Keeps the attempt, since a new key here would scan again after every tag.
    setScan({ attempt, text: scanned });
    onNfcScanned(scanned);
  };

  return (
    <View style={styles.page}>
      <View style={styles.column}>
        <Glyph name="nfc" size={56} style={[styles.icon, { color: colors.alternate2 }]} />
        <NfcTextInput
          key={attempt}
          autoScan
          aria-label={tag}
          placeholder={tag}
          value={text}
          contextStyles={fieldStyles}
          onChangeText={takeText}
        />
        <ThemedKitButton text={scanAgain} onPress={() => setScan({ attempt: attempt + 1, text: '' })} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  // At the top, clear of the scan sheet.
  page: { flexGrow: 1, alignItems: 'center', padding: 16, paddingTop: 64 },
  column: { width: '100%', maxWidth: 320, gap: 16 },
  icon: { alignSelf: 'center' },
});
const fieldStyles = { input: { textAlign: 'center' } } as const;
