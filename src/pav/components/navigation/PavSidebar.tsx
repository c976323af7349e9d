/*
 * Draws a panel that slides in and out at the left edge as `isOpen` changes. The owner holds that
 * flag: a press on the overlay or a close from the layer goes to the core, and the panel moves
 * after the next update brings a new value. Its children stay mounted while it is closed. The
 * styles for each kind of device decide whether it covers its parent or takes part in the layout.
 */
import type { ReactNode } from 'react';
import { Animated, StyleSheet, TouchableWithoutFeedback, View, type ViewStyle } from 'react-native';
import { Layer } from '@/device/layers/Layer';
import { outOfReachIf } from '@/device/layers/outOfReachIf';
import { pavSidebarCore } from '../../core/logic/navigation';
import { createStyleSheet } from '../createStyleSheet';
import { AnimatedFlag, panelTiming } from '../base/motion';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { fillParent, type StyleContext } from '../base/styling';
import { themeNamed, zIndexVariables } from '../themes';
import type { Declared } from '../utilities';

interface Props {
  /** Changes nothing here: a closed panel lies wholly beyond the edge. */
  areIconsAlwaysVisible?: boolean;
  children?: ReactNode;
  isOpen: boolean;
  onIsOpenChange?: (isOpen: boolean) => void;
}

/**
 * Serves as both the panel's width and its closed offset. The two must agree, or a closed panel
 * would leave a strip in view or travel too far.
 */
const WIDTH = 256;

/** A column that slides in from the left: into the layout on a tablet in landscape, otherwise over its parent. */
export class PavSidebar extends ResponsiveComponent<Props> {
  static defaultProps: Declared<Props> = {
    areIconsAlwaysVisible: undefined,
    children: undefined,
    isOpen: false,
    onIsOpenChange: undefined,
  };

  readonly core = pavSidebarCore;

  /**
   * Starts from the first `isOpen`; later values reach it through `componentDidUpdate`.
   */
  private readonly openAnim = new AnimatedFlag(this.props.isOpen, panelTiming);

  componentDidUpdate() {
    this.openAnim.follow(this.props.isOpen);
  }

  render() {
    const { isOpen } = this.props;
    // The flattened position tells the two forms apart. The covering styles set 'absolute' and the
    // landscape ones set no position, so there the layer is not told it is open, even while the
    // column shows.
    const styles = getPavSidebarStyles();
    return (
      <Layer
        style={styles.base}
        {...outOfReachIf(!isOpen)}
        isOpen={isOpen && StyleSheet.flatten<ViewStyle>(styles.base).position === 'absolute'}
        onClose={this.handleOverlayClick}
      >
        <TouchableWithoutFeedback onPress={this.handleOverlayClick}>
          <Animated.View role="button" aria-label="close" style={[styles.overlay, { opacity: this.openAnim.value }]} />
        </TouchableWithoutFeedback>
        <Animated.View style={[styles.panel, { marginLeft: this.openAnim.between(-WIDTH, 0) }]}>
          <View style={styles.content}>{this.props.children}</View>
          <View style={styles.brandingStrip} />
        </Animated.View>
      </Layer>
    );
  }

  readonly handleOverlayClick = () => this.core.handleOverlayClick(this);
}

function getPavSidebarStyles({ themeName }: StyleContext = {}) {
  const { borderColor, sidebarBackgroundColor, topbarBackgroundColor } = themeNamed(themeName);
  const atLeftEdge = { position: 'absolute', top: 0, bottom: 0, left: 0 } as const;
  // Shared by phones and upright tablets. The added 10 puts the sidebar above the topbar, which
  // otherwise has its own level.
  const covering = {
    base: { ...atLeftEdge, width: '100%', zIndex: zIndexVariables.zIndexTopbar + 10 },
    panel: { ...atLeftEdge, paddingTop: 12 },
  };
  // In landscape the panel stays in the flow: closed, its width of 256 and margin of -256 add up
  // to 0, so the space it takes grows as it slides in.
  return createStyleSheet({
    common: {
      base: { zIndex: zIndexVariables.zIndexSidebar },
      overlay: { ...fillParent, backgroundColor: 'rgba(0, 0, 0, 0.15)' },
      panel: { width: WIDTH, backgroundColor: sidebarBackgroundColor },
      content: { flex: 1, width: '100%' },
      brandingStrip: { height: 8, backgroundColor: topbarBackgroundColor },
    },
    phone: covering,
    tabletPortrait: covering,
    tabletLandscape: { panel: { flex: 1 }, content: { borderRightWidth: 1, borderColor } },
  });
}
