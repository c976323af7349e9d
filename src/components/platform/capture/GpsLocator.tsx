import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { fontFamily } from '@/device/fontFamily';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { position } from '@/device/position';
import type { Location } from '@/device/position/types';
import type { GpsProps } from '@/quarl/platform/captureProps';

/** Reports the device's position once. A user who has left meanwhile hears nothing more of it. */
export function GpsLocator({ onLocation }: GpsProps) {
  const report = useLatestCallback((location: Location) => onLocation?.(location));
  useEffect(() => {
    let isShown = true;
    getCurrentLocation()
      .then((location) => isShown && report(location))
      .catch((error: Error) => isShown && tellFailure(error));
    return () => {
      isShown = false;
    };
  }, [report]);

  return (
    <View style={styles.container}>
      <View role="status" style={styles.contentContainer}>
        <Text style={styles.labelText}>{serviceFactory.lang.gps.locating}</Text>
      </View>
    </View>
  );
}

async function getCurrentLocation(): Promise<Location> {
  const { gps, generic } = serviceFactory.lang;
  const location = await position.locate({
    timeoutMillis: 60_000,
    distanceFilter: 5,
    rationale: {
      title: gps.locationPromptHeading,
      message: gps.locationDisplayText,
      buttonPositive: generic.ok,
      buttonNegative: generic.cancel,
    },
  });
  if (location === 'refused') throw new Error(gps.locationPermissionDenied);
  return location;
}

function tellFailure({ message }: Error) {
  const { gps, generic } = serviceFactory.lang;
  void alert.show(gps.locationService, message, [{ text: generic.ok }]);
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  container: { ...centred, flex: 1 },
  contentContainer: { ...centred, width: 200, height: 100, borderRadius: 10, backgroundColor: '#130c45' },
  labelText: { color: '#FFFFFF', fontFamily: fontFamily.withFallback('Roboto'), fontSize: 20 },
});
