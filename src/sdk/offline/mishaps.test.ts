import type { Mishap, Step } from '@test/offline/FieldDevice';
import { FieldUser, textOf } from '@test/offline/FieldUser';
import { inspectionLauncher } from '@test/offline/inspection';
import { Walker } from '@test/offline/Walker';
import { settle } from '@test/time/settle';
import { offlineLauncher, open } from '../../../sample-server/declare';
import { createVisits, visitCalendar } from '../../../sample-server/tenant/planning/visits';

// A row takes the way up to two hundred times. Each costs a quarter of a second of one core.
jest.setTimeout(600_000);

/** Each stage can be begun again by a user who has just logged in. */
const WAY: ((user: FieldUser) => Promise<unknown>)[] = [
  async (user) => {
    if (!(await user.status()).online) return;
    await user.pick('R-3');
    await user.goOffline();
  },
  async (user) => {
    await user.openRepair('R-3');
    await user.edit({ note: 'Permit granted', hours: 9 });
  },
  async (user) => {
    await user.openRepair('R-3');
    await user.edit({ hours: 0 }, { photo: 'the clean tank' });
  },
  async (user) => {
    await user.openRepair('R-3');
    await user.addFinding('Crack', { photo: 'a crack' });
  },
  async (user) => {
    await user.reopen(2);
    await user.save({ text: 'Deep crack' }, { closeUp: 'its depth' });
  },
  async (user) => {
    await user.launch('Inspect');
    await user.save({ place: 'Hall 3' });
  },
  async (user) => {
    await user.reopen(3);
    user.part = 1;
    await user.save({ result: 'Sound' }, { photo: 'a dry floor' });
  },
  (user) => user.sync(),
];

/** After a failure the user starts the app again, logs in as the login page offers, and tries once more. */
async function walk(user: FieldUser) {
  // The other launchers would only make each of some hundred downloads longer.
  const { launchers } = user.server.acme.workbenches[0]!;
  launchers.splice(
    1,
    launchers.length,
    offlineLauncher('Visits', () => open(visitCalendar(createVisits().slice(0, 1)))),
    inspectionLauncher(user.data.damages),
  );
  const logIn = async () =>
    user.logIn({ offlineMode: await user.dialogApi.isUserInBriefcaseMode({ tenantId: 'acme', userId: 'ann' }) });
  for (const stage of [logIn, ...WAY]) {
    try {
      await stage(user);
    } catch {
      await user.restart();
      await logIn();
      if (stage !== logIn) await stage(user);
    }
  }
}

/** What the server holds, and what the user finds on the next trip. */
async function outcomeOf(user: FieldUser) {
  await user.restart();
  await user.logIn();
  await user.goOffline();
  await user.launch('Visits');
  const visits = (await user.rows()).map(({ what }) => what);
  await user.openRepair('R-3');
  const { note, hours, photo } = user.data.repairs[2]!;
  const shown = await user.record();
  return {
    repair: [note, hours, textOf(photo)],
    findings: user.data.findings.map((row) => [row.repair, row.text, textOf(row.photo), textOf(row.closeUp)]),
    inspections: user.data.damages.map(({ place, result, photo }) => [place, result, textOf(photo)]),
    shown: [shown.note, shown.hours, await user.picture('photo')],
    visits,
    queuedEdits: await user.queuedEdits(),
    leftOver: user.device.keys(/\.commit$/),
  };
}

const SAVED = {
  repair: ['Permit granted', 0, 'the clean tank'],
  findings: [['R-3', 'Deep crack', 'a crack', 'its depth']],
  inspections: [['Hall 3', 'Sound', 'a dry floor']],
  shown: ['Permit granted', 0, 'the clean tank'],
  visits: ['Shift handover'],
  queuedEdits: [],
  leftOver: [],
};

test.each<[Step['kind'], Mishap]>([
  ['request', 'fails'],
  ['request', 'fails afterwards'],
  ['request', 'killed afterwards'],
  ['write', 'fails'],
  ['write', 'killed'],
])('the server ends up with what was saved, once, whichever %s %s', async (kind, mishap) => {
  const untroubled = new FieldUser();
  await walk(untroubled);
  await settle();
  const steps = [...untroubled.device.steps.entries()]
    .filter(([, step]) => step.kind === kind)
    // A staged entry that cannot be written ends the download, just as a kill at that write does.
    .filter(([, step]) => mishap === 'killed' || !step.name.startsWith('copy.'));
  expect(await outcomeOf(untroubled)).toEqual(SAVED);
  expect(steps.length).toBeGreaterThan(40);

  for (const [index, step] of steps) {
    const user = new FieldUser();
    user.device.suffer(mishap, index);
    await walk(user).catch((cause: unknown) => {
      throw new Error(`No way on after step ${index}, ${step.name}: ${JSON.stringify(cause)}`, { cause });
    });
    const struck = user.device.steps[index]?.kind;
    expect({ step, struck, ...(await outcomeOf(user)) }).toEqual({ step, struck: kind, ...SAVED });
  }
});

test.each([1, 2, 3, 4, 5, 6, 7, 8])(
  'each entry reaches the record that it was entered for, though others share its names (seed %i)',
  async (seed) => {
    const walker = new Walker(seed);
    await walker.walk(25);
    expect(walker.site.contents).toEqual(walker.entered.contents);
  },
);
