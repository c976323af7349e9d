/*
 * Looks for the device's position as soon as it is shown, hands the result to onLocation and shows
 * a status text meanwhile. The hasFailed state drives it all: a failure or a refused value sets it
 * and brings up the retry button, and a press on that clears it, which starts the next search.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { fontFamily } from '@/device/fontFamily';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { position } from '@/device/position';
import type { Location } from '@/device/position/types';
import type { GpsProps } from '@/quarl/platform/captureProps';
import { TryAgain } from './TryAgain';

/** Reports the device's position once. A user who has left meanwhile hears nothing more of it. */
export function GpsLocator({ isLocated = false, onLocation }: GpsProps) {
  // With a location already taken it begins at the retry button, so no new search starts until the
  // user asks for one.
  const [hasFailed, setHasFailed] = useState(isLocated);
  // Only an explicit false is a failure. A missing handler, or one that returns nothing, leaves
  // hasFailed as it is. The effect depends on this function, so a new identity at each render
  // would start further searches.
  const report = useLatestCallback(async (location: Location) =>
    setHasFailed((await onLocation?.(location)) === false),
  );
  useEffect(() => {
    if (hasFailed) return undefined;
    // Belongs to this run of the effect alone. The cleanup does not stop the search; it only makes
    // a late result or error go unheard.
    let isShown = true;
    const fail = (error: Error) => {
      if (!isShown) return;
      tellFailure(error);
      setHasFailed(true);
    };
    // An error thrown by onLocation ends in fail too, because the promise of report is returned
    // into the chain.
    getCurrentLocation()
      .then((location) => (isShown ? report(location) : undefined))
      .catch(fail);
    return () => {
      isShown = false;
    };
  }, [hasFailed, report]);

  if (hasFailed) return <TryAgain onPress={() => setHasFailed(false)} />;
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
  // A refusal arrives as a value, not as an error. Throwing it sends it down the same path as
  // other failures, with its own message in the alert.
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
