/*
 * Draws one row of a list: an optional checkbox, an icon or picture, one to three lines of text
 * and an action at the end. `pavListItemCore` reads the contents from the item, decides which
 * parts are visible and sums up the row's state as a class map. The style function turns that map
 * into heights and colours. A press anywhere on the row, the checkbox included, goes through
 * `handleClick` to the core.
 */
import { Image, View, type GestureResponderEvent } from 'react-native';
import { selectedIf } from '@/device/selectedIf';
import {
  pavListItemCore,
  type ItemAccessors,
  type ItemHandler,
  type ListItemAction,
  type ListItemType,
} from '../../core/logic/listItem';
import { PavToggleCore } from '../choices/PavToggleCore';
import { createStyleSheet } from '../createStyleSheet';
import { PavIcon } from '../PavIcon';
import { Highlight, type HighlightProps } from '../base/Highlight';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { labelOfIcon, overridesOf, row, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables, lightThemeVariables, type Theme } from '../themes';
import { PavTextBodyOne } from '../Typography';
import { getExtraProps, includeIf, showIf, type Declared, type WithExtra } from '../utilities';
import { PavListItemAction } from './PavListItemAction';

export interface PavListItemProps extends ItemAccessors, Styled {
  action?: ListItemAction;
  actionIconName?: string;
  actionIconSrc?: string;
  className?: string;
  /** The icon's colour while the row is selected. */
  iconFill?: string;
  isDisabled: boolean;
  isInSidebar: boolean;
  /** Shows the checkbox. With `isMultiselectEnabled`, a press toggles and does not select. */
  isMultiselectActive: boolean;
  isMultiselectEnabled: boolean;
  isScreenWide: boolean;
  isSelected: boolean;
  item: object;
  onSelect?: ItemHandler;
  onToggle?: ItemHandler;
  /** Of a row with a single line. */
  rowHeight?: number;
  /**
   * `listItemIconFill` is the icon's colour while the row is not selected; a theme may leave it
   * out.
   */
  theme: Theme & { listItemIconFill?: string };
  type: ListItemType;
}

/** A row that finds its icon or picture and up to three lines of text in its item. */
export class PavListItem extends ResponsiveComponent<WithExtra<PavListItemProps, HighlightProps>> {
  /**
   * Multiselect is enabled but not active by default, so a plain row has no checkbox until its
   * owner sets `isMultiselectActive`.
   */
  static defaultProps: Declared<PavListItemProps> = {
    action: undefined,
    actionIconName: undefined,
    actionIconSrc: undefined,
    className: undefined,
    iconAccessor: undefined,
    iconFill: undefined,
    isDisabled: false,
    isInSidebar: false,
    isMultiselectActive: false,
    isMultiselectEnabled: true,
    isScreenWide: false,
    isSelected: false,
    item: {},
    onSelect: undefined,
    onToggle: undefined,
    pictureAccessor: undefined,
    primaryTextAccessor: undefined,
    rowHeight: undefined,
    secondaryTextAccessor: undefined,
    style: undefined,
    tertiaryTextAccessor: undefined,
    theme: lightThemeVariables,
    type: 'single',
  };

  readonly core = pavListItemCore;

  render() {
    const { core, props } = this;
    const { action, actionIconName, isDisabled, isSelected, item } = props;
    // The styles take the row's state from the core's class names, so the rules for active,
    // disabled, double and triple rows stay in one place.
    const styles = getPavListItemStyles({ props, classMap: core.getClassMap(this) });
    // Also decides how the row presents itself to assistive technology: as a checkbox with a
    // checked state, or else as something that may be selected.
    const hasCheckbox = core.getIsCheckboxVisible(this);
    const iconName = core.getItemIcon(this);
    const text = core.getItemPrimaryText(this);
    const picture = core.getItemPicture(this);
    // The row as a whole plays the checkbox, so the inner toggle is hidden from screen readers and
    // kept out of the tab order, or it would be met twice. The icon lends the row its name only
    // where there is no primary text. Extra props come last and so can replace that label. A
    // visible picture without an address still takes up its 40 by 40 box, which keeps the texts
    // aligned.
    return (
      <Highlight
        {...(hasCheckbox ? { role: 'checkbox', 'aria-checked': isSelected } : selectedIf(isSelected))}
        aria-label={iconName && !text ? labelOfIcon(iconName) : undefined}
        disabled={isDisabled}
        onPress={this.handleClick}
        underlayColor={styles.underlayColor}
        {...getExtraProps(this)}
      >
        <View style={styles.base}>
          {showIf(hasCheckbox)(
            <PavToggleCore
              aria-hidden
              role="none"
              tabIndex={-1}
              isActive={isSelected}
              isInverted
              onPress={this.handleClick}
              style={styles.checkbox}
            />,
          )}
          {showIf(core.getIsIconVisible(this))(
            <PavIcon iconName={iconName} fill={styles.iconFill} style={styles.icon} />,
          )}
          {showIf(core.getIsPictureVisible(this))(
            <Image source={picture ? { uri: picture } : undefined} style={styles.picture} />,
          )}
          <View style={styles.texts}>
            {line(text, styles.primaryText)}
            {showIf(core.getIsSecondaryTextVisible(this))(() =>
              line(core.getItemSecondaryText(this), styles.secondaryText),
            )}
            {showIf(core.getIsTertiaryTextVisible(this))(() =>
              line(core.getItemTertiaryText(this), styles.tertiaryText),
            )}
          </View>
          <View style={styles.action}>
            <PavListItemAction action={action} iconName={actionIconName} isSelected={isSelected} item={item} />
          </View>
        </View>
      </Highlight>
    );
  }

