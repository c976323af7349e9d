/*
 * Turns an icon name or given markup into an SVG of one colour, centred in a fixed box. The core
 * supplies the markup and the size classes from the component's props; the style function turns
 * those classes into a width and height, and getSafeContent writes the colour into the markup
 * before it is drawn. Without markup the box stays empty but keeps its place.
 */
import { PureComponent } from 'react';
import { View, type ViewProps } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { pavIconCore, type IconSize } from '../core/logic/buttons';
import { createStyleSheet } from './createStyleSheet';
import { centered, overridesOf, type StyleContext, type Styled } from './base/styling';
import { themeNamed } from './themes';
import { getExtraProps, includeIf, type Declared, type WithExtra } from './utilities';

interface Props extends Styled {
  /** Empty for the theme's colour. */
  fill: string;
  iconName: string;
  size: IconSize;
  styles?: object;
}

/** An icon of the table, or the markup in `iconSvg`, in one colour and in a box of 40 by 40. */
export class PavIcon extends PureComponent<WithExtra<Props, ViewProps & { iconSvg?: string }>> {
  static defaultProps: Declared<Props> = { fill: '', iconName: '', size: 'regular', style: {}, styles: undefined };

  /**
   * Its methods are given the component itself and read what they need from it.
   */
  readonly core = pavIconCore;

  render() {
    const styles = getPavIconStyles({ props: this.props, contentClassMap: this.core.getContentClassMap(this) });
    const markup = this.getSafeContent(styles);
    return (
      <View style={styles.base} {...getExtraProps(this)}>
        <View style={styles.content}>
          <View style={styles.contentSvgWrapper}>
            {markup && <SvgXml xml={markup} width={styles.content.width} height={styles.content.height} />}
          </View>
        </View>
      </View>
    );
  }

  getSafeContent({ svg }: { svg: { fill: string } }) {
    // An empty fill falls through to the style's colour, which comes from the theme unless
    // overridden.
    const fill = this.props.fill || svg.fill;
    // Puts the colour in front of the other attributes of each listed shape: with "red", <path
    // d="..."> becomes <path fill="red" d="...">. The space in the pattern means that a tag
    // without attributes is left alone.
    return this.core.getContentHTML(this)?.replace(/<(circle|path|polygon|rect) /g, (tag) => `${tag}fill="${fill}" `);
  }
}

type Context = StyleContext<Props> & { contentClassMap?: Record<string, boolean> };

function getPavIconStyles({ props, contentClassMap = {}, themeName }: Context = {}) {
  // 24 by default, 32 for large and 16 for small; the later spreads replace the default. The outer
  // box stays at 40, so icons of different sizes line up.
  const content = {
    alignItems: 'center' as const,
    width: 24,
    height: 24,
    ...includeIf(contentClassMap['pav-icon__content--large'])({ width: 32, height: 32 }),
    ...includeIf(contentClassMap['pav-icon__content--small'])({ width: 16, height: 16 }),
  };
  return createStyleSheet({
    common: {
      base: { ...centered, width: 40, height: 40 },
      content,
      contentSvgWrapper: content,
      svg: { fill: themeNamed(themeName).iconFill },
    },
    overrides: overridesOf(props),
  });
}
