/*
 * Draws one menu entry: its text, an optional small icon and, where the core asks for it, a
 * chevron. `pavMenuItemCore` derives all three from the props, and a press is handed to it with
 * the props of that moment. The entry itself keeps no state.
 */
import { Text, View, type GestureResponderEvent } from 'react-native';
import type { CoreEvent } from '../../core/context';
import { pavMenuItemCore, type MenuItem } from '../../core/logic/menus';
import { createStyleSheet } from '../createStyleSheet';
import { PavIcon } from '../PavIcon';
import { Highlight, type HighlightProps } from '../base/Highlight';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { overridesOf, row, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables } from '../themes';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  item?: MenuItem;
  /** Running the item's action, or showing its children, is the owner's business. */
  onSelect?: (item: MenuItem, e?: CoreEvent) => void;
}

export class PavMenuItem extends ResponsiveComponent<WithExtra<Props, HighlightProps>> {
  static defaultProps: Declared<Props> = { item: undefined, onSelect: undefined, style: undefined };

  readonly core = pavMenuItemCore;

  /**
   * The extra props follow `role` and `onPress`, so an owner who passes either one replaces the
   * value set here.
   */
  render() {
    const { core } = this;
    const styles = getPavMenuItemStyles(this);
    return (
      <Highlight role="menuitem" onPress={this.handleClick} {...getExtraProps(this)}>
        <View style={styles.base}>
          <Text>{core.getText(this)}</Text>
          {showIf(core.getIsIconVisible(this))(<PavIcon iconName={core.getIconName(this)} size="small" />)}
          {showIf(core.getIsChevronVisible(this))(
            <View style={styles.chevronStyle}>
              <PavIcon iconName="chevron-right" size="small" />
            </View>,
          )}
        </View>
      </Highlight>
    );
  }

  /**
   * The core gets the props along with the event because it holds no reference to the component.
   */
  readonly handleClick = (e: GestureResponderEvent) => this.core.handleClick({ props: this.props, e });
}

/**
 * The chevron's box takes all the width that text and icon leave over and aligns the chevron to
 * its far end, while the icon stays next to the text. Overrides change only `base`.
 */
const getPavMenuItemStyles = ({ props }: StyleContext<Props> = {}) =>
  createStyleSheet({
    common: {
      base: { ...row, height: layoutVariables.heightInput, paddingHorizontal: layoutVariables.marginM },
      chevronStyle: { flex: 1, alignItems: 'flex-end' },
    },
    overrides: overridesOf(props),
  });
