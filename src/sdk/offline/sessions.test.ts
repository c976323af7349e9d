/*
 * Exercises offline login, resuming and the separation of stored work, from the outside, with a
 * simulated user, server and device. The tests first prepare a state by logging in, downloading or
 * going offline, then change one condition, such as an expired session, another server address or
 * a broken storage. They check what the user gets to see, what reaches the server and what remains
 * in the storage. The order of the steps matters, as each login rewrites parts of the stored state
 * that the next one reads.
 */
import { storage, TypeNames } from '@/sdk';
import { FieldUser } from '@test/offline/FieldUser';
import { GenericDialogDelegateTools as Tools } from '.';

const NOT_VALID = { message: 'User Id or Password is not valid' };

let user: FieldUser;
/**
 * Asks for the tenant as a whole: one user with an offline session is enough.
 */
const isOffered = () => user.dialogApi.isAnyUserInBriefcaseMode('acme');

const setPassword = (value: string) =>
  user.dialogApi.putRecord('acme', user.session!.id, 'briefcase_enter_offline_details', {
    type: TypeNames.RecordTypeName,
    id: '',
    properties: [{ type: TypeNames.PropertyTypeName, name: 'P_PASSWORD', value }],
  });

beforeEach(() => {
  user = new FieldUser();
});

test('the offline login is offered from the first download on, until the user agrees to a new session', async () => {
  // No state is stored yet, so no user is tried, and the answer is the same as for a wrong
  // password.
  await expect(user.logIn({ offlineMode: true })).rejects.toMatchObject(NOT_VALID);
  await user.logIn();
  expect(await isOffered()).toBe(false);
  await user.goOffline();
  await user.launch('ReportDamage');
  await user.save({ text: 'Dent' });
  user.server.expireSessions();
  await expect(user.sync()).rejects.toMatchObject({ type: 'InvalidSession' });
  expect(await isOffered()).toBe(true);

  // The user's consent counts only together with the expiry that the failed sync has noted; either
  // one alone would leave the offline login on offer.
  await storage.setJson('ReloginUserAffirmation', true);
  expect(await isOffered()).toBe(false);
  // With both set, this login is not answered from the device but goes on to the server, which
  // gives a new session. Taking up the briefcase then resets both, so the offer returns and the
  // edit saved earlier can be sent.
  await user.logIn({ offlineMode: true });
  expect(await isOffered()).toBe(true);
  await user.sync();
  expect(user.data.damages).toHaveLength(1);
});

test('the offline password is that of the first login until another is set, and is stored nowhere', async () => {
  await user.setOut();
  await user.resume();
  expect(user.session?.appWindow.workbenches).toMatchObject([
    { actions: [{ isOffline: true }, { isOffline: true }] },
    { id: 'BriefcaseManager', actions: [{ id: 'Briefcase' }] },
  ]);
  await expect(setPassword('  ')).rejects.toMatchObject({ message: 'Password may not be blank' });
  await setPassword('Tunnel-42');
  // An online login makes a verifier only where there is none, so it must not bring the first
  // password back.
  await user.logIn();
  await expect(user.logIn({ offlineMode: true })).rejects.toMatchObject(NOT_VALID);
  // The space at the end is deliberate: it must not make a difference.
  await user.logIn({ offlineMode: true, password: 'Tunnel-42 ' });
  expect([...user.device.stored.values()].join()).not.toMatch(/Tunnel|Secret/);
});

test('only an online login asks for a new password while the old one is about to expire', async () => {
  user.server.acme.users[0]!.passwordState = 'expiring';
  await user.setOut();
  expect(user.session).toMatchObject({ changePasswordMessage: expect.stringContaining('expires') });
  await user.resume();
  expect(user.session).not.toHaveProperty('changePasswordMessage');
});

