import { Asset } from 'expo-asset';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { rootStore, themes } from '@/core/zucore';
import { Log, messageOf } from '@/sdk';
import { pictureSize } from '@/device/pictureSize';
import { sourceOfLogo } from './sourceOfLogo';

const unmeasuredHeight = 100;
/** A tenant's logo that is one point wide and a thousand high would push the form out of reach. */
const leastRatio = 0.5;

/** The logo, as wide as its place and as high as its own shape asks. */
export const AppLogo = observer(function AppLogo() {
  const { appLogo } = rootStore.themeStore;
  const remote = useRemoteLogo(typeof appLogo === 'string' && sourceOfLogo(appLogo, 'https') ? appLogo : undefined);
  // A phone draws no SVG, and no logo that it cannot fetch.
  const logo = remote?.hasFailed ? themes.BaseTheme.appLogo : appLogo;
  const source = sourceOfLogo(logo, 'https');
  const aspectRatio = source && typeof logo !== 'string' ? ratioOf(Asset.fromModule(source as number)) : remote?.ratio;
  return (
    <View style={aspectRatio ? { aspectRatio } : { height: unmeasuredHeight }}>
      <Image source={source} resizeMode="contain" style={styles.image} aria-hidden />
    </View>
  );
});

function useRemoteLogo(address?: string) {
  const [measured, setMeasured] = useState<{ address: string; ratio?: number; hasFailed?: boolean }>();
  useEffect(() => {
    if (!address) return;
    pictureSize.measure(
      address,
      (width, height) => setMeasured({ address, ratio: ratioOf({ width, height }) }),
      (error) => {
        Log.error(`Couldn't get the image size: ${messageOf(error)}`);
        setMeasured({ address, hasFailed: true });
      },
    );
  }, [address]);
  return measured?.address === address ? measured : undefined;
}

const ratioOf = ({ width, height }: { width: number | null; height: number | null }) =>
  width && height ? Math.max(width / height, leastRatio) : undefined;

const styles = StyleSheet.create({
  image: { position: 'absolute', width: '100%', height: '100%' },
});
