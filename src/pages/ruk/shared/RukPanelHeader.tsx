import { observer } from 'mobx-react-lite';
import { Children, type ReactNode } from 'react';
import { Image, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory } from '@/core/zucore';
import { rukPictures } from './rukPictures';

interface Props {
  renderLogo?: boolean;
  /** Stands at the left of the logo, and so shows only with it. */
  headerChild?: ReactNode;
  subTitle?: string;
  contextStyles?: { panelHeaderStyle?: ViewStyle };
  children?: ReactNode;
}

/**
 * The coloured bar with which a product page begins and ends. It stands in the safe area of the page's frame: one of
 * its own would add the room for notch and system bars once more, wherever on the screen it is.
 */
export const RukPanelHeader = observer(function RukPanelHeader(props: Props) {
  const { renderLogo, headerChild, subTitle, contextStyles, children } = props;
  return (
    <View style={[briefcaseStyles().panelHeaderStyle, contextStyles?.panelHeaderStyle]}>
      {renderLogo && (
        <View style={styles.logoRow}>
          <View style={styles.headerChild}>{headerChild}</View>
          <Image source={rukPictures.logo} resizeMode="contain" style={styles.logo} />
        </View>
      )}
      {subTitle ? <RukSubHeader title={subTitle} /> : Children.toArray(children).length > 0 && <RukHeaderSeparator />}
      {children}
    </View>
  );
});

const RukHeaderSeparator = observer(function RukHeaderSeparator() {
  return <View style={briefcaseStyles().headerSeparator} />;
});

const RukSubHeader = observer(function RukSubHeader({ title }: { title?: string }) {
  const { subHeaderPanel, subHeaderText } = briefcaseStyles();
  return (
    <View style={subHeaderPanel}>
      <Text style={subHeaderText}>{title}</Text>
    </View>
  );
});

type OnlineStatusProps = Omit<Props, 'headerChild' | 'subTitle'> & { online?: boolean; onAction?: () => void };

/** A header with the online status beside its logo. */
export const OnlineStatusHeader = observer(function OnlineStatusHeader({
  online,
  onAction,
  ...header
}: OnlineStatusProps) {
  const status = (
    <ThemedButton
      {...onlineLooks(online)}
      buttonText={serviceFactory.lang.ruk.briefcase.onlineStatus}
      iconLoc="right"
      onPress={onAction}
    />
  );
  return (
    <View>
      <RukPanelHeader {...header} headerChild={status} />
    </View>
  );
});

/** For a button that shows whether the user is online. */
export const onlineLooks = (online?: boolean) =>
  online
    ? { iconCls: 'cloud-check', contextStyles: briefcaseStyles().onlineButton }
    : { iconCls: 'cloud-off-outline', contextStyles: briefcaseStyles().offlineButton };

const styles = StyleSheet.create({
  logoRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  headerChild: { marginLeft: 5, flexShrink: 1 },
  logo: { width: 152, height: 47, marginRight: 5 },
});
