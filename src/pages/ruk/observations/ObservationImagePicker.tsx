/*
 * Shows a photo and lets the user replace, delete or annotate it through a popup menu. A tap opens
 * the menu, and the chosen entry either calls the device's camera or library in pick or reports at
 * once in remove and annotate. The component keeps no photo: the new one goes to a callback and
 * comes back as imageSrc. Its only state is the flag behind the spinner.
 */
import { useRef, useState } from 'react';
import { ImagePickerMenu } from '@/builders/images/ImagePickerMenu';
import type { ImageSrc } from '@/builders/images/ImageSrc';
import { PropertyImage } from '@/builders/images/PropertyImage';
import type { PropertyImageContextStyles, PropertyImageProps } from '@/builders/images/PropertyImageProps';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu, type PopupContextMenuHandle } from '@/components/platform/popups/PopupContextMenu';
import { serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';
import { pictures } from '@/device/pictures';

/**
 * The three omitted props are declared anew below with shapes of their own.
 */
interface Props extends Omit<PropertyImageProps, 'contextStyles' | 'onLongPress' | 'beginChoice'> {
  contextStyles?: { zuImage?: PropertyImageContextStyles };
  captureMaxWidth?: number;
  captureMaxHeight?: number;
  /** In percent. */
  captureJpegCompressionQuality?: number;
  /** `data` is Base64; a deletion has none. */
  onChangedImage?: (data: string | undefined, mimeType: string) => unknown;
  /** Call it when a photo is chosen, which takes a moment to be read, and the result with the photo. */
  beginChoice?: () => Props['onChangedImage'];
  onAnnotateImage?: (imageSource: ImageSrc) => unknown;
  onLongPress?: (props: Props) => unknown;
}

/** The photo of an observation. A tap on it offers to take, import, delete or annotate it. */
export function ObservationImagePicker(props: Props) {
  // What is not named here, such as imageSrc and disabled, stays in image and goes on to
  // PropertyImage unchanged.
  const {
    contextStyles,
    captureMaxWidth: maxWidth = 500,
    captureMaxHeight: maxHeight = 500,
    captureJpegCompressionQuality = 100,
    onChangedImage,
    beginChoice,
    onAnnotateImage,
    onLongPress,
    ...image
  } = props;
  const { imageSrc } = image;
  const chooser = useRef<PopupContextMenuHandle>(null);
  // From the tap until the chooser, and the camera or library after it, have answered.
  const [processingPress, setProcessingPress] = useState(false);
  const texts = serviceFactory.lang.imagePicker;

  // The flag is cleared by onMenuHidden, so closing the menu without a choice ends the spinner
  // too.
  function openChooser() {
    setProcessingPress(true);
    chooser.current?.show();
  }

  async function pick(source: keyof typeof pictures) {
    setProcessingPress(true);
    // Runs before the first await, so that the owner can note the state in which the choice began.
    // Called after the wait, it could not tell that the user had left the edit meanwhile.
    const change = beginChoice?.() ?? onChangedImage;
    try {
      // Turns percent into a fraction of at most 1 and ignores the sign: -40 gives 0.4, and 250
      // gives 2.5, which is cut to 1.
      const quality = Math.min(Math.abs(captureJpegCompressionQuality) / 100, 1);
      const picture = await pictures[source]({ maxWidth, maxHeight, quality });
      // No picture means that nothing was chosen. It must not reach the callback, where missing
      // data stands for a deletion.
      if (picture) change?.(picture.data, picture.type);
    } catch {
      tell(texts.getImageError);
    } finally {
      // Runs after success, an empty answer and an error alike, so the spinner can't stay on.
      setProcessingPress(false);
    }
  }

  // Without a photo there is nothing to delete, so the user gets a message and the owner hears of
  // no change.
  const remove = () => (imageSrc ? onChangedImage?.(undefined, 'image/jpeg') : tell(texts.deleteImageError));
  const annotate = () => (imageSrc ? onAnnotateImage?.(imageSrc) : tell(texts.annotateImageError));

  return (
    <>
      <PropertyImage
        {...image}
        contextStyles={contextStyles?.zuImage}
        showLoadingIndicator={processingPress}
        showPlaceholder={!imageSrc}
        placeholderIconSize={125}
        onPress={openChooser}
        onLongPress={() => onLongPress?.(props)}
      />
      <PopupContextMenu ref={chooser} onMenuHidden={() => setProcessingPress(false)}>
        <ContextMenuItem text={ImagePickerMenu.ACTION_TAKE_PHOTO.menuText} onPress={() => void pick('takePhoto')} />
        <ContextMenuItem
          text={ImagePickerMenu.ACTION_IMPORT_IMAGE.menuText}
          onPress={() => void pick('pickFromLibrary')}
        />
        <ContextMenuItem text={texts.deleteButtonText} onPress={remove} />
        <ContextMenuItem text={texts.annotateButtonText} onPress={annotate} />
      </PopupContextMenu>
    </>
  );
}

function tell({ title, message, buttonText }: typeof serviceFactory.lang.imagePicker.getImageError) {
  void alert.show(title, message, [{ text: buttonText }]);
}