test('the offline login takes every name that the online login took', async () => {
  await user.logIn({ userId: 'lucas' });
  await user.logIn({ userId: 'Ann' });
  await user.goOffline();
  await user.restart();
  await user.logIn({ userId: 'Ann', offlineMode: true });
  await user.logIn({ userId: 'ann', offlineMode: true });
  // "ANN" never logged in online, so even the right password does not help it below. "lucas" did,
  // but fails here for the wrong password.
  for (const userId of ['ANN', 'lucas'])
    await expect(user.logIn({ userId, password: 'Secret-2', offlineMode: true })).rejects.toMatchObject(NOT_VALID);
  await expect(user.logIn({ userId: 'ANN', offlineMode: true })).rejects.toMatchObject(NOT_VALID);
  // With the right password the verifier fits, but only Ann went offline, so there is no session
  // stored for lucas to resume.
  await expect(user.logIn({ userId: 'lucas', offlineMode: true })).rejects.toMatchObject({
    message: expect.stringContaining('no offline session'),
  });
});

test('"Go Offline" with an old download keeps the session of today, and asks nothing of the server', async () => {
  await user.setOut();
  await user.sync();
  user.server.expireSessions();
  await user.restart();
  await user.logIn();
  // From here on the server is out of reach, so the session can only be taken from the stored
  // answer to the login just made. Had the expired one of the old download been kept, the last
  // sync would fail.
  user.server.faults.isOffline = true;
  await user.goOffline();
  await user.resume();
  await user.launch('ReportDamage');
  await user.save({ text: 'Dent' });
  user.server.faults.isOffline = false;
  await user.sync();
  expect(user.data.damages).toHaveLength(1);
});

test.each([
  { initialAction: 'ReportDamage', isKept: true },
  { initialAction: 'OnlineOnly', isKept: false },
])('offline, the session begins with $initialAction: $isKept', async ({ initialAction, isKept }) => {
  const { acme } = user.server;
  const { launchers } = acme.workbenches[0]!;
  // The copy has no tile content to download, so offline no redirection is found for it and the
  // session must begin without it.
  launchers.push({ ...launchers[1]!, id: 'OnlineOnly', tile: {} });
  Object.assign(acme, { initialAction, notificationsAction: initialAction });
  await user.setOut();
  expect(user.session?.appWindow).toMatchObject({ initialAction: { id: initialAction } });
  await user.resume();
  const { initialAction: first, notificationsAction } = user.session!.appWindow;
  expect([first?.id, notificationsAction?.id]).toEqual(
    isKept ? [initialAction, initialAction] : [undefined, undefined],
  );
});

