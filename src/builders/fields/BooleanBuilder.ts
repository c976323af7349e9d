/*
 * Draws a boolean property as a themed switch whose state is resolved from the staged value and
 * the property, and which reports through the inherited change handler.
 */
import { BaseComponentBuilder, folvoCellOf } from '@/builders/contract';
import { ThemedSwitch } from '@/components/platform/themed/ThemedSwitch';

export class BooleanBuilder extends BaseComponentBuilder {
  override build() {
    const { stagedValue, property, propDef } = this.data;
    // A cell's switch styles replace the context styles as a whole; the two are not merged.
    const own = folvoCellOf(this.props)?.switch ?? this.props.contextStyles;
    return this.draw(ThemedSwitch, {
      'aria-label': this.data.label,
      subject: this.subject,
      selected: Boolean(this.resolveBooleanValue(stagedValue, property, propDef)),
      onChange: this.getChangeHandler(),
      contextStyles: { ...own, container: this.splitStyle().container },
    });
  }
}
