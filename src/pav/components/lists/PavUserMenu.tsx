/*
 * Shows a header with a user icon, a text and a chevron, and below it the entries while the menu
 * is open. The one piece of state is `isOpen`: a press on the header asks `pavUserMenuCore` for
 * the next state, and the chevron and `aria-expanded` follow from it.
 */
import { Children, isValidElement, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { pavUserMenuCore } from '../../core/logic/menus';
import { createStyleSheet } from '../createStyleSheet';
import { PavIcon } from '../PavIcon';
import { Highlight } from '../base/Highlight';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { row, type StyleContext } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { PavTextBodyOne } from '../Typography';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';
import { PavUserMenuItem } from './PavUserMenuItem';

interface Props {
  /** Only `PavUserMenuItem` elements are shown. */
  children?: ReactNode;
  text: string;
}

/** A header for a side bar that folds its entries out and in. */
export class PavUserMenu extends ResponsiveComponent<WithExtra<Props, ViewProps>, { isOpen: boolean }> {
  static defaultProps: Declared<Props> = { children: undefined, text: '' };

  readonly core = pavUserMenuCore;
  state = { isOpen: false };

  /**
   * The entries are given as a function, so they need not be built while the menu is folded.
   */
  render() {
    const { isOpen } = this.state;
    const styles = getPavUserMenuStyles();
    return (
      <View style={styles.base} {...getExtraProps(this)}>
        <Highlight aria-expanded={isOpen} onPress={this.handleHeaderClick} style={styles.header}>
          <PavIcon iconName="user" size="small" />
          <PavTextBodyOne style={[styles.text, styles.primaryText]}>{this.props.text}</PavTextBodyOne>
          <PavIcon iconName={this.core.getHeaderIconChevronIconName(this)} size="small" />
        </Highlight>
        {showIf(isOpen)(() => (
          <View role="menu" style={styles.itemWrapper}>
            {this.getChildren()}
          </View>
        ))}
      </View>
    );
  }

  /**
   * `Children.toArray` drops null and booleans, flattens arrays and gives each element a key. It
   * does not open fragments, so entries wrapped in a fragment or in another component are filtered
   * out with the rest.
   */
  getChildren() {
    return Children.toArray(this.props.children).filter((one) => isValidElement(one) && one.type === PavUserMenuItem);
  }

  /**
   * Uses the updater form, so two presses in quick succession each start from the newest state
   * instead of both from the same one.
   */
  readonly handleHeaderClick = () => this.setState((state) => this.core.handleHeaderClick({ state }));
}

/**
 * No layer sets `base`, yet `styles.base` exists, because `createStyleSheet` always adds that
 * entry. The text's `flex: 1` pushes the chevron to the end of the header.
 */
function getPavUserMenuStyles({ themeName }: StyleContext = {}) {
  const { borderColor, sidebarBackgroundColorBehind, sidebarColor } = themeNamed(themeName);
  return createStyleSheet({
    common: {
      header: { ...row, height: layoutVariables.heightEntity, borderBottomWidth: 1, borderColor },
      text: { flex: 1 },
      primaryText: { color: sidebarColor },
      itemWrapper: { backgroundColor: sidebarBackgroundColorBehind },
    },
  });
}