  /**
   * Reads the props at the time of the press and leaves the choice between selecting and toggling
   * to the core.
   */
  readonly handleClick = (e: GestureResponderEvent) => this.core.handleClick({ props: this.props, e });
}

/**
 * One line at most: the row heights are fixed, so wrapped text would overflow them.
 */
const line = (text: string, style: object) => (
  <PavTextBodyOne numberOfLines={1} style={style}>
    {text}
  </PavTextBodyOne>
);

/**
 * The keys of `classMap` are the core's class names. Without a map, every state counts as off.
 */
type Context = StyleContext<PavListItemProps> & { classMap?: Record<string, boolean> };

function getPavListItemStyles({ props = {}, classMap = {} }: Context = {}) {
  const { heightComponent, marginM, marginS, marginXS } = layoutVariables;
  const { iconFill, isInSidebar, rowHeight = heightComponent } = props;
  const theme: PavListItemProps['theme'] = props.theme ?? lightThemeVariables;
  const isActive = classMap['pav-list-item--active'];
  const isDisabled = classMap['pav-list-item--disabled'];
  const isDouble = classMap['pav-list-item--double-line'];
  const isTriple = classMap['pav-list-item--triple-line'];
  // Style of the second and third lines. The later spreads win: the active colour beats the side
  // bar's, which beats the plain one. The last line is the subtle one: `isDouble` marks the
  // secondary text as last, `isTriple` the tertiary.
  const lesserText = (isLastLine?: boolean) => ({
    fontSize: 14,
    marginTop: marginXS,
    color: isLastLine ? theme.colorSubtle : theme.color,
    ...includeIf(isInSidebar)({ color: theme.sidebarColor }),
    ...includeIf(isActive)({ color: theme.listItemTextActiveSecondaryTextColor }),
  });
  // `iconFill` is used for an active row alone. If the chosen colour is undefined, `PavIcon` gets
  // no fill and falls back on its own. Being disabled overrides either choice further down.
  const enabledIconFill = isActive ? iconFill : theme.listItemIconFill;
  // A double row is 72 high and a triple one 88, so `rowHeight` matters to single rows only. In
  // the side bar an active row gets a border 4 wide and a left padding smaller by the same 4, so
  // its contents do not shift when it is selected. The order of the spreads sets the priority: in
  // the primary text, disabled beats active. `underlayColor` and `iconFill` are bare colours, not
  // styles; the merge passes them through unchanged. `overrides` reach `base` alone.
  return createStyleSheet({
    common: {
      base: {
        ...row,
        height: isDouble ? 72 : rowHeight,
        paddingHorizontal: marginM,
        ...includeIf(isTriple)({ height: 88, alignItems: 'flex-start', paddingTop: marginM }),
        ...includeIf(isActive)({ backgroundColor: theme.backgroundColorActive }),
        ...includeIf(isActive && isInSidebar)({
          backgroundColor: theme.sidebarActiveBackgroundColor,
          borderLeftColor: theme.topbarBackgroundColor,
          borderLeftWidth: 4,
          paddingLeft: marginM - 4,
        }),
      },
      underlayColor: isDisabled ? 'transparent' : theme.backgroundColorHover,
      checkbox: { marginRight: marginS },
      icon: { marginLeft: -marginS, marginRight: 24 },
      iconFill: isDisabled ? theme.iconButtonDisabledFill : enabledIconFill,
      picture: { width: 40, height: 40, borderRadius: 20, marginRight: 24 },
      texts: { flex: 1, ...includeIf(isTriple)({ marginTop: -3 }) },
      primaryText: {
        color: isInSidebar ? theme.sidebarColor : theme.color,
        ...includeIf(isActive)({ color: theme.colorActive }),
        ...includeIf(isDisabled)({ color: theme.colorDisabled }),
      },
      secondaryText: lesserText(isDouble),
      tertiaryText: lesserText(isTriple),
      action: { alignItems: 'flex-end' },
      theme,
    },
    overrides: overridesOf(props),
  });
}