describe('after the server of the settings has changed', () => {
  // The workbench is added only when a briefcase was taken up, so its absence shows that the login
  // went on without one.
  const hasManager = () => user.session!.appWindow.workbenches.some(({ id }) => id === 'BriefcaseManager');

  // The server's password changes along with the address, so a login can succeed there and still
  // not fit the offline password.
  async function moveTo(serverUrl: string, password: string) {
    user.serverUrl = serverUrl;
    user.server.acme.users[0]!.password = password;
    await user.restart();
    await user.logIn({ password });
  }

  // With null there is no address to compare, but the state has a verifier, and that alone must be
  // enough to ask for the offline password.
  test.each(['https://dialog.test/v0', null])(
    'only the offline password opens one with work of %s',
    async (baseUrl) => {
      await user.setOut('R-1');
      await user.launch('ReportDamage');
      await user.save({ text: 'Dent' });
      const state = await Tools.readDialogDelegateStateVisitor('acme', 'ann');
      await storage.setJson('ann.acme.RukDialogDelegate.delegatestate', { ...state.enclosedJsonObject(), baseUrl });
      const ofAnn = () => user.device.keys(/^ann\.acme\.|\.sessions$/).map((key) => user.device.stored.get(key));
      const before = ofAnn();

      // The server accepts this password, but the briefcase holds work and its verifier does not
      // fit. The login gets no briefcase, can set no new offline password, and must leave the
      // stored values as they were.
      await moveTo('https://own.test', 'Guess-1');
      expect(hasManager()).toBe(false);
      await expect(setPassword('Guess-1')).rejects.toThrow('not logged in');
      await expect(user.logIn({ password: 'Guess-1', offlineMode: true })).rejects.toMatchObject(NOT_VALID);
      expect(ofAnn()).toEqual(before);

      // The right offline password opens the briefcase and notes the new address. That is why the
      // online login with "Guess-1" finds the work afterwards: the address is now the same, and no
      // password is compared.
      await user.logIn({ offlineMode: true });
      expect(await user.queuedEdits()).toMatchObject([{ text: 'Dent' }]);
      await user.logIn({ password: 'Guess-1' });
      expect([hasManager(), await user.queuedEdits()]).toMatchObject([true, [{ text: 'Dent' }]]);
      // The address differs once more, and this time the online password is also the offline one.
      await moveTo('https://dialog.test', 'Secret-1');
      expect(await user.queuedEdits()).toMatchObject([{ text: 'Dent' }]);
    },
  );

  test('one that holds none begins anew, with a new offline password, but can be resumed until then', async () => {
    await user.setOut('R-1');
    // Without downloads and queued edits, nothing is left that an online login elsewhere would
    // have to protect.
    await user.manage('clearOfflineCache');
    user.serverUrl = 'https://moved.test';
    // The first resume still needs the old offline password and notes the moved address; the
    // second shows that this did no harm.
    await user.resume();
    await user.resume();
    // An online login at another address clears the empty briefcase, verifier included, so
    // "Secret-2" becomes the offline password.
    await moveTo('https://new.test', 'Secret-2');
    expect([hasManager(), await user.items()]).toEqual([true, []]);
    await user.goOffline();
    await user.logIn({ password: 'Secret-2', offlineMode: true });
  });
});

test("a second user of the tenant neither sees nor clears the first one's work", async () => {
  await user.setOut('R-1');
  await user.launch('ReportDamage');
  await user.save({ text: 'Dent' }, { photo: 'a dent' });
  await user.logIn({ userId: 'lucas' });
  expect([await user.queuedEdits(), await user.items()]).toEqual([[], []]);
  await user.manage('clearOfflineCache');

  await user.resume();
  await user.reopen(0);
  expect(await user.picture('photo')).toBe('a dent');
});

test('what a user is still saving online arrives when the next one logs in offline, and is none of his', async () => {
  await user.setOut();
  await user.logIn({ userId: 'lucas' });
  await user.launch('ReportDamage');
  // The editor is held on to from the session of lucas, so that its write comes after the other
  // user has logged in offline.
  const { editor } = user;
  await editor.read();
  editor.setPropertyValue('text', 'Dent');
  await user.upload('photo', 'a dent');
  await user.logIn({ offlineMode: true });
  await editor.write();
  expect([user.data.damages, await user.queuedEdits()]).toMatchObject([[{ text: 'Dent' }], []]);
});

test('a user whose name ends like another tenant finds nothing of the one there', async () => {
  // "x" of "y.acme" and "x.y" of "acme" share their storage keys, so only the tenant noted in the
  // state tells them apart.
  const state = await Tools.readDialogDelegateStateVisitor('y.acme', 'x');
  state.visitAndSetBaseUrl('https://dialog.test/v0');
  state.visitAndSetTenantId('y.acme');
  state.visitAndSetUserId('x');
  await Tools.writeDialogDelegateState('y.acme', state);
  const before = [...user.device.stored];
  user.server.acme.users.push({ ...user.server.acme.users[0]!, id: 'x.y' });
  await user.logIn({ userId: 'x.y' });
  await expect(user.items()).rejects.toThrow('not logged in');
  // New entries may be added, but those of the other tenant must stay unchanged.
  expect([...user.device.stored]).toEqual(expect.arrayContaining(before));
});

