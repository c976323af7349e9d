import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, Text, View, type TextStyle, type ViewStyle } from 'react-native';
import { BuildGlobals, images, rootStore } from '@/core/zucore';

interface Props {
  showVersion?: boolean;
  contextStyles?: { footerContainer?: ViewStyle; footerVersionText?: TextStyle; footerText?: TextStyle };
}

export const PoweredByFooter = observer(function PoweredByFooter({ showVersion = false, contextStyles = {} }: Props) {
  const { copyRightBackgroundColor, fonts } = rootStore.themeStore.getSanitizedTheme();
  return (
    <View style={[styles.footer, { backgroundColor: copyRightBackgroundColor }, contextStyles.footerContainer]}>
      {showVersion && (
        <Text style={[fonts.copyrightVersion, contextStyles.footerVersionText]}>
          {BuildGlobals.getClientReleaseVersion()}
        </Text>
      )}
      <View style={styles.gap} />
      <Text style={[fonts.copyrightCompany, contextStyles.footerText]}>{'Powered by Joro | '}</Text>
      <Image source={images.mokt_bug_white} resizeMode="contain" style={styles.logo} aria-hidden />
    </View>
  );
});

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, paddingVertical: 8 },
  gap: { flex: 1 },
  logo: { width: 25, height: 25 },
});
