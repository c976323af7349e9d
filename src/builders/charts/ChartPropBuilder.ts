import type { ViewStyle } from 'react-native';
import { BaseComponentBuilder } from '@/builders/contract';
import { uiHelper } from '@/core/uiHelper';

/** What the bar and the gauge of a form share. They fill the box that they stand in, whatever the node's style. */
export class ChartPropBuilder extends BaseComponentBuilder {
  /** An edit beside it is still as it was typed. */
  protected get value() {
    const value = uiHelper.parse(this.data.property, this.data.propDef);
    return typeof value === 'number' || typeof value === 'string' ? value : undefined;
  }

  /** Only a chart with a background has a border around it. */
  protected get container(): ViewStyle {
    const { backgroundColor, borderColor, borderStyle, borderWidth, ...rest } = this.getContainerStyles();
    return {
      ...rest,
      ...(backgroundColor && borderWidth ? { borderColor, borderStyle, borderWidth } : undefined),
      backgroundColor: backgroundColor || 'transparent',
      boxSizing: 'border-box',
      height: '100%',
      minHeight: 'auto',
    };
  }
}
