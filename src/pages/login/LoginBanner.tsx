import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { rootStore } from '@/core/zucore';

export const LoginBanner = observer(function LoginBanner() {
  const { bannerLogo } = rootStore.themeStore;
  const isText = typeof bannerLogo === 'string';
  const source = isText && bannerLogo.includes('http') ? { uri: bannerLogo } : isText ? undefined : bannerLogo;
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
