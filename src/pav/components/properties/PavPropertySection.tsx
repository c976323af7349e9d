/*
 * Shows a header with a block of property rows under it that can be folded away. The open flag
 * lives in the component's state, while the core turns `data` into rows, picks the glyph and works
 * out what a press on the header changes. The component passes itself to the core as context,
 * since it carries `props` and `state`. The same theme goes to the header's styles and to each
 * row.
 */
import { PureComponent, type JSXElementConstructor } from 'react';
import { Pressable, View, type ViewProps } from 'react-native';
import { pavPropertySectionCore } from '../../core/logic/properties';
import { PavIcon } from '../PavIcon';
import { row, type StyleContext } from '../base/styling';
import { layoutVariables, lightThemeVariables } from '../themes';
import { PavTextBodyOne } from '../Typography';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';
import { PavProperty, type PavPropertyProps, type PropertyTheme } from './PavProperty';

interface Props {
  /** One row for each name. */
  data: Record<string, string>;
  /**
   * Read once, when the component is created; a later change does not open or close the section.
   */
  defaultCollapsed: boolean;
  isCollapsible: boolean;
  name?: string;
  /**
   * Stands in for the row component; it is given the fields of a property from the core along with
   * the section's theme.
   */
  propertyComponent: JSXElementConstructor<PavPropertyProps>;
  theme: PropertyTheme;
}

export class PavPropertySection extends PureComponent<WithExtra<Props, ViewProps>, { isOpen: boolean }> {
  static defaultProps: Declared<Props> = {
    data: {},
    defaultCollapsed: false,
    isCollapsible: false,
    name: undefined,
    propertyComponent: PavProperty,
    theme: lightThemeVariables,
  };

  readonly core = pavPropertySectionCore;
  /**
   * Field initialisers run after the base constructor has set `this.props`, so the prop can be
   * read here.
   */
  state = { isOpen: !this.props.defaultCollapsed };

  /**
   * The rows are passed to showIf as a function, so a closed section does not build them. Without
   * `isCollapsible` the header leaves the tab order and has no button role, but `onPress` stays
   * attached, so the core decides what a press does.
   */
  render() {
    const { isCollapsible, name, propertyComponent: Property, theme } = this.props;
    const { isOpen } = this.state;
    const styles = getPavPropertySectionStyles(this);
    return (
      <View {...getExtraProps(this)} style={styles.base}>
        <Pressable
          {...(isCollapsible ? { role: 'button', 'aria-expanded': isOpen } : { tabIndex: -1 })}
          onPress={this.handleHeaderClick}
          style={styles.header}
        >
          <PavTextBodyOne numberOfLines={1} style={styles.headerText}>
            {name}
          </PavTextBodyOne>
          <PavIcon iconName={this.core.getGlyphIconName(this)} size="small" style={styles.glyph} />
        </Pressable>
        {showIf(isOpen)(() => (
          <View style={styles.body}>
            {this.core.getProperties(this).map((property) => (
              <Property key={property.name} {...property} theme={theme} />
            ))}
          </View>
        ))}
      </View>
    );
  }

  /**
   * An arrow function keeps `this` when Pressable calls it. The updater form hands the core the
   * latest state, even when several presses are batched, and null tells React to change nothing.
   */
  readonly handleHeaderClick = () =>
    this.setState((state, props) => this.core.handleHeaderClick({ props, state }) ?? null);
}

function getPavPropertySectionStyles({ props }: StyleContext<Props> = {}) {
  const theme: PropertyTheme = props?.theme ?? lightThemeVariables;
  return {
    base: { overflow: 'hidden' },
    body: { overflow: 'hidden' },
    header: {
      ...row,
      height: layoutVariables.heightComponent,
      paddingLeft: layoutVariables.marginM,
      backgroundColor: theme.propertySectionHeaderBackgroundColor,
      borderBottomWidth: 1,
      borderColor: theme.borderColor,
    },
    headerText: { flex: 1, color: theme.color, fontSize: 14 },
    glyph: { flexGrow: 0 },
  } as const;
}
