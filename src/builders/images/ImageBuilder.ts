/*
 * Turns a property into the props of the image component, which draws a picture, a signature or a
 * placeholder. The value decides the source, the view type and the theme decide size and menu, and
 * the mode decides whether anything can be changed. Size and placeholder are worked out together,
 * as the icon must not outgrow its picture. The props are derived afresh from the builder's data
 * at each build.
 */
import { BaseComponentBuilder, folvoCellOf } from '@/builders/contract';
import { rootStore } from '@/core/stores/rootStore';
import { LargeProperty, TypeNames } from '@/sdk';
import { expandImageSize } from './expandImageSize';
import { ImagePickerMenu } from './ImagePickerMenu';
import { LargePropertyImage, type LargePropertyImageProps } from './LargePropertyImage';
import type { PropertyImageContextStyles } from './PropertyImageProps';
import type { SignatureProps } from './SignatureProps';

const LARGEST_PLACEHOLDER = 125;

/** The picture or the signature of a property, from an address or from its content. */
export class ImageBuilder extends BaseComponentBuilder {
  override build() {
    return this.draw(LargePropertyImage, this.buildProps());
  }

  /**
   * The subject, such as "pump:photo", is set in details only, where it tells the image component
   * whether it still shows the same property of the same record.
   */
  buildProps(): LargePropertyImageProps {
    const { record, property, label, asyncDataCallback, beginChoice } = this.data;
    return {
      ...this.processImageProps(),
      ...this.processStyle(),
      onChangeImage: this.processChangeHandler(),
      beginChoice: beginChoice && (() => this.processChangeHandler(beginChoice())),
      availableActions: this.processActions(),
      signatureProps: this.getSignatureProps(),
      largeProperty: property?.value,
      asyncDataCallback,
      subject: this.isInDetails ? `${record?.id}:${property?.name}` : undefined,
      recordId: this.subject,
      label,
    };
  }

  getImageContextWithDefaultSize() {
    const { objectFit: _objectFit, ...style } = this.contextStyles.image ?? {};
    // One given side is enough to keep the default away; the missing side is left to
    // expandImageSize.
    if (style.width || style.height) return style;
    // Every view type other than a list takes the size for details.
    const size = this.data.viewType === TypeNames.ListTypeName ? this.theme.imageSizeList : this.theme.imageSizeDetail;
    return { ...style, width: size, height: size };
  }

  /** A row of a list shows nothing for a picture that is not there, unless it is waiting to be signed. */
  findPlaceholderIcon() {
    const { viewDef, property } = this.data;
    if (!this.isInDetails && !property?.value && !this.isToBeSigned) return null;
    return viewDef?.displayMediaInline ? this.theme.imagePlaceholderIcon : this.theme.imageBrokenPlaceholderIcon;
  }

  /**
   * An address gives a source directly, and an empty one gives neither source nor placeholder
   * flag. A large property not loaded yet counts as content, because it can still be fetched; a
   * loaded one without data gets the placeholder.
   */
  private processImageProps(): LargePropertyImageProps {
    const { property, propDef } = this.data;
    const value = property?.value;
    if (typeof value === 'string' && propDef?.isURLType) return value ? { imageSrc: { uri: value } } : {};
    const hasContent = value instanceof LargeProperty && (!value.isLoaded || Boolean(value.encodedData));
    return hasContent ? { isLargeProperty: true } : { showPlaceholder: true };
  }

  private processStyle(): LargePropertyImageProps {
    const image = this.getImageContextWithDefaultSize();
    const { width, height } = expandImageSize(image);
    // Sides that are not numbers are left out, since a text such as '50%' would turn the minimum
    // into NaN. A picture of 40 by 40 gives an icon of 40, one of 175 by 175 gives 125.
    const sides = [width, height].filter((side) => typeof side === 'number');
    return {
      style: this.getFrameStyle(),
      contextStyles: { ...this.contextStyles, image },
      placeholderIconCls: this.findPlaceholderIcon(),
      placeholderIconColor: this.theme.imagePlaceholderColor,
      // A placeholder larger than its picture would burst the row of a list.
      placeholderIconSize: Math.min(LARGEST_PLACEHOLDER, ...sides),
    };
  }

  /** Of the owner's style the padding counts, which lines the picture up with the fields. */
  private getFrameStyle() {
    // A cell brings its own pattern of the style names that pass.
    const names = folvoCellOf(this.props)?.picture.ownStyles ?? /^padding/;
    return Object.fromEntries(Object.entries(this.props.style ?? {}).filter(([name]) => names.test(name)));
  }

  /**
   * The default also applies when beginChoice returns undefined, so the ordinary handler then
   * takes the change. Without write mode, a property name or a handler the result is undefined.
   */
  private processChangeHandler(change = this.data.onValueChangeHandler): LargePropertyImageProps['onChangeImage'] {
    const name = this.data.property?.name;
    if (!this.isWriteMode || !name || !change) return undefined;
    return (data, mimeType) => change(name, data, mimeType);
  }

  /**
   * Outside details no actions are handed over. In read mode displaying is the only one left.
   */
  private processActions() {
    if (!this.isInDetails) return undefined;
    return this.isWriteMode ? Object.values(ImagePickerMenu.actions) : [ImagePickerMenu.ACTION_DISPLAY];
  }

  private getSignatureProps(): SignatureProps | undefined {
    if (!this.isToBeSigned) return undefined;
    // The numbers pass through Number: '300' becomes 300, while 0, an empty text or one that is no
    // number becomes undefined and so counts as not given.
    const { lineColor, lineThickness, backgroundColor, width, height } = this.contextStyles.signatureStyle ?? {};
    // A document may give its numbers as texts.
    return {
      isSignature: true,
      autoFocus: this.data.isFocused,
      lineColor: lineColor || undefined,
      lineThickness: Number(lineThickness) || undefined,
      backgroundColor: backgroundColor || undefined,
      width: Number(width) || undefined,
      height: Number(height) || undefined,
    };
  }

  private get contextStyles(): PropertyImageContextStyles {
    return this.props.contextStyles ?? {};
  }

  private get theme() {
    return rootStore.themeStore.getSanitizedTheme();
  }

  private get isInDetails() {
    return this.data.viewType === TypeNames.DetailsTypeName;
  }

  private get isWriteMode() {
    // Only an explicit false allows writing; an undefined mode counts as reading.
    return this.data.isReadMode === false;
  }

  private get isToBeSigned() {
    return this.isWriteMode && Boolean(this.data.propDef?.isSignatureType);
  }
}
