/*
 * Checks which source a view's document comes from and which errors are told along the way. A row
 * gives the view's markups, the source that should win and a word from each expected notice. The
 * services are set once for all tests, while the spies are laid before each test and taken off
 * after it.
 */
import type { DeviceService } from '@/core/services/deviceService';
import { notifyService } from '@/core/services/notifyService';
import { parseXml } from '@/core/services/parseXml';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { Log } from '@/sdk';
import { toDialog } from '@/sdk/models/dialogs/toDialog';
import type * as wire from '@/sdk/wire';
import { form, page } from '@test/fixtures/folvoMarkup';
import { transpiler } from './transpiler';

const showError = jest.fn();
serviceFactory.setXmlParserService(parseXml);
serviceFactory.setNotifyService({ ...notifyService, showError });
serviceFactory.setDeviceService({ deviceSize: { type: 'small' } } as DeviceService);

// The tests share one showError, so the calls of the test before must be cleared for the counts to
// hold.
beforeEach(() => {
  showError.mockClear();
  jest.spyOn(Log, 'error').mockImplementation(() => {});
  jest.spyOn(Log, 'warn').mockImplementation(() => {});
  jest
    .spyOn(rootStore.sessionStore, 'getTenantLevelYarrow')
    .mockReturnValue('<yarrow><const name="who">Acme</const></yarrow>');
});
afterEach(() => jest.restoreAllMocks());

const generate = (view: object) =>
  transpiler.generateQuarl(toDialog({ view: { type: 'mokt.api.dialog.Details', id: 'V', ...view } } as wire.Dialog));

const yarrow = '<yarrow><detail><text>{who}</text></detail></yarrow>';
const rows = '<list><text>Row</text></list>';
const folvo = form([page()]);
const broken = '<a><b></a>';
/**
 * A text by which each document gives away its source. The one for Yarrow also proves that the
 * tenant's constant was put in for {who}.
 */
const signs = { yarrow: '"value":"Acme"', folvo: '"folvoId"', template: '"else-children"' };

// Broken markup is told even when another source wins. Blank markup, an unknown element or a
// layout for the other type of view just passes the choice on, without a notice.
test.each([
  { yarrowMarkup: yarrow, folvoMarkup: folvo, source: 'folvo', notices: [] },
  { yarrowMarkup: yarrow, folvoMarkup: broken, source: 'yarrow', notices: ['Folvo'] },
  { yarrowMarkup: yarrow, folvoMarkup: '<a><b></a></b>', source: 'yarrow', notices: ['Folvo'] },
  { yarrowMarkup: broken, folvoMarkup: broken, source: 'template', notices: ['Yarrow', 'Folvo'] },
  { yarrowMarkup: '<yarrow><gizmo/></yarrow>', folvoMarkup: ' ', source: 'template', notices: [] },
  { yarrowMarkup: `<yarrow>${rows}</yarrow>`, source: 'template', notices: [] },
  { yarrowMarkup: yarrow.replace('<detail>', `${rows}<detail>`), source: 'yarrow', notices: [] },
] as const)('the $source shows, and then the notices $notices', async ({ source, notices, ...markup }) => {
  const document = JSON.stringify(generate(markup));
  expect(document).toContain(signs[source]);
  expect(document).toContain('"id":"V"');
  // Notices wait in a microtask, so none has been shown when the document is returned. The await
  // below lets them run.
  expect(showError).not.toHaveBeenCalled();
  await Promise.resolve();
  expect(showError.mock.calls).toEqual(notices.map((word) => [expect.stringContaining(word)]));
  expect(Log.error).toHaveBeenCalledTimes(notices.length);
});

test('a view type without any source is logged', () => {
  expect(generate({ type: 'other' })).toBeUndefined();
  expect(Log.error).toHaveBeenCalledWith('No quarl transpiler set up for this view type: other');
});
