import { uiHelper } from '@/core/uiHelper';
import { BaseComponentBuilder } from '../contract';
import { iconStyleOf } from '../iconStyleOf';

/** An icon beside a property's control that acts on the property. */
export abstract class ActionIconBuilder extends BaseComponentBuilder {
  protected buildProps() {
    const { container, text } = this.splitStyle();
    return {
      value: uiHelper.formatPropertyForWrite(this.data.property, this.data.propDef),
      contextStyles: { ...this.props.contextStyles, container, icon: iconStyleOf(text, this.props) },
    };
  }
}
