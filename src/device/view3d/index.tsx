import { GLView } from 'expo-gl';
import { useEffect, useImperativeHandle, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MarksOverlay } from './MarksOverlay';
import { ThreeStage } from './stage/ThreeStage';
import { TouchLayer } from './TouchLayer';
import type { ZEMViewComponent } from './types';
import { useViewState } from './useViewState';

export const ZEMView: ZEMViewComponent = ({ ref, ...props }) => {
  const view = useViewState(props, (state) => new ThreeStage(state));
  const { stage } = view;
  const [size, setSize] = useState({ width: 0, height: 0 });
  useImperativeHandle(ref, () => view, [view]);
  useLayoutEffect(() => () => stage.dispose(), [stage]);

  // In a browser the surface answers a layout by emptying itself, in an effect. This one runs after that.
  useEffect(() => {
    view.setSize(size.width, size.height);
    view.changed();
  }, [view, size]);

  return (
    <View testID="view3d" style={styles.view}>
      <GLView
        {...unsmoothed}
        style={StyleSheet.absoluteFill}
        onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
        onContextCreate={(gl) => stage.drawOn(gl)}
      />
      <MarksOverlay view={view} ref={stage.setOverlay} />
      <TouchLayer view={view} />
    </View>
  );
};

/** Smoothing is an effect that the user chooses. Only a browser knows this property, and it must stay the same object. */
const unsmoothed = { webglContextAttributes: { antialias: false } };

const styles = StyleSheet.create({ view: { flex: 1, alignSelf: 'stretch', overflow: 'hidden' } });
