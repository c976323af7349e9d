/*
 * Draws the end of a list row: a padded box that holds an icon button if the core finds the action
 * visible. The box is rendered in either case, and a press on the button goes to the core along
 * with the current props, which carry both the action and the item.
 */
import { View, type GestureResponderEvent, type ViewProps } from 'react-native';
import type { IconSize } from '../../core/logic/buttons';
import { pavListItemActionCore, type ListItemAction } from '../../core/logic/listItem';
import { PavIconButton } from '../actions/PavIconButton';
import { createStyleSheet } from '../createStyleSheet';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { overridesOf, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables } from '../themes';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';

interface Props {
  /** A list of named actions shows nothing. */
  action?: ListItemAction;
  className?: string;
  iconName?: string;
  iconSrc?: string;
  isSelected?: boolean;
  item?: object;
  size?: IconSize;
}

/** The end of a row: an icon button, or the room for one. */
export class PavListItemAction extends ResponsiveComponent<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = {
    action: undefined,
    className: undefined,
    iconName: undefined,
    iconSrc: undefined,
    isSelected: undefined,
    item: undefined,
    size: undefined,
  };

  readonly core = pavListItemActionCore;

  /**
   * `style` stands after the extra props so that the computed style wins; the owner's own style is
   * already merged into it as an override.
   */
  render() {
    const { iconName, size } = this.props;
    return (
      <View {...getExtraProps(this)} style={getPavListItemActionStyles(this).base}>
        {showIf(this.core.getIsActionVisible(this))(
          <PavIconButton iconName={iconName} size={size} onPress={this.handleActionClick} />,
        )}
      </View>
    );
  }

  /**
   * Bound as a field, since the button calls it detached from the component.
   */
  readonly handleActionClick = (e: GestureResponderEvent) => this.core.handleActionClick({ props: this.props, e });
}

/**
 * The padding belongs to the box and not to the button, so a row without a button still keeps
 * `marginM` free on both sides.
 */
const getPavListItemActionStyles = ({ props }: StyleContext<Styled> = {}) =>
  createStyleSheet({
    common: { base: { alignItems: 'center', paddingHorizontal: layoutVariables.marginM } },
    overrides: overridesOf(props),
  });
