/*
 * Draws a bar of fixed height across the full width, with its children in a row. The outer view
 * carries the colours, the rule and the caller's style, while the inner one only arranges the
 * items. Without a `position` there is no rule.
 */
import { PureComponent, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { createStyleSheet } from '../createStyleSheet';
import { overridesOf, row, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { getExtraProps, includeIf, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  children?: ReactNode;
  /** The bar gets a rule along the opposite edge. */
  position?: 'top' | 'bottom';
}

export class PavToolbar extends PureComponent<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = { children: undefined, position: undefined, style: undefined };

  render() {
    const styles = getPavToolbarStyles(this);
    // With "box-none" the inner view takes no touches itself, though its children do. A touch
    // between two items therefore lands on the outer view, which has the extra props.
    return (
      <View style={styles.base} {...getExtraProps(this)}>
        <View pointerEvents="box-none" style={styles.items}>
          {this.props.children}
        </View>
      </View>
    );
  }
}

/**
 * The rule faces the content: a bar at the top gets it below, one at the bottom gets it above.
 * `borderColor` is set in any case, but shows nothing until one of the widths is there.
 */
function getPavToolbarStyles({ props, themeName }: StyleContext<Props> = {}) {
  const { borderColor, toolbarBackgroundColor } = themeNamed(themeName);
  const size = { height: layoutVariables.heightEntity, width: '100%' } as const;
  return createStyleSheet({
    common: {
      base: {
        ...size,
        flexDirection: 'row',
        paddingHorizontal: layoutVariables.marginM,
        backgroundColor: toolbarBackgroundColor,
        borderColor,
        ...includeIf(props?.position === 'bottom')({ borderTopWidth: 1 }),
        ...includeIf(props?.position === 'top')({ borderBottomWidth: 1 }),
      },
      items: { ...row, ...size, flex: 1 },
    },
    overrides: overridesOf(props),
  });
}
