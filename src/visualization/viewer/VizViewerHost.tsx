import { StyleSheet, View } from 'react-native';
import { serviceFactory } from '@/core/services/serviceFactory';
import { Loaded } from '@/device/library/Loaded';
import type { AdapterProps } from './LUMViewerAdapter';

const viewer = {
  load: () => import('./LUMViewerAdapter'),
  get notice() {
    return serviceFactory.lang.viz.viewerNotLoaded;
  },
};

/** The platform's component for a 3D model. It is all that the start of the app loads of the viewer. */
export function VizViewerHost(props: AdapterProps) {
  return (
    <View style={styles.frame}>
      <Loaded library={viewer}>{({ LUMViewerAdapter }) => <LUMViewerAdapter {...props} />}</Loaded>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
});
