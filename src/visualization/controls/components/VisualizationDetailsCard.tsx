/*
 * Draws the details of the selected object as one card in either of two frames. On a wide screen
 * the card stands alone, and collapsing leaves out its body; on a narrow one it lies in a sheet
 * that useSheetMotion slides down until the header is what remains in view. No collapsed state is
 * held here: the header button and the layer's close report the current flag to the owner, and the
 * isCollapsed that comes back redraws the card and starts the slide.
 */
import { memo, useEffect, useRef, useState } from 'react';
import {
  Animated,
  ScrollView,
  useWindowDimensions,
  View,
  type GestureResponderEvent,
  type ViewProps,
} from 'react-native';
import { Layer } from '@/device/layers/Layer';
import { outOfReachIf } from '@/device/layers/outOfReachIf';
import {
  PavIconButton,
  PavOverlay,
  PavPropertySection,
  PavTextBodyOne,
  PavTextHeadline,
  PavToggleIconButton,
} from '@/pav/components';
import { neutralScale, primaryScale } from '@/pav/components/scales';
import { hasNativeDriver } from '@/pav/components/base/motion';
import { clipped, fillParent } from '@/pav/components/base/styling';
import { darkThemeVariables, layoutVariables } from '@/pav/components/themes';
import { getIOSElevation } from '@/pav/components/utilities';
import type { SelectedObject } from '../types';
import { darkSurface, touchStyles, white, type Style, type Styles } from './looks';

interface Props extends ViewProps {
  /**
   * Without an item the card still draws, with no title, "No documents" and an empty list of
   * properties.
   */
  item?: SelectedObject;
  isScreenWide?: boolean;
  isCollapsed?: boolean;
  /** Gets the flag as it stands; the owner decides what it becomes. */
  onIsCollapsedChange?: (isCollapsed: boolean) => void;
  isIsolateActive?: boolean;
  isIsolateDisabled?: boolean;
  onIsolate?: (isActive: boolean) => void;
  onClose?: (event: GestureResponderEvent) => void;
  parentHeight?: number;
  /** No layout depends on it. */
  parentWidth?: number;
}

/** The selected object: a panel at the top right of a wide screen, a sheet that slides up over a narrow one. */
export const VisualizationDetailsCard = memo(function VisualizationDetailsCard({
  item = {},
  isScreenWide = false,
  isCollapsed = false,
  onIsCollapsedChange,
  isIsolateActive,
  isIsolateDisabled,
  onIsolate,
  onClose,
  parentHeight,
  parentWidth: _parentWidth,
  style,
  ...extraProps
}: Props) {
  const window = useWindowDimensions();
  const { position, sheet } = useSheetMotion(isCollapsed, isScreenWide);
  const context = { props: { isCollapsed, isScreenWide, onIsCollapsedChange } };
  const styles = getVisualizationDetailsCardStyles(isCollapsed, style);
  // The wide panel has a bounded height, so its properties scroll by themselves beneath the title.
  // On a narrow screen the whole sheet scrolls already, and a second ScrollView inside it would
  // compete for the same drag.
  const Properties = isScreenWide ? ScrollView : View;

  const card = (
    <View style={[styles.card, isScreenWide && styles.panel]}>
      <View style={styles.header}>
        <PavIconButton
          aria-label={isCollapsed ? 'Expand details' : 'Collapse details'}
          iconName={visualizationDetailsCardCore.getCardHeaderCollapseIconName(context)}
          fill={white}
          theme="dark"
          onPress={() => visualizationDetailsCardCore.handleCardCollapseClick(context)}
        />
        <PavTextBodyOne numberOfLines={1} style={styles.headerTitle}>
          {isCollapsed ? item.title : ''}
        </PavTextBodyOne>
        <PavToggleIconButton
          iconName="isolate"
          isActive={isIsolateActive}
          isDisabled={isIsolateDisabled}
          onIsActiveChange={onIsolate}
          backgroundColor={primaryScale[5]}
          iconFill={white}
          theme="dark"
        />
        <PavIconButton aria-label="Close details" iconName="close" fill={white} theme="dark" onPress={onClose} />
      </View>
      {visualizationDetailsCardCore.getIsCardBodyVisible(context) && (
        <View {...outOfReachIf(isCollapsed)} style={styles.body}>
          <PavTextHeadline style={styles.title}>{item.title}</PavTextHeadline>
          <PavTextBodyOne style={styles.documents}>
            {item.documents?.length ? `${item.documents.length} Documents` : 'No documents'}
          </PavTextBodyOne>
          <Properties style={styles.properties}>
            {Object.entries(item.properties ?? {}).map(([name, data]) => (
              <PavPropertySection key={name} name={name} data={data} isCollapsible theme={propertyTheme} />
            ))}
          </Properties>
        </View>
      )}
    </View>
  );

  // The 20 comes off the window's height alone, not off a given parentHeight. Taking away
  // heightEntity, which is also the header's height, keeps the header in view: with a parent of
  // 600 and a heightEntity of 50, the sheet would move down by 550.
  const collapsedOffset = (parentHeight ?? window.height - 20) - heightEntity;
  const translateY = position.interpolate({ inputRange: [0, 1], outputRange: [0, collapsedOffset] });
  return (
    <Layer
      {...extraProps}
      isOpen={!isScreenWide && !isCollapsed}
      onClose={() => visualizationDetailsCardCore.handleCardCollapseClick(context)}
      style={styles.base}
    >
      {isScreenWide ? (
        card
      ) : (
        <>
          <PavOverlay isOpen={!isCollapsed} />
          <Animated.View style={[styles.sheet, { transform: [{ translateY }] }]}>
            <ScrollView ref={sheet} scrollEnabled={!isCollapsed} contentContainerStyle={styles.sheetContent}>
              {card}
            </ScrollView>
          </Animated.View>
        </>
      )}
    </Layer>
  );
});

