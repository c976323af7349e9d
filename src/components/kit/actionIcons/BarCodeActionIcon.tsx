/*
 * Shows a bar code button and, while scanning, a window with the scanner and a close icon. A
 * single state decides whether that window exists, so closing it unmounts the scanner, and the
 * next opening starts with a new one. A code that was read, the close icon and the window's own
 * request all end in the same close function.
 */
import { use, useEffect, useState } from 'react';
import { View, type TextStyle, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import type { KitProps } from '@/components/kit/contract';
import { useNextSubject } from '@/components/kit/contract/useNextSubject';
import { Icon } from '@/components/kit/images/Icon';
import { BarCodeScanner } from '@/components/kit/barCodes/BarCodeScanner';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import { StrayRowPress } from '@/device/strayPress/StrayRowPress';

type Styles = Record<'container' | 'closeIconContainer', ViewStyle> & Record<'icon' | 'closeIcon', TextStyle>;

export interface BarCodeActionIconProps extends KitProps<Styles> {
  size?: number;
  /** The scanner closes when another one comes. */
  subject?: string;
  /**
   * Gets the text of the code alone, although the scanner's read also carries its type.
   */
  onChange?: (code: string) => void;
}

/** Opens a scanner over the whole screen. */
export function BarCodeActionIcon(props: BarCodeActionIconProps) {
  const { contextStyles, disabled, size, testID, subject, onChange } = props;
  const [isScanning, setIsScanning] = useState(false);
  // The context holds a function, which is asked at the moment of the press. If it answers true,
  // the scanner stays shut.
  const isStray = use(StrayRowPress);
  // What take returns becomes the effect's cleanup, so React runs it when scanning ends and also
  // when the icon unmounts in the middle of a scan.
  useEffect(() => (isScanning ? layoutHold.take() : undefined), [isScanning]);
  const styles = mergeStyles(defaults, contextStyles);
  const close = () => setIsScanning(false);
  useNextSubject(subject, close);
  return (
    <>
      <Icon
        name="barcode-scan"
        size={size}
        contextStyles={styles}
        disabled={disabled}
        testID={testID}
        onPress={() => isStray() || setIsScanning(true)}
      />
      {isScanning && (
        <ModalWindow label="Scanner" onRequestClose={close}>
          <SafeAreaView style={screen}>
            <View style={screen}>
              <BarCodeScanner
                scan
                onBarcodeScanned={({ data }) => {
                  // Closing comes before the report, so the window goes even if onChange throws.
                  close();
                  onChange?.(data);
                }}
              />
              <Icon
                name="close-circle-outline"
                size={30}
                contextStyles={{ container: styles.closeIconContainer, icon: styles.closeIcon }}
                onPress={close}
              />
            </View>
          </SafeAreaView>
        </ModalWindow>
      )}
    </>
  );
}

/**
 * Used twice: on the SafeAreaView the black fills the insets as well, and the inner view gives the
 * close icon a box within them. An absolutely placed child ignores its parent's padding, so
 * without the inner view the icon could end up under a notch.
 */
const screen: ViewStyle = { flex: 1, backgroundColor: '#000' };
const defaults: Styles = {
  container: { justifyContent: 'center' },
  icon: {},
  closeIconContainer: { position: 'absolute', top: 16, right: 16, borderRadius: 22, backgroundColor: '#0008' },
  closeIcon: { color: '#fff' },
};
