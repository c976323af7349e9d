/*
 * Converts the markup of two canned forms at several device sizes and checks that the wording
 * arrives in the result. The device size is set before the converter is built and run.
 */
import type { DeviceService } from '@/core/services/deviceService';
import { serviceFactory } from '@/core/services/serviceFactory';
import { YarrowV1ToQuarl } from '@/quarl/sources/yarrow/YarrowV1ToQuarl';
import { cannedResponseIndex as canned } from '..';

test.each([
  ['small', canned.MobileComment_Details_FORM],
  ['large', canned.MobileComment_Details_FORM],
  ['small', canned.Offline_General_FORM],
  ['medium', canned.Offline_General_FORM],
])('a layout converts on a %s device', (size, form) => {
  serviceFactory.setDeviceService({ deviceSize: { type: size } } as DeviceService);
  const { yarrowMarkup = '', id, type } = form.copyOfResponse().children![0]!.view;
  const converter = new YarrowV1ToQuarl();
  converter.perform(yarrowMarkup, id, '', jest.fn(), type);
  expect(JSON.stringify(converter.quarl)).toContain('Description');
  // JSON follows an opening brace with a quote or a closing brace, so this matches just a word
  // left in braces, such as {label}.
  expect(JSON.stringify(converter.quarl)).not.toMatch(/\{\w+\}/);
});
