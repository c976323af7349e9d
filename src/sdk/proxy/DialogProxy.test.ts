import { GenericDialogDelegate } from '@/sdk/offline/GenericDialogDelegate';
import { JsonClientResponse } from '@/sdk/values';
import type { DialogDelegate } from './DialogDelegate';
import { DialogProxy } from './DialogProxy';
import { commonFetchClient, readBackActionPerformed, writeBackActionPerformed } from './proxyTools';

const answer = (value: string) => new JsonClientResponse(value, 200);
const delegate = (members: Partial<DialogDelegate>) => Object.assign(new GenericDialogDelegate(), members);
const server = jest.spyOn(commonFetchClient(), 'postJson');

beforeEach(() => server.mockReset().mockResolvedValue(answer('server')));

test('a request that no delegate answers reaches the server as it was given', async () => {
  const proxy = new DialogProxy([
    delegate({}),
    delegate({ postJson: () => null }),
    delegate({ postJson: async () => false as const }),
  ]);
  expect(await proxy.postJson('base', 'path', { id: 1 })).toEqual(answer('server'));
  expect(server.mock.calls).toEqual([['base', 'path', { id: 1 }]]);
});

test('every handler starts before any request method, and the first answer passes them all in order', async () => {
  const calls: string[] = [];
  const named = (name: string) =>
    delegate({
      async postJson() {
        calls.push(`ask ${name}`);
        return answer(name);
      },
      async handlePostJsonResponse(_, pending) {
        calls.push(`handle ${name}`);
        return answer(`${String((await pending).value)} via ${name}`);
      },
    });
  expect(await new DialogProxy([named('a'), named('b')]).postJson('base', 'path')).toEqual(answer('a via a via b'));
  expect(calls).toEqual(['handle a', 'handle b', 'ask a']);
  expect(server).not.toHaveBeenCalled();
});

test('a refusal fails the request, and the handlers see it', async () => {
  const handlePostJsonResponse = jest.fn((_, pending) => pending);
  const postJson = () => {
    throw new Error('offline');
  };
  const proxy = new DialogProxy([delegate({ postJson }), delegate({ handlePostJsonResponse })]);
  await expect(proxy.postJson('base', 'path')).rejects.toThrow('offline');
  expect(handlePostJsonResponse).toHaveBeenCalled();
  expect(server).not.toHaveBeenCalled();
});

test('a failed initialisation is tried again, a successful one never', async () => {
  const initialize = jest.fn().mockRejectedValueOnce(new Error('no storage'));
  const proxy = new DialogProxy([delegate({ initialize })]);
  await expect(proxy.postJson('base', 'path')).rejects.toThrow('no storage');
  await Promise.all([proxy.postJson('base', 'path'), proxy.postJson('base', 'path')]);
  expect(initialize).toHaveBeenCalledTimes(2);
});

test('a proxy made before start-up still gets the default chain', async () => {
  const proxy = new DialogProxy();
  DialogProxy.setDefaultChainFactory(() => [delegate({ isAnyUserInBriefcaseMode: async () => true })]);
  expect(await proxy.isAnyUserInBriefcaseMode('t')).toBe(true);
  expect(await new DialogProxy([]).isAnyUserInBriefcaseMode('t')).toBe(false);
});

test('the mark of a back action counts once, for its own dialog', async () => {
  writeBackActionPerformed('t', 's', 'a');
  const marks = ['b', 'a', 'a'].map((dialogId) => readBackActionPerformed('t', 's', dialogId));
  expect(await Promise.all(marks)).toEqual([false, true, false]);
});
