/*
 * Draws a boolean property as a themed switch, labelled from the data, with a missing value shown
 * as off.
 */
import { ThemedSwitch } from '@/components/platform/ThemedSwitch';
import { BaseComponentBuilder } from './contract';

export class BooleanBuilder extends BaseComponentBuilder {
  override build() {
    return this.draw(ThemedSwitch, {
      'aria-label': this.data.label,
      selected: Boolean(this.resolveBooleanValue()),
      onChange: this.getChangeHandler(),
      contextStyles: { ...this.props.contextStyles, container: this.splitStyle().container },
    });
  }
}
