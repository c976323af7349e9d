import { Asset } from 'expo-asset';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { rootStore } from '@/core/zucore';
import { Log, messageOf } from '@/sdk';
import { pictureSize } from '@/device/pictureSize';
import { sourceOfLogo } from './sourceOfLogo';

const unmeasuredHeight = 100;
/** A tenant's logo that is one point wide and a thousand high would push the form out of reach. */
const leastRatio = 0.5;

/** The logo, as wide as its place and as high as its own shape asks. */
export const AppLogo = observer(function AppLogo() {
  const { appLogo } = rootStore.themeStore;
  const source = sourceOfLogo(appLogo, 'https');
  const isRemote = typeof appLogo === 'string';
  const remoteRatio = useRemoteRatio(isRemote && source ? appLogo : undefined);
  const aspectRatio = source && !isRemote ? ratioOf(Asset.fromModule(source as number)) : remoteRatio;
  return (
    <View style={aspectRatio ? { aspectRatio } : { height: unmeasuredHeight }}>
      <Image source={source} resizeMode="contain" style={styles.image} aria-hidden />
    </View>
  );
});

function useRemoteRatio(address?: string) {
  const [measured, setMeasured] = useState<{ address: string; ratio?: number }>();
  useEffect(() => {
    if (!address) return;
    pictureSize.measure(
      address,
      (width, height) => setMeasured({ address, ratio: ratioOf({ width, height }) }),
      (error) => Log.error(`Couldn't get the image size: ${messageOf(error)}`),
    );
  }, [address]);
  return measured?.address === address ? measured?.ratio : undefined;
}

const ratioOf = ({ width, height }: { width: number | null; height: number | null }) =>
  width && height ? Math.max(width / height, leastRatio) : undefined;

const styles = StyleSheet.create({
  image: { position: 'absolute', width: '100%', height: '100%' },
});
