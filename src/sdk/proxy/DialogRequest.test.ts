import { DialogRequest } from './DialogRequest';

const at = (path: string) => DialogRequest.createFromGetRequest('https://example.com/v0', `tenants/t/${path}`);
const pathTests = Object.getOwnPropertyNames(DialogRequest.prototype).filter((name) => /^is(?!.*With)/.test(name));

test.each([
  ['clientType/MOBILE', 'isTenantCapabilitiesPath'],
  ['sessions', 'isCreateSessionPath'],
  ['sessions/s', 'isDeleteSessionPath'],
  ['sessions/s/content/c', 'isPostSessionContentPath'],
  ['sessions/s/workbenches/w/actions/a', 'isPostWorkbenchActionPath'],
  ['sessions/s/dialogs/record', 'isGetDialogPath isDeleteDialogPath'],
  ['sessions/s/dialogs/d/actions/record', 'isPostMenuActionPath'],
  ['sessions/s/dialogs/d/record', 'isGetRecordPath isPutRecordPath'],
  ['sessions/s/dialogs/d/records', 'isPostRecordsPath'],
  ['sessions/s/dialogs/d/record/p', 'isPutPropertyPath isPostRecordFlagPath isPostRecordLargeProperty'],
  ['sessions/s/dialogs/d/records/p', 'isPostRecordsFlagPath isPostRecordLargeProperty'],
  ['sessions/s/dialogs/d/record/p/availableValues', 'isPostAvailableValuesPath'],
  ['sessions/s/dialogs/d/record/p/sideEffects', 'isPostSideEffectsPath'],
  ['sessions/s/dialogs/d/viewMode/READ', 'isPutViewModePath'],
])('%s passes just "%s"', (path, passed) => {
  const request = at(path);
  expect(pathTests.filter((name) => Reflect.get(request, name).call(request)).join(' ')).toBe(passed);
});

test('decodes the ids of its path, and takes one that cannot be decoded as it stands', () => {
  const request = at('sessions/s/dialogs/50%/actions/%23search');
  expect(request.deconstructPostMenuActionPath()).toEqual({
    tenantId: 't',
    sessionId: 's',
    dialogId: '50%',
    actionId: '#search',
  });
  expect(request.isPostMenuActionPathWithActionId('#search')).toBe(true);
  expect(at('sessions/s/workbenches/w').deconstructGetDialogPath().dialogId).toBe('');
});

test('stored as JSON, it keeps what the offline queue rebuilds it from', () => {
  expect(JSON.parse(JSON.stringify(DialogRequest.createFromPutRequest('base', 'path', { id: 1 })))).toMatchObject({
    _baseUrl: 'base',
    _resourcePath: 'path',
    _body: { id: 1 },
    _fetchClientParams: ['base', 'path', { id: 1 }],
  });
});
