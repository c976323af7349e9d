import { ActionIconBuilder } from './ActionIconBuilder';
import { ImageUrlIcon } from './ImageUrlIcon';

/** The picture of one of the view's own actions for the property. */
export class ImageActionBuilder extends ActionIconBuilder {
  override build() {
    const { actionData: action } = this;
    const perform = this.data.actionOnPressHandler;
    return this.draw(ImageUrlIcon, {
      'aria-label': action?.label || action?.id,
      imageUrl: action?.iconUrl,
      onPress: perform && (() => perform(action ?? {})),
      // Its part for the view is among the sub-styles already.
      style: undefined,
      contextStyles: this.buildProps().contextStyles,
    });
  }
}
