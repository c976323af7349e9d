import { use, useState, type ReactNode } from 'react';
import { Pressable, View, type ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { useNextSubject } from '@/components/kit/contract/useNextSubject';
import { showFailure } from '@/components/kit/overlays/showFailure';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu } from '@/components/platform/popups/PopupContextMenu';
import { imagePickerMenuIds as ids } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import { pictures } from '@/device/pictures';
import type { Size } from '@/device/sheet/types';
import { StrayRowPress } from '@/device/strayPress/StrayRowPress';
import { DeleteQuestion } from './DeleteQuestion';
import type { ImageSrc } from './ImageSrc';
import { FullPage } from './pages/FullPage';
import { ImageAnnotator } from './pages/ImageAnnotator';
import { ImageDisplayViewer } from './pages/ImageDisplayViewer';
import type { SavedImage } from './pages/SavedImage';
import { SignaturePad } from './pages/SignaturePad';
import type { SignatureProps } from './SignatureProps';

export interface ImageAction {
  id: string;
  menuText: string;
}

interface Props {
  imageSrc?: ImageSrc | null;
  /** Only their ids count. */
  availableActions?: ImageAction[];
  signatureProps: SignatureProps;
  /** What is open for the picture closes when another record comes. A new one has no id. */
  recordId?: string;
  /** A deletion has no `data`. */
  onChangeImage?: (image: SavedImage & { uri?: string | null }) => void;
  /** Call it when a picture is chosen that takes a moment to be read, and the result with the picture. */
  beginChoice?: () => Props['onChangeImage'];
  captureMaxWidth?: number;
  captureMaxHeight?: number;
  style?: ViewStyle;
  /** The name in words of the picture. */
  label?: string;
  children?: ReactNode;
}

/** What can be done with a picture, behind a tap on it. A tap on a signature opens the pad. */
export function ImagePickerMenu(props: Props) {
  const { imageSrc, availableActions = [], signatureProps, onChangeImage, label = 'Image', children } = props;
  const { captureMaxWidth: maxWidth = 500, captureMaxHeight: maxHeight = 500 } = props;
  const [task, setTask] = useState<string | undefined>(signatureProps.autoFocus ? ids.signature : undefined);
  // An answer of the server can have the picture read anew. An open page keeps the one that it was opened with.
  const [opened, setOpened] = useState<ImageSrc>({});
  const [room, setRoom] = useState<Size>();
  const isStray = use(StrayRowPress);

  const leave = () => setTask(undefined);
  useNextSubject(props.recordId, leave);
  const finish = (image: SavedImage & { uri?: null }) => {
    leave();
    onChangeImage?.(image);
  };

  async function pick(source: keyof typeof pictures) {
    const change = props.beginChoice?.() ?? onChangeImage;
    try {
      const picture = await pictures[source]({ maxWidth, maxHeight });
      if (picture) change?.({ uri: picture.uri, data: picture.data, mimeType: picture.type || 'image/jpeg' });
    } catch (error) {
      showFailure(serviceFactory.lang.generic.error, error);
    }
  }

  function handleMenuAction({ id }: ImageAction) {
    setOpened(imageSrc ?? {});
    if (id === ids.import) void pick('pickFromLibrary');
    else if (id === ids.takePhoto) void pick('takePhoto');
    else setTask(id);
  }

  function drawPage() {
    if (task === ids.signature) return <SignaturePad {...signatureProps} onSave={finish} onCancel={leave} />;
    if (task === ids.annotate) return <ImageAnnotator imageSrc={opened} onSave={finish} onCancel={leave} />;
    if (task === ids.display) return <ImageDisplayViewer imageSrc={opened} onCancel={leave} />;
    return undefined;
  }

  const offered = entries.filter((entry) => availableActions.some(({ id }) => id === entry.id));
  const page = drawPage();
  if (!page && !signatureProps.isSignature && !offered.length)
    return <View style={[row, props.style]}>{children}</View>;

  // Under a page the picture keeps its room, so that the form is still scrolled to it afterwards.
  const content = (
    <View
      style={[row, leastTarget, page && room]}
      onLayout={({ nativeEvent: { layout } }) => setRoom({ width: layout.width, height: layout.height })}
    >
      {!page && children}
    </View>
  );
  return (
    <View style={[row, props.style]}>
      {signatureProps.isSignature ? (
        <Pressable
          role="button"
          aria-label={label}
          style={({ pressed }) => [row, pressed && { opacity: 0.6 }]}
          onPress={() => isStray() || setTask(ids.signature)}
        >
          {content}
        </Pressable>
      ) : (
        <PopupContextMenu isTransparent={false} TriggerComponent={content} triggerLabel={label}>
          {offered.map((entry) => ContextMenuItem.asMenuItem(entry, ({ value }) => handleMenuAction(value)))}
        </PopupContextMenu>
      )}
      {page && <FullPage>{page}</FullPage>}
      {task === ids.delete && (
        <DeleteQuestion onDelete={() => finish({ uri: null, data: null, mimeType: 'image/jpeg' })} onCancel={leave} />
      )}
    </View>
  );
}

ImagePickerMenu.ACTION_DISPLAY = { id: ids.display, menuText: 'Display Image' };
ImagePickerMenu.ACTION_TAKE_PHOTO = { id: ids.takePhoto, menuText: 'Take Photo' };
ImagePickerMenu.ACTION_IMPORT_IMAGE = { id: ids.import, menuText: 'Import Image' };
ImagePickerMenu.ACTION_DELETE_IMAGE = { id: ids.delete, menuText: 'Delete Image' };
ImagePickerMenu.ACTION_ANNOTATE_IMAGE = { id: ids.annotate, menuText: 'Annotate Image' };

const entries: ImageAction[] = [
  ImagePickerMenu.ACTION_DISPLAY,
  ImagePickerMenu.ACTION_TAKE_PHOTO,
  ImagePickerMenu.ACTION_IMPORT_IMAGE,
  ImagePickerMenu.ACTION_DELETE_IMAGE,
  ImagePickerMenu.ACTION_ANNOTATE_IMAGE,
];

/** The entries by their ids, in the order of the menu. */
ImagePickerMenu.actions = Object.fromEntries(entries.map((entry) => [entry.id, entry]));

const row: ViewStyle = { flexDirection: 'row', flexShrink: 1 };
const leastTarget: ViewStyle = { minWidth: touchTarget, minHeight: touchTarget };
