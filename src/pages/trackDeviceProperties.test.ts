/*
 * Checks that the orientation in the UI store follows a rotation, but not a window that merely
 * gets lower.
 */
import { setWindow } from '@test/drawing/setWindow';
import { constants, rootStore, serviceFactory } from '@/core/zucore';
import { deviceService } from '@/core/services/deviceService';
import { trackDeviceProperties } from './trackDeviceProperties';

test('only a change of width is a turn', () => {
  serviceFactory.setDeviceService(deviceService);
  // Set before the tracking starts, because the first size is stored without a comparison.
  setWindow(400, 800);
  const stop = trackDeviceProperties();
  // 400 by 300 is wider than high, but the width is still 400, so 'PORTRAIT' stays. 800 by 400
  // changes width and orientation, and is stored.
  const orientations = [
    [400, 300],
    [400, 800],
    [800, 400],
    [400, 800],
  ].map(([width, height]) => {
    setWindow(width!, height!);
    const { APPLICATION_UI_ID, DEVICE_PROPERTIES } = constants.ui;
    return rootStore.uiStore.getValueForUIObject<{ orientation: string }>(APPLICATION_UI_ID, DEVICE_PROPERTIES);
  });
  stop();
  expect(orientations.map((device) => device?.orientation)).toEqual(['PORTRAIT', 'PORTRAIT', 'LANDSCAPE', 'PORTRAIT']);
});
