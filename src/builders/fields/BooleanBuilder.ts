import { BaseComponentBuilder, isInFolvoForm } from '@/builders/contract';
import { ThemedSwitch } from '@/components/platform/themed/ThemedSwitch';

export class BooleanBuilder extends BaseComponentBuilder {
  override build() {
    // A Folvo form styles its fields for text, which would pull the switch to the width of the cell.
    const own = isInFolvoForm(this.props) ? undefined : this.props.contextStyles;
    return this.draw(ThemedSwitch, {
      'aria-label': this.data.label,
      selected: Boolean(this.resolveBooleanValue()),
      onChange: this.getChangeHandler(),
      contextStyles: { ...own, container: this.splitStyle().container },
    });
  }
}
