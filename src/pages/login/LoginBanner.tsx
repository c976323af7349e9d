import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { rootStore } from '@/core/zucore';
import { sourceOfLogo } from './sourceOfLogo';

export const LoginBanner = observer(function LoginBanner() {
  const source = sourceOfLogo(rootStore.themeStore.bannerLogo, 'http');
  return (
    <View style={styles.banner}>
      <Image source={source} style={styles.image} aria-hidden />
    </View>
  );
});

const styles = StyleSheet.create({
  banner: { width: '100%', aspectRatio: 5889 / 281 },
  image: { width: '100%', height: '100%' },
});
