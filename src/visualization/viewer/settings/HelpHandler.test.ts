import { clipboard } from '@/device/clipboard';
import { HelpHandler } from './HelpHandler';

test('what the view tells is flattened without its empty values, and copied line by line', async () => {
  const setText = jest.spyOn(clipboard, 'setText').mockResolvedValue();
  const handler = new HelpHandler({
    information: {
      getProductInformation: async () => ({ a: 1, b: 0, c: { d: 'x', e: '' } }),
      getDocumentInformation: async () => ({}),
      getSystemInformation: async () => ({ System: 'Test' }),
    },
  });
  await handler.copyInformationDataToClipboard(undefined);
  await handler.copyInformationDataToClipboard(await handler.getEnvInformation());
  expect(setText.mock.calls).toEqual([
    [
      '\nProduct Information \n \na \n1 \nd \nx \n' +
        '\nDocument Information \n \n' +
        '\nSystem Information \n \nSystem \nTest \n',
    ],
  ]);
});
