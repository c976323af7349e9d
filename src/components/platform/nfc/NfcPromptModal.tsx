/*
 * Draws the scan prompt from the one value that `nfcPrompt` keeps for the whole app.
 * `NfcService.getMessage` writes the instruction and later the outcome there, and the sheet
 * follows. Closing the window and pressing the button both end in `NfcService.cancel`, which
 * empties that value before it stops the reader, so the sheet goes without waiting for the device.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { Glyph } from '@/components/kit/images/Glyph';
import { ThemedKitButton } from '@/components/platform/themed/ThemedKitButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import { nfcPrompt } from './nfcPrompt';
import { NfcService } from './NfcService';

/** The app's own scan sheet, for Android and the browser. */
export const NfcPromptModal = observer(function NfcPromptModal() {
  // Has to be read during the render, for that is how `observer` learns which value to follow.
  const prompt = nfcPrompt.value;
  if (!prompt?.isModelOpen) return null;
  const { nfc, generic } = serviceFactory.lang;
  return (
    <ModalWindow label={nfc.ready} onRequestClose={NfcService.cancel}>
      <SafeAreaView style={styles.screen}>
        <View style={styles.card}>
          <Text role="heading" style={styles.heading}>
            {nfc.ready}
          </Text>
          <Glyph name="nfc" size={80} style={[styles.icon, prompt.error && styles.error]} />
          <Text aria-live="polite" style={[styles.message, prompt.error && styles.error]}>
            {prompt.message}
          </Text>
          <ThemedKitButton text={generic.cancel} contextStyles={cancelStyles} onPress={NfcService.cancel} />
        </View>
      </SafeAreaView>
    </ModalWindow>
  );
});

/**
 * The row puts the card at the bottom centre. It shrinks where 400 does not fit: a screen 360 wide
 * leaves 352 between the margins of 4.
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.15)',
  },
  card: {
    flexShrink: 1,
    width: 400,
    margin: 4,
    padding: 20,
    alignItems: 'center',
    borderRadius: 20,
    backgroundColor: '#FFFFFF',
  },
  heading: { marginBottom: 20, fontSize: 24 },
  icon: { marginBottom: 20, color: '#387fea' },
  message: { marginBottom: 40, color: '#000000', textAlign: 'center' },
  error: { color: '#db2727' },
});

const cancelStyles = {
  primaryContainer: { width: '90%', borderRadius: 10, borderColor: '#cecaca', backgroundColor: '#cecaca' },
  primaryText: { fontSize: 16, fontWeight: 'bold', color: '#000000' },
} as const;