test('names that hold one another do not get mixed up', async () => {
  const state = await Tools.readDialogDelegateStateVisitor('acme', 'bo@mail.acme.com');
  state.visitAndSetUserId('bo@mail.acme.com');
  state.visitBriefcase().visitAndSetOnline(false);
  await Tools.writeDialogDelegateState('acme', state);
  // The user's name contains ".acme." and ends in ".com", yet only the tenant right before the
  // key's suffix counts.
  expect([await isOffered(), await user.dialogApi.isAnyUserInBriefcaseMode('com')]).toEqual([true, false]);

  const rests = [
    Tools.DIALOG_DELEGATE_STATE_KEY_SUFFIX,
    'outboundqueue',
    'd1.record',
    'c1.0.content',
    '17.photo.0.commit',
  ];
  // The first keys begin like those of Ann in "acme", and the last one ends like one of them;
  // clearing her cache must spare both kinds.
  const ofOthers = [...rests.map((rest) => `ann.acme.test.${rest}`), 'copy.ann.acme.outboundqueue'];
  for (const key of ofOthers) await storage.setJson(key, {});
  await user.setOut();
  await user.manage('clearOfflineCache');
  expect(user.device.keys(/\.test\.|^copy/)).toEqual(ofOthers);
});

test.each([{ capacity: 0 }, { isReadable: false }])(
  'a storage with %j keeps nobody from working online, and loses nothing by it',
  async (trouble) => {
    await user.setOut('R-1');
    const stored = user.device.stored.get('ann.acme.RukDialogDelegate.delegatestate');
    // The trouble starts only after a good state was stored. An online login logs such failures
    // and goes on, and the old state must survive it to the letter.
    Object.assign(user.device, trouble);
    await user.logIn({ userId: 'lucas' });
    await user.logIn();
    await user.launch('ReportDamage');
    await user.save({ text: 'Dent' });
    expect(user.data.damages).toHaveLength(1);
    expect(user.device.stored.get('ann.acme.RukDialogDelegate.delegatestate')).toBe(stored);
  },
);

test('a verifier is salted, and fits one password of one user', async () => {
  const verifier = await Tools.createOfflineLoginHash('acme', 'ann', 'pw ');
  expect(await Tools.createOfflineLoginHash('acme', 'ann', 'pw ')).not.toBe(verifier);
  // In the order of the results: a missing space at the end still fits, while one at the start,
  // another user, a changed number, a cut verifier and a missing one do not. Each must give false
  // rather than throw, or Promise.all would reject.
  const attempts: Parameters<typeof Tools.verifyOfflineLoginHash>[] = [
    [verifier, 'acme', 'ann', 'pw'],
    [verifier, 'acme', 'ann', ' pw'],
    [verifier, 'acme', 'bo', 'pw'],
    [verifier.replace('600000', '1'), 'acme', 'ann', 'pw'],
    [verifier.slice(0, -9), 'acme', 'ann', 'pw'],
    [undefined, 'acme', 'ann', 'pw'],
  ];
  const results = await Promise.all(attempts.map((attempt) => Tools.verifyOfflineLoginHash(...attempt)));
  expect(results).toEqual([true, false, false, false, false, false]);
});

test('offline, only the capabilities are asked of the server', async () => {
  await user.setOut();
  const { dialogApi, server } = user;
  const ids = ['acme', user.session!.id] as const;
  await user.device.revive();
  // Emptied so that the requests made while setting out do not count. Logging out offline is
  // answered on the device and must leave no entry.
  server.log.length = 0;
  await expect(dialogApi.getWorkbenches(...ids)).rejects.toMatchObject({ message: expect.stringContaining('getJson') });
  await expect(dialogApi.streamUrl(...ids, 'https://dialog.test/a')).rejects.toThrow('Stream request is not valid');
  await dialogApi.deleteSession(...ids);
  await dialogApi.getTenantCapabilities('acme', 'MOBILE');
  expect(server.log.map(({ path }) => path)).toEqual(['v0/tenants/acme/clientType/MOBILE']);
});
