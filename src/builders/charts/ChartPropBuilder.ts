import type { ViewStyle } from 'react-native';
import { BaseComponentBuilder } from '@/builders/contract';

/** What the bar and the gauge of a form share. They fill the box that they stand in, whatever the node's style. */
export class ChartPropBuilder extends BaseComponentBuilder {
  protected get value() {
    const value = this.data.property?.value;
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
