/*
 * Shows a window in the browser as a fixed view over the whole page, with the role of a dialog. A
 * portal puts it straight into the body, outside the elements of whatever opened it. The props
 * meant for a phone's modal are taken out, so that they do not reach the view.
 */
import { useEffect } from 'react';
import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import { browserStyle } from '@/device/browserStyle';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { outOfReachIf } from '@/device/layers/outOfReachIf';
import type { SystemWindowComponent } from './types';

export const SystemWindow: SystemWindowComponent = ({
  area,
  isCovered,
  hardwareAccelerated: _hardwareAccelerated,
  onRequestClose: _onRequestClose,
  onShow,
  ...view
}) => {
  const tellOfShowing = useLatestCallback(() => onShow?.());
  // A view has no `onShow` of its own, so this calls it after the window has been mounted.
  useEffect(() => tellOfShowing(), [tellOfShowing]);
  return createPortal(
    <View
      {...view}
      {...outOfReachIf(isCovered)}
      ref={area}
      role="dialog"
      aria-modal
      tabIndex={-1}
      style={styles.window}
    />,
    document.body,
  );
};

const styles = StyleSheet.create({
  window: {
    ...browserStyle({ position: 'fixed', outlineStyle: 'none' }),
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    zIndex: 9999,
  },
});
