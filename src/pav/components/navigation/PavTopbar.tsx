/*
 * Draws a bar with a button at the left, a title cut to one line and the owner's controls at the
 * right. The core is handed the component and decides which button is visible and what a press
 * does. The styles are worked out at each render, since transparency changes them. Mounting the
 * bar also sets the style of the system's status bar.
 */
import type { ReactNode } from 'react';
import { StatusBar, View, type ViewProps } from 'react-native';
import { pavTopbarCore } from '../../core/logic/navigation';
import { PavIconButton } from '../actions/PavIconButton';
import { createStyleSheet } from '../createStyleSheet';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { row, type StyleContext } from '../base/styling';
import { layoutVariables, themeNamed, zIndexVariables } from '../themes';
import { PavTextTitle } from '../Typography';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';

interface Props {
  /** Controls at the right end. */
  children?: ReactNode;
  isTransparent?: boolean;
  onMenuPress?: () => void;
  pageTitle?: string;
  /** Takes the place of the menu button. */
  showBackButton?: boolean;
  showMenuButton?: boolean;
}

/** Only the core reads these. */
interface CoreProps {
  /** Hides both buttons. */
  isSearching?: boolean;
  onBackPress?: () => void;
}

export class PavTopbar extends ResponsiveComponent<WithExtra<Props, ViewProps & CoreProps>> {
  static defaultProps: Declared<Props> = {
    children: undefined,
    isTransparent: undefined,
    onMenuPress: undefined,
    pageTitle: undefined,
    showBackButton: undefined,
    showMenuButton: undefined,
  };

  readonly core = pavTopbarCore;

  /**
   * The base class has its own work at mount, so the super call must stay. The status bar belongs
   * to the whole app, not to this view, and is set once for each mount.
   */
  componentDidMount() {
    super.componentDidMount();
    StatusBar.setBarStyle('light-content');
  }

  render() {
    const styles = getPavTopbarStyles(this);
    // Both buttons share this look and differ in icon and handler. The element is made even if
    // `showIf` then leaves it out, which is harmless because an element that is not returned
    // mounts nothing. `menuButtonFill` is a plain colour in the style sheet, so it goes to `fill`
    // and not to `style`.
    const button = (iconName: string, onPress: () => void) => (
      <PavIconButton iconName={iconName} fill={styles.menuButtonFill} onPress={onPress} style={styles.menuButton} />
    );
    return (
      <View style={styles.base} {...getExtraProps(this)}>
        <View style={styles.wrapper}>
          <View style={styles.items}>
            {showIf(this.core.getIsMenuButtonVisible(this))(button('hamburger', this.handleMenuButtonPress))}
            {showIf(this.core.getIsBackButtonVisible(this))(button('arrow-left', this.handleBackButtonPress))}
            <PavTextTitle numberOfLines={1} style={styles.pageTitle}>
              {this.props.pageTitle}
            </PavTextTitle>
            <View style={styles.extras}>{this.props.children}</View>
          </View>
        </View>
      </View>
    );
  }

  /**
   * Arrow fields, so the buttons can call them without losing `this`.
   */
  readonly handleMenuButtonPress = () => this.core.handleMenuButtonClick(this);
  readonly handleBackButtonPress = () => this.core.handleBackButtonClick(this);
}

/**
 * A transparent bar loses both its background and its elevation, which is what draws the shadow on
 * Android; the other shadow values serve iOS. The button's negative left margin takes back part of
 * the row's padding, so it starts `marginM - marginS` from the edge. The title's flex takes the
 * free width and thereby pushes the extras to the right end.
 */
function getPavTopbarStyles({ props, themeName }: StyleContext<Props> = {}) {
  const { topbarBackgroundColor, topbarColor } = themeNamed(themeName);
  const { heightEntity, marginM, marginS } = layoutVariables;
  return createStyleSheet({
    common: {
      base: {
        minHeight: 76,
        zIndex: zIndexVariables.zIndexTopbar,
        elevation: props?.isTransparent ? 0 : 4,
        shadowColor: '#000',
        shadowOffset: { width: 0, height: 2 },
        shadowOpacity: 0.25,
        shadowRadius: 3,
      },
      wrapper: {
        flex: 1,
        paddingTop: 20,
        backgroundColor: props?.isTransparent ? 'transparent' : topbarBackgroundColor,
      },
      items: { ...row, height: heightEntity, width: '100%', paddingHorizontal: marginM },
      menuButton: { marginLeft: -marginS, marginRight: marginS },
      menuButtonFill: 'white',
      pageTitle: { flex: 1, color: topbarColor },
      extras: row,
    },
  });
}
