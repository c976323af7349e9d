/*
 * Shows the camera with a frame over it and hands on a single code, after which it draws nothing
 * until it is mounted anew. The camera sends its reads to takeCode, which drops them unless
 * reading is on, and the scan prop switches reading through an effect. A failure puts a message in
 * the camera's place. A tap on the view becomes the camera's new focus point.
 */
import { useEffect, useRef, useState } from 'react';
import { Text, View, type GestureResponderEvent, type TextStyle, type ViewStyle } from 'react-native';
import { Glyph } from '@/components/kit/images/Glyph';
import { BarCodeCamera } from '@/device/barCodeCamera';
import type { BarCodeRead } from '@/device/barCodeCamera/types';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';

export interface BarCodeScannerProps {
  /** One plain style, for the camera's view as a whole. */
  contextStyles?: ViewStyle;
  /** Whether codes are read. The camera shows either way. */
  scan?: boolean;
  onScanStateChanged?: (isReading: boolean) => void;
  onBarcodeScanned: (read: BarCodeRead) => void;
}

/** Reports the first code that it reads, and then closes the camera for good. */
export function BarCodeScanner({
  contextStyles,
  scan = false,
  onScanStateChanged,
  onBarcodeScanned,
}: BarCodeScannerProps) {
  const [isCameraOpen, setIsCameraOpen] = useState(true);
  const [failure, setFailure] = useState<string>();
  // Shares of the view's width and height rather than pixels, starting at the centre.
  const [focusOn, setFocusOn] = useState({ x: 0.5, y: 0.5 });
  // Kept in a ref, as a new size alone changes nothing on screen. The starting 1 by 1 keeps the
  // division in moveFocus defined until the first layout.
  const size = useRef({ width: 1, height: 1 });
  // A second read can come before the first has been drawn.
  const isReading = useRef(scan);

  const setReading = useLatestCallback((isOn: boolean) => {
    // Only changes are reported, so a scanner that is mounted with scan already on starts reading
    // without a call.
    if (isOn === isReading.current) return;
    isReading.current = isOn;
    onScanStateChanged?.(isOn);
  });
  useEffect(() => setReading(scan), [scan, setReading]);

  const takeCode = (read: BarCodeRead) => {
    // Drops codes that come before scan is on, and a second one that comes before the camera has
    // gone.
    if (!isReading.current) return;
    onBarcodeScanned(read);
    // Comes after the report, so a parent hears of the code first and of the end of reading
    // second.
    setReading(false);
    setIsCameraOpen(false);
  };
  const moveFocus = ({ nativeEvent: { locationX, locationY } }: GestureResponderEvent) =>
    setFocusOn({ x: locationX / size.current.width, y: locationY / size.current.height });

  if (!isCameraOpen) return null;
  if (failure) {
    return (
      <View style={[view, contextStyles]}>
        <Glyph name="camera-off-outline" size={56} style={white} />
        <Text role="alert" style={failureText}>
          {failure}
        </Text>
      </View>
    );
  }
  return (
    <View
      aria-label="Camera"
      style={[view, contextStyles]}
      onLayout={({ nativeEvent }) => (size.current = nativeEvent.layout)}
      onStartShouldSetResponder={() => true}
      onResponderRelease={moveFocus}
    >
      <BarCodeCamera focusOn={focusOn} onRead={takeCode} onFailure={setFailure} />
      <View style={sight} />
    </View>
  );
}

const view: ViewStyle = {
  flex: 1,
  minHeight: 240,
  alignSelf: 'stretch',
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: '#000',
};
/**
 * With pointerEvents "none" a tap goes through the frame to what lies beneath. If the frame were
 * hit, the tap's position would be counted from the frame's corner and the focus would be wrong.
 */
const sight: ViewStyle = {
  width: 260,
  height: 180,
  borderWidth: 2,
  borderRadius: 16,
  borderColor: '#fffc',
  pointerEvents: 'none',
};
const white = { color: '#fff' };
const failureText: TextStyle = { ...white, maxWidth: 340, padding: 16, fontSize: 16, textAlign: 'center' };
