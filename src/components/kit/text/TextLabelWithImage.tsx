/*
 * Joins an image and a text in one label: side by side, stacked, or with the image behind. The
 * image is built once as an element, and a flag decides whether it goes before or after the text.
 * The caller's sub-styles are divided among the outer view, the image and the text, and an empty
 * text leaves the image alone.
 */
import { View, type TextStyle, type ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { Image, type ImageProps } from '@/components/kit/images/Image';
import { TextLabel, type TextLabelProps } from './TextLabel';

type Styles = NonNullable<ImageProps['contextStyles']> & { text: TextStyle };

export interface TextLabelWithImageProps
  extends
    KitProps<Styles>,
    Omit<TextLabelProps, 'children' | 'contextStyles'>,
    Pick<ImageProps, 'imageSrc' | 'showLoadingIndicator' | `placeholderIcon${'Name' | 'Size' | 'Color'}`> {
  text?: string;
  imageHeight?: number;
  imageWidth?: number;
  imageStretch?: boolean;
  /** Puts the image before the text. */
  reverse?: boolean;
  /** Image and text stand one above the other. */
  stacked?: boolean;
  /** The image fills the label behind the text. */
  isBackgroundImage?: boolean;
}

export function TextLabelWithImage(props: TextLabelWithImageProps) {
  const { text, reverse, stacked, isBackgroundImage, testID } = props;
  const { container, image, loadingIndicator, text: textStyle } = props.contextStyles ?? {};
  // Behind the text, the caller's image style is laid over the full size, so a width given there
  // wins over the 100%.
  const picture = (
    <Image
      imageSrc={props.imageSrc}
      width={props.imageWidth}
      height={props.imageHeight}
      stretch={props.imageStretch}
      showLoadingIndicator={props.showLoadingIndicator}
      placeholderIconName={props.placeholderIconName}
      placeholderIconSize={props.placeholderIconSize}
      placeholderIconColor={props.placeholderIconColor}
      contextStyles={
        isBackgroundImage
          ? { container: behind, image: { width: '100%', height: '100%', ...image }, loadingIndicator }
          : { image, loadingIndicator }
      }
      testID={partId(testID, 'image')}
    />
  );
  // Later siblings are drawn over earlier ones, so a background image must come first or it would
  // cover the text.
  const comesFirst = reverse || isBackgroundImage;
  // Only a row turns the caller's alignment: 'flex-end' moves to `justifyContent`, while 'stretch'
  // becomes 'flex-start'. A column takes `alignItems` as it is.
  return (
    <View style={stacked ? [column, container] : asRow(container)} testID={partId(testID, 'container')}>
      {comesFirst && picture}
      {text ? (
        <TextLabel {...props} contextStyles={{ container: mayWrap, text: textStyle }} testID={partId(testID, 'text')}>
          {text}
        </TextLabel>
      ) : null}
      {!comesFirst && picture}
    </View>
  );
}

/** Callers align a label as a column, by `alignItems`. In a row that is the other axis. */
const asRow = ({ alignItems, ...container }: ViewStyle = {}): ViewStyle => ({
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: alignItems === 'flex-end' || alignItems === 'center' ? alignItems : 'flex-start',
  gap: 6,
  ...container,
});

const column: ViewStyle = { alignItems: 'flex-start', justifyContent: 'center', gap: 4, minHeight: 25 };
const behind: ViewStyle = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 };
/**
 * Without it a long text would keep its full width in the row and push past the edge.
 */
const mayWrap = { flexShrink: 1 };