interface Context {
  props: Pick<Props, 'onIsCollapsedChange'> & { isCollapsed: boolean; isScreenWide: boolean };
}

/**
 * The arrow points down when both flags are equal: a collapsed wide panel will grow downwards, and
 * an expanded sheet will sink. In the other two cases it points up.
 */
const visualizationDetailsCardCore = {
  /** The arrow points the way that the card will move. */
  getCardHeaderCollapseIconName: ({ props }: Context) =>
    props.isCollapsed === props.isScreenWide ? 'chevron-down' : 'chevron-up',
  // A collapsed sheet keeps its body, which has to be there while it slides out of sight; a
  // collapsed panel drops it.
  getIsCardBodyVisible: ({ props }: Context) => !(props.isScreenWide && props.isCollapsed),
  // Serves the header button and the layer's close alike. An owner that stored the flag just as it
  // gets it would see nothing change; it has to store the opposite.
  handleCardCollapseClick: ({ props }: Context) => props.onIsCollapsedChange?.(props.isCollapsed),
};

/** The sheet's position runs from 0, expanded, to 1, collapsed. It starts in its place, and slides at every change. */
function useSheetMotion(isCollapsed: boolean, isScreenWide: boolean) {
  const toValue = isCollapsed ? 1 : 0;
  // Created once, at the end that fits the first render, so a card that mounts collapsed does not
  // slide into place.
  const [position] = useState(() => new Animated.Value(toValue));
  const sheet = useRef<ScrollView>(null);
  const isMounted = useRef(false);

  // The first run merely marks the mount. Later ones follow a change of the flag or of the layout:
  // collapsing gives a toValue of 1, so the position is set to 0 and runs to 1 in 300 ms.
  useEffect(() => {
    if (isMounted.current) {
      // Starts from the opposite end even if the last slide was cut short or isScreenWide alone
      // has changed.
      position.setValue(1 - toValue);
      // A sheet left scrolled would hide its header above the visible strip, and scrolling is off
      // while collapsed. The ref is empty on a wide screen, where no sheet is drawn.
      if (toValue === 1) sheet.current?.scrollTo({ y: 0, animated: false });
      Animated.timing(position, { toValue, duration: 300, useNativeDriver: hasNativeDriver }).start();
    }
    isMounted.current = true;
    // Ends a slide that is still running before the next one begins, and at unmount.
    return () => position.stopAnimation();
  }, [position, toValue, isScreenWide]);

  return { position, sheet };
}

const { borderRadius, heightEntity, marginM, marginS } = layoutVariables;

const propertyTheme = {
  ...darkThemeVariables,
  propertyNameBackgroundColor: neutralScale[8],
  propertySectionHeaderBackgroundColor: darkSurface,
  propertyValueBackgroundColor: neutralScale[8],
};

/**
 * The expanded panel is held between its top and bottom offsets, and the body may shrink to fit,
 * which lets the properties scroll. Collapsed, the bottom is undefined and the height falls to
 * that of the header. The sheet's top padding of 28 also goes when collapsed, as it would push the
 * header down out of the strip.
 */
const getVisualizationDetailsCardStyles = (isCollapsed: boolean, style: Style) =>
  ({
    base: [fillParent, clipped, touchStyles.childrenOnly, style],
    sheet: { ...fillParent, left: marginS, right: marginS },
    sheetContent: isCollapsed ? {} : { paddingTop: 28, paddingBottom: marginS },
    card: { backgroundColor: darkSurface, borderRadius, overflow: 'hidden', elevation: 3, ...getIOSElevation(3) },
    panel: { position: 'absolute', top: 36, right: marginM, bottom: isCollapsed ? undefined : marginM, width: 400 },
    header: { flexDirection: 'row', alignItems: 'center', height: heightEntity, padding: marginS },
    headerTitle: { flex: 1, marginHorizontal: marginS, color: white },
    body: { flexShrink: 1 },
    title: { marginHorizontal: marginM, color: white },
    documents: { marginHorizontal: marginM, marginTop: marginS, marginBottom: marginM, fontSize: 14, color: white },
    properties: { borderTopWidth: 1, borderColor: neutralScale[6] },
  }) satisfies Styles;
