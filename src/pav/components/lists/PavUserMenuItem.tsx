/*
 * Draws one pressable text row with the role of a menu item. A press goes from Highlight to the
 * shared core, which is handed the whole component, so this class reads no callback prop of its
 * own.
 */
import { Component } from 'react';
import { Text, View } from 'react-native';
import { pavUserMenuItemCore } from '../../core/logic/menus';
import { createStyleSheet } from '../createStyleSheet';
import { Highlight, type HighlightProps } from '../base/Highlight';
import type { StyleContext } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props {
  onClick?: () => void;
  text?: string;
}

export class PavUserMenuItem extends Component<WithExtra<Props, HighlightProps>> {
  static defaultProps: Declared<Props> = { onClick: undefined, text: undefined };

  readonly core = pavUserMenuItemCore;

  render() {
    const styles = getPavUserMenuItemStyles();
    return (
      <Highlight role="menuitem" onPress={this.handleClick} {...getExtraProps(this)}>
        <View style={styles.text}>
          <Text style={styles.primaryText}>{this.props.text}</Text>
        </View>
      </Highlight>
    );
  }

  /**
   * An arrow field keeps `this` when Highlight calls it as a bare function. The press event is
   * dropped here, so the core gets nothing but the component.
   */
  readonly handleClick = () => this.core.handleClick(this);
}

const getPavUserMenuItemStyles = ({ themeName }: StyleContext = {}) =>
  createStyleSheet({
    common: {
      text: { height: layoutVariables.heightComponent, justifyContent: 'center', paddingLeft: layoutVariables.marginM },
      primaryText: { color: themeNamed(themeName).sidebarColor },
    },
  });
