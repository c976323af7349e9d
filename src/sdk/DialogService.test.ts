/*
 * The real service runs over a client whose `postJson` is a mock, so that a test sees the path and
 * body as the service hands them on, before an address is made of them. The mock's status and
 * value then show which answers fail and which end the session.
 */
import { DialogService } from './DialogService';
import { FetchClient } from './http/FetchClient';
import { TypeNames } from './TypeNames';
import { JsonClientResponse } from './values';

const BASE = 'https://example.com/v0';
const ACTION = { type: TypeNames.ActionParametersTypeName };

function serviceAnswering(status: number, value: unknown) {
  const send = jest.fn(async () => new JsonClientResponse(value, status));
  const onLogout = jest.fn();
  // Only `postJson` is replaced. A method that reads or puts would go on to the real `fetch`.
  const client = Object.assign(new FetchClient(), { postJson: send });
  return { service: new DialogService(client, 'https://example.com', 'v0', onLogout), send, onLogout };
}

test("encodes the id of a dialog's action and no other: the delegates go by the path", async () => {
  const { service, send } = serviceAnswering(200, null);
  await service.performAction('t', 's', 'a b@1', '#search', ACTION);
  await service.performWorkbenchAction('t', 's', 'w', '#open');
  expect(send.mock.calls).toEqual([
    [BASE, 'tenants/t/sessions/s/dialogs/a b@1/actions/%23search', ACTION],
    [BASE, 'tenants/t/sessions/s/workbenches/w/actions/#open', {}],
  ]);
});

// The code in the body decides on the logout, not the status: a 401 whose value is the bare text
// NO_SESSION has no `code` member and logs nobody out.
test.each([
  { status: 400, value: { code: 'NO_SESSION' }, logouts: [['s']] },
  { status: 500, value: { type: TypeNames.DialogMessageTypeName, message: 'Broken' }, logouts: [] },
  { status: 401, value: 'NO_SESSION', logouts: [] },
  { status: 400, value: null, logouts: [] },
])('$status with $value fails with that very value', async ({ status, value, logouts }) => {
  const { service, onLogout } = serviceAnswering(status, value);
  await expect(service.performAction('t', 's', 'd', 'a', ACTION)).rejects.toBe(value);
  expect(onLogout.mock.calls).toEqual(logouts);
});

test("sample data goes by the converter's answer, not by the server's status", async () => {
  const { service } = serviceAnswering(500, 'raw');
  const data = service.getSampleData('t', 's', 'id', {}, (value) => new JsonClientResponse([value], 200));
  expect(await data).toEqual(['raw']);
});
