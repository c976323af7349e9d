/**
 * Has a component pass scanned text on through one required callback.
 */
export interface NfcProps {
  onNfcScanned: (text: string) => void;
}
