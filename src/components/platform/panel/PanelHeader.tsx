/*
 * Draws the bar above a panel's content: icon and title at the start, tools at the end. The bar
 * wraps, and the title's block asks for at least the room of its longest word, so the tools move
 * to a second line just when that word and the tools do not fit side by side. The measured width
 * of the bar also decides whether the title takes its smaller font.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Icon } from '@/components/kit';
import { getPanelStyles } from './getPanelStyles';
import { type PanelMenuEntry, PanelTools, type PanelToolsProps } from './PanelTools';

/** Below this, as in half of an upright phone, the full title would leave no room for the tools. */
const NARROW_WIDTH = 280;

export interface PanelHeaderProps<Entry> extends PanelToolsProps<Entry> {
  title?: string;
  iconCls?: string;
  contextStyles?: {
    container?: ViewStyle;
    iconAndTitleContainer?: ViewStyle;
    iconTextContainer?: ViewStyle;
    icon?: TextStyle;
    titleText?: TextStyle;
  };
}

export const PanelHeader = observer(function PanelHeader<Entry extends PanelMenuEntry>({
  title,
  iconCls,
  contextStyles = {},
  ...tools
}: PanelHeaderProps<Entry>) {
  const styles = getPanelStyles().panelHeader;
  // Follows the bar's layout: 279 is narrow, 280 is not. A width of 0 is ignored, so a bar that is
  // laid out to nothing keeps its last form.
  const [isNarrow, setIsNarrow] = useState(false);
  const iconStyles = {
    container: { ...styles.iconTextContainer, ...contextStyles.iconTextContainer },
    icon: { ...styles.icon, ...contextStyles.icon },
  };
  // The caller's style comes last and wins even when narrow. The least width is worked out from
  // this merged font size, not from the theme's.
  const titleText = { ...styles.titleText, ...(isNarrow && styles.narrowTitleText), ...contextStyles.titleText };
  const { paddingLeft, gap } = styles.iconAndTitleContainer;
  // With a padding of 12, an icon of 45 and a gap of 8, 65 is taken before the title starts;
  // without an icon it is 12.
  const besideTitle = paddingLeft + (iconCls ? iconStyles.icon.fontSize + gap : 0);
  return (
    <View
      style={[styles.container, contextStyles.container]}
      onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setIsNarrow(layout.width < NARROW_WIDTH)}
    >
      <View
        style={[
          styles.iconAndTitleContainer,
          { flexBasis: besideTitle + leastWidthOf(title, titleText.fontSize) },
          contextStyles.iconAndTitleContainer,
        ]}
      >
        {iconCls ? <Icon name={iconCls} contextStyles={iconStyles} /> : null}
        {title ? (
          <Text role="heading" aria-level={2} style={titleText}>
            {title}
          </Text>
        ) : null}
      </View>
      <View style={styles.tools}>
        <PanelTools {...tools} />
      </View>
    </View>
  );
});

/** Beside the tools a title may take several lines. It goes above them where its longest word would not fit. */
function leastWidthOf(title = '', fontSize = 0) {
  // An empty title splits into one empty word, which gives 0 and not the -Infinity of an empty
  // `Math.max`.
  const longestWord = Math.max(...title.split(/\s/).map((word) => word.length));
  // Estimates a character at 0.65 of the font size: ten letters at size 20 ask for 130.
  return longestWord * fontSize * 0.65;
}
