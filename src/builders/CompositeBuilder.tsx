import { View } from 'react-native';
import { BaseComponentBuilder, folvoCellOf } from '@/builders/contract';

/** A control with an icon beside it. More icons nest to the left: ((field + icon) + action) + action. */
export class CompositeBuilder extends BaseComponentBuilder {
  constructor(
    readonly primary: BaseComponentBuilder,
    readonly secondary: BaseComponentBuilder,
  ) {
    super();
  }

  override build() {
    const { primary, secondary, data } = this;
    const { key, ...partProps } = this.props;
    const { container, text } = this.splitStyle();
    const icon = secondary.setDialogProps(data).setProps(partProps).setStyle(text).build();

    // A field fills the row; a text keeps its icon close, and wraps before it pushes the icon out.
    const { numberOfLines } = this.props.style ?? {};
    const style = {
      ...text,
      ...(numberOfLines && { numberOfLines }),
      flexShrink: 1,
      flexGrow: data.isReadMode === false ? 1 : 0,
    };
    primary.setDialogProps(data).setProps(partProps).setStyle(style);
    primary.setContainerStyles({ marginRight: icon ? 8 : 0, ...primary.getContainerStyles() });
    const inCell = folvoCellOf(this.props)?.composite;
    return (
      <View key={key} style={{ flexShrink: 1, flexDirection: 'row', alignItems: 'center', ...inCell, ...container }}>
        {primary.build()}
        {icon}
      </View>
    );
  }
}
