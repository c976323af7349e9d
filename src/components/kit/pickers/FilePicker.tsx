/*
 * Draws a button that opens the device's file dialog and hands the outcome to the owner. Files, a
 * cancel and a failed choice all arrive through the same callback, which has to tell them apart.
 */
import { use } from 'react';
import { Image, type ImageSourcePropType, type ViewStyle } from 'react-native';
import { ButtonBase } from '@/components/kit/buttons/ButtonBase';
import { Glyph } from '@/components/kit/images/Glyph';
import { toImageSource } from '@/components/kit/images/toImageSource';
import { documents } from '@/device/documents';
import type { PickedDocument } from '@/device/documents/types';
import { StrayRowPress } from '@/device/strayPress/StrayRowPress';

export interface FilePickerProps {
  contextStyle?: ViewStyle;
  /** Gets the chosen documents; nothing when the user cancelled; or the failure, whose message is for the user. */
  onDocumentsSelected?: (outcome: PickedDocument[] | Error | undefined) => void;
  /** Called when the user begins to choose. What it gives takes the place of `onDocumentsSelected`. */
  beginChoice?: () => FilePickerProps['onDocumentsSelected'];
  fileTypes?: ('allFiles' | 'images' | 'plainText' | 'audio' | 'video' | 'pdf')[];
  isMultiSelect?: boolean;
  imageSrc?: string | ImageSourcePropType;
  icon?: string;
  'aria-label'?: string;
}

export function FilePicker(props: FilePickerProps) {
  const { fileTypes = ['allFiles'], isMultiSelect = false, imageSrc, icon = 'file-image' } = props;
  const isStray = use(StrayRowPress);
  // A stray press must end here before `beginChoice` runs, or the owner would prepare for a choice
  // that never starts.
  const pick = async () => {
    if (isStray()) return;
    // The receiver is settled before the wait, so a render while the dialog is open cannot
    // redirect the outcome. If `beginChoice` is missing or gives nothing, `onDocumentsSelected`
    // gets it.
    const report = props.beginChoice?.() ?? props.onDocumentsSelected;
    // A rejection becomes a value, wrapped in an `Error` if it is not one already.
    const outcome = await documents
      .pick({ mimeTypes: fileTypes.map((type) => mimeTypes.get(type) ?? '*/*'), multiple: isMultiSelect })
      .catch((error: unknown) => (error instanceof Error ? error : new Error(String(error))));
    report?.(outcome);
  };
  return (
    <ButtonBase
      aria-label={props['aria-label'] ?? 'Choose a file'}
      contextStyles={{ container: { alignSelf: 'flex-start', gap: 8, ...props.contextStyle } }}
      onPress={() => void pick()}
    >
      {imageSrc ? (
        <Image source={toImageSource(imageSrc)} resizeMode="contain" style={{ width: size, height: size }} />
      ) : null}
      <Glyph name={icon} size={size} style={iconStyle} />
    </ButtonBase>
  );
}

const size = 50;
const iconStyle = { color: '#006e96' };
const mimeTypes = new Map([
  ['images', 'image/*'],
  ['plainText', 'text/plain'],
  ['audio', 'audio/*'],
  ['video', 'video/*'],
  ['pdf', 'application/pdf'],
]);
