import { observer } from 'mobx-react-lite';
import { Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Icon } from '@/components/kit';
import { getPanelStyles } from './getPanelStyles';
import { type PanelMenuEntry, PanelTools, type PanelToolsProps } from './PanelTools';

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
  const iconStyles = {
    container: { ...styles.iconTextContainer, ...contextStyles.iconTextContainer },
    icon: { ...styles.icon, ...contextStyles.icon },
  };
  return (
    <View style={[styles.container, contextStyles.container]}>
      <View style={[styles.iconAndTitleContainer, contextStyles.iconAndTitleContainer]}>
        {iconCls ? <Icon name={iconCls} contextStyles={iconStyles} /> : null}
        {title ? (
          <Text role="heading" aria-level={2} style={[styles.titleText, contextStyles.titleText]}>
            {title}
          </Text>
        ) : null}
      </View>
      <View style={{ flex: 1 }} />
      <PanelTools {...tools} />
    </View>
  );
});
