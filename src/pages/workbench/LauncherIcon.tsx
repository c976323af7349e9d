/*
 * Shows a launcher's icon: the app's own copy if the address has a known ending, otherwise the
 * image at the address. When loading fails, the offline picture takes its place.
 */
import { useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';

/** Icons that are needed without a connection come with the app. They are known by the end of their address. */
const localIcons: [string, ImageSourcePropType][] = [
  ['/images/briefcase-icon.png', require('../../../media/images/ruk/launcherIcons/briefcase-icon.png')],
  ['/images/Scan2.png', require('../../../media/images/ruk/launcherIcons/Scan2.png')],
  ['/images/sitemap.png', require('../../../media/images/ruk/launcherIcons/sitemap.png')],
];

const offlineIcon: ImageSourcePropType = require('../../../media/images/ruk/launcherIcons/offline.png');

export function LauncherIcon({ address }: { address: string }) {
  // Keeps the address and not a mere flag, so that a new address is tried afresh without any
  // reset.
  const [failedAddress, setFailedAddress] = useState<string>();
  // Whatever stands before the ending is ignored, but case counts: '/images/scan2.png' does not
  // match and is loaded from its address.
  const local = localIcons.find(([ending]) => address.endsWith(ending))?.[1];
  return (
    <Image
      testID="launcher__icon"
      source={address === failedAddress ? offlineIcon : (local ?? { uri: address })}
      resizeMode="contain"
      style={styles.icon}
      onError={() => setFailedAddress(address)}
    />
  );
}

const styles = StyleSheet.create({ icon: { width: 75, height: 75 } });
