/*
 * Draws a property's text together with a picture by turning placement flags into layout props.
 * Text and styles come ready from the parent's buildProps, and the code here only arranges them.
 */
import { ThemedTextLabelWithImage } from '@/components/platform/themed/ThemedTextLabelWithImage';
import { TextLabelBuilder } from './TextLabelBuilder';

/** The text of a property with the picture that the server's annotations name, and where they place it. */
export class TextWithImageBuilder extends TextLabelBuilder {
  override build() {
    const { property, record } = this.data;
    // A flag on either the property or the record is enough, so two placements can hold at once.
    const isPlaced = (place: 'Center' | 'Left' | 'Right' | 'Under' | 'StretchUnder') =>
      Boolean(property?.[`isPlacement${place}`] || record?.[`isPlacement${place}`]);
    const isBehind = isPlaced('StretchUnder');
    // Both stacked placements leave reverse false. With no flag at all reverse is true, just as
    // for "Left".
    const stacked = isBehind || isPlaced('Under');

    const { children, ...label } = this.buildProps();
    // The parent can hand the same style objects to many labels, so changing them in place would
    // restyle the others.
    const container = { ...label.contextStyles.container };
    if (isPlaced('Left') && this.isNumberInTable()) container.justifyContent = 'flex-start';
    if (isBehind) container.flex = 1;

    return this.draw(ThemedTextLabelWithImage, {
      ...label,
      contextStyles: { ...label.contextStyles, container },
      text: isPlaced('Center') ? '' : children,
      imageSrc: property?.imageName || record?.imageName,
      reverse: !stacked && !isPlaced('Right'),
      stacked,
      imageStretch: isBehind,
      isBackgroundImage: isBehind,
    });
  }
}
