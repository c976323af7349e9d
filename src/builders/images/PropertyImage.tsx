/*
 * Draws the picture of a property and wraps it in the menu that can change it. A spinner goes
 * before everything else; then comes the picture, or the placeholder if there is none or it failed
 * to load. The menu reports a change as an object, which is unpacked into data and type before it
 * reaches the caller. The address that failed is the only state kept here.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ActivityIndicator, Image, Pressable, View, type ImageStyle, type ViewStyle } from 'react-native';
import { folvoCellOf } from '@/builders/contract';
import { Glyph } from '@/components/kit/images/Glyph';
import { allowedActions } from './allowedActions';
import { expandImageSize } from './expandImageSize';
import { ImagePickerMenu } from './ImagePickerMenu';
import type { SavedImage } from './pages/SavedImage';
import { promoteBorderProps } from './promoteBorderProps';
import type { PropertyImageProps } from './PropertyImageProps';
import { propertyImageStyles } from './propertyImageStyles';

/** The picture of a property inside its menu; in its place a placeholder, or a spinner while it is read. */
export const PropertyImage = observer(function PropertyImage(props: PropertyImageProps) {
  const { contextStyles = {}, imageSrc, label, signatureProps = {}, beginChoice, onPress, onLongPress } = props;
  const { placeholderIconCls = 'file-image', placeholderIconSize = 125, placeholderIconColor = '#006e96' } = props;
  const [unreadableUri, setUnreadableUri] = useState<string>();
  const defaults = propertyImageStyles();
  // The style's own `resizeMode` goes before the prop, and "contain" comes last. It is taken out
  // of the style because the picture gets it as a prop.
  const { resizeMode = props.resizeMode ?? 'contain', ...style } = { ...defaults.image, ...ownImageStyle(props) };
  const uri = imageSrc?.uri;
  // The failed address is compared, so a new one is tried without any reset. Without the check for
  // an address, a missing one would equal the initial undefined and count as unreadable.
  const isUnreadable = Boolean(uri) && uri === unreadableUri;

  function drawPicture() {
    if (imageSrc && !isUnreadable) {
      const { image, wrapper } = promoteBorderProps(style);
      // A source without an address still takes up its box, and no placeholder is drawn.
      if (!uri) return <View style={style} />;
      return (
        <View style={[row, wrapper]}>
          <Image
            // A phone goes on showing the last picture until the next has loaded: that of another record.
            key={props.recordId}
            role="img"
            alt={label}
            aria-label={label}
            source={{ uri }}
            resizeMode={resizeMode}
            style={image}
            onError={() => setUnreadableUri(uri)}
          />
        </View>
      );
    }
    // A picture that failed to load gets the placeholder even where `showPlaceholder` is off.
    if (!(props.showPlaceholder || isUnreadable) || !placeholderIconCls) return null;
    // A width such as "50%" is no number, which leaves the size undefined.
    const size = placeholderIconSize || Number(style.width) || undefined;
    const placeholder = (
      <Glyph name={placeholderIconCls} size={size} style={[{ color: placeholderIconColor }, contextStyles.icon]} />
    );
    const cell = folvoCellOf({ contextStyles });
    return cell ? <View style={[style, cell.picture.placeholder]}>{placeholder}</View> : placeholder;
  }

  function drawContent() {
    if (props.showLoadingIndicator)
      return (
        <View style={[style, centred]}>
          <ActivityIndicator {...defaults.loadingIndicator} {...contextStyles.loadingIndicator} />
        </View>
      );
    if (!onPress && !onLongPress) return drawPicture();
    return (
      <Pressable
        role="button"
        aria-label={label ?? 'Image'}
        style={[defaults.container, contextStyles.container]}
        disabled={props.disabled}
        onPress={() => onPress?.()}
        onLongPress={onLongPress && (() => onLongPress(props))}
      >
        {drawPicture()}
      </Pressable>
    );
  }

  // An address that failed to load still counts as a picture here, so deleting it can still be
  // offered. `beginChoice` is wrapped only if it is given, as the menu otherwise falls back on
  // `onChangeImage`.
  return (
    <ImagePickerMenu
      // Editing begins with a new menu, which opens the pad of a signature that has the focus.
      key={signatureProps.isSignature ? 'signature' : 'picture'}
      style={props.style}
      imageSrc={imageSrc}
      label={label}
      availableActions={allowedActions(props, Boolean(uri))}
      signatureProps={signatureProps}
      recordId={props.recordId}
      onChangeImage={toReport(props.onChangeImage)}
      beginChoice={beginChoice && (() => toReport(beginChoice()))}
    >
      {drawContent()}
    </ImagePickerMenu>
  );
});

const toReport =
  (change: PropertyImageProps['onChangeImage']) =>
  ({ data, mimeType }: SavedImage) =>
    change?.(data, mimeType);

/**
 * A signature leaves `imageSize` out and takes its measures from `signatureStyle`. With a width of
 * 300 and no height there, the width becomes 300 and the height of the image style stays.
 */
function ownImageStyle({ contextStyles = {}, signatureProps }: PropertyImageProps): ImageStyle {
  if (!signatureProps?.isSignature) return expandImageSize(contextStyles.image);
  const { imageSize: _imageSize, ...style } = contextStyles.image ?? {};
  const { width, height } = contextStyles.signatureStyle ?? {};
  return { ...style, ...(width ? { width } : {}), ...(height ? { height } : {}) };
}

const row: ViewStyle = { flexDirection: 'row', flexShrink: 1 };
const centred: ViewStyle = { alignItems: 'center', justifyContent: 'center' };
