/*
 * Joins the kit's label with an image to the plain label's styles, so that both follow the same
 * font.
 */
import { TextLabelWithImage } from '@/components/kit';
import { themeComponent } from '@/core/theme/themeComponent';
import { getThemedTextLabelStyles } from './ThemedTextLabel';

const getThemedTextLabelWithImageStyles = () => ({
  ...getThemedTextLabelStyles(),
  image: {},
  loadingIndicator: {},
});

export const ThemedTextLabelWithImage = themeComponent(TextLabelWithImage, getThemedTextLabelWithImageStyles);
