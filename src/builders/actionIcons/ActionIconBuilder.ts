import { BaseComponentBuilder, folvoCellOf } from '@/builders/contract';
import { uiHelper } from '@/core/uiHelper';
import { iconStyleOf } from './iconStyleOf';

/** An icon beside a property's control that acts on the property. */
export abstract class ActionIconBuilder extends BaseComponentBuilder {
  protected buildProps() {
    const { container, text } = this.splitStyle();
    // The room for the finger reaches beyond the row, which stays as high as a row without an icon.
    const marginWhileEditing = folvoCellOf(this.props)?.icon.marginWhileEditing ?? -2;
    const marginVertical = this.data.isReadMode === false ? marginWhileEditing : -12;
    return {
      value: uiHelper.formatPropertyForWrite(this.data.property, this.data.propDef),
      contextStyles: {
        ...this.props.contextStyles,
        container: { marginVertical, ...container },
        icon: iconStyleOf(text, this.props),
      },
    };
  }
}
