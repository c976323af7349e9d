import '@test/app/strings';
import { autorun } from 'mobx';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { rootStore } from '@/core/zucore';
import { alert } from '@/device/alert';
import { type EditorDialog, Log } from '@/sdk';
import type * as wire from '@/sdk/wire';
import { dice } from '@test/fixtures/dice';
import { tag, valuesOf, wireRecord, wireRecordDef } from '@test/fixtures/wireRecords';
import { scriptedDialog } from '@test/server/scriptedDialog';
import { controlClock } from '@test/time/controlClock';
import { pageController } from '.';

type Values = Record<string, string | null>;
type Fate = 'taken' | 'refused' | 'cut' | 'lost';
type Request = ReturnType<typeof scriptedDialog>['held'][number];

const pass = controlClock();
const NAMES = ['quantity', 'price', 'state', 'note'];
const details = {
  type: tag('EditorDialog'),
  id: 'd1',
  view: { type: tag('Details'), id: 'v1' },
  recordDef: wireRecordDef({
    quantity: { format: 'int', canCauseSideEffects: true },
    price: { format: 'int' },
    state: {},
    note: {},
  }),
};

/** Some records behind one dialog, which shows one of them. Empty values are left out of what it sends. */
class Server {
  readonly rows = Array.from({ length: 4 }, (_, index): Values => ({
    quantity: `${index}`,
    price: `${index * 10}`,
    state: 'open',
    note: null,
  }));
  shown = 0;

  answer({ call, body }: Request): [unknown, number?] {
    const edits = call === 'PUT record' ? body : body.pendingWrites;
    // Nothing reaches another record than the one for which it was entered.
    if (edits) expect(edits.id).toBe(`P-${this.shown}`);
    const done = (refreshNeeded: boolean) =>
      [{ type: tag('NullRedirection'), id: 'r', refreshNeeded }, 303] as [object, number];
    const store = (record: object) => Object.assign(this.rows[this.shown]!, asTexts(record));
    switch (call) {
      case 'GET record': {
        const filled = Object.entries(this.rows[this.shown]!).filter(([, value]) => value !== null);
        return [wireRecord(`P-${this.shown}`, Object.fromEntries(filled))];
      }
      case 'PUT record':
        store(body);
        return [{ ...details, viewMode: 'READ', refreshNeeded: true }];
      case 'POST record/quantity/sideEffects':
        return [
          { type: tag('SideEffectsResponse'), record: wireRecord('', { price: Number(body.propertyValue) * 10 }) },
        ];
      case 'POST actions/approve':
        Object.assign(store(body.pendingWrites!), { state: 'approved' });
        return done(true);
      case 'POST actions/next':
        store(body.pendingWrites!);
        this.shown = (this.shown + 1) % this.rows.length;
        return done(true);
      case 'POST actions/print':
        return done(false);
      case 'POST actions/recount':
        return done(true);
      default:
        return [{ ...details, viewMode: call.split('/')[1] }];
    }
  }
}

const asTexts = (record: object): Values =>
  Object.fromEntries(Object.entries(valuesOf(record as never)).map(([name, value]) => [name, asText(value)]));
const asText = (value: unknown) => ((value ?? '') === '' ? null : String(value));

/** What the rules of an edit say of each field, told by what is entered, what leaves and what is answered. */
class Rules {
  edits: Values = {};
  record: Values = {};
  id?: string;
  lost: string[] = [];
  private round = 0;
  private moment = 0;
  private readonly enteredAt: Record<string, number> = {};
  private workedOutAt = 0;
  private carried?: { edits: Values; record: Values; since: number };

  get shown(): Values {
    return { ...this.record, ...this.edits };
  }

  enter(name: string, value: string | null) {
    if (this.edits[name] === value) return;
    this.edits[name] = value;
    this.enteredAt[name] = ++this.moment;
  }

  /** Sees a request as it leaves, and gives what its success means. An action may have succeeded without an answer. */
  leave({ call, body }: Request, server: Server): (isAnswered: boolean) => void {
    const sent = { ...this.edits };
    const record = { ...this.record };
    const at = ++this.moment;
    const { round } = this;
    const [method, path = ''] = call.split(' ');
    if (call === 'GET record')
      return () => {
        if (round === this.round) this.read(`P-${server.shown}`, server.rows[server.shown]!, at);
      };
    if (call.startsWith('PUT viewMode')) return () => path.endsWith('READ') && this.endRound({});
    const edits = (method === 'PUT' ? body : body.pendingWrites!) as wire.DataRecord;
    expect(asTexts(edits)).toEqual(sent);
    if (call.endsWith('sideEffects')) this.workedOutAt = at;
    // Only what belongs together is stored.
    else if ('quantity' in sent) expect(this.workedOutAt).toBeGreaterThan(this.enteredAt.quantity!);
    if (method === 'PUT')
      return () => {
        this.record = { ...this.record, ...sent };
        this.endRound(entriesOf(this.edits, (name, value) => value !== sent[name]));
      };
    if (call.endsWith('sideEffects'))
      return () => {
        const price = asText(Number(sent.quantity) * 10);
        if (round !== this.round || (this.enteredAt.price ?? 0) > at) return;
        if ('price' in this.edits || this.record.price !== price) this.edits.price = price;
      };
    return (isAnswered) => {
      if (!isAnswered || !path.endsWith('print')) this.carried = { edits: sent, record, since: ++this.moment };
    };
  }

  /** The edits could not be brought back into a form that the save had closed. */
  lose() {
    this.lost.push(...Object.keys(entriesOf(this.edits, (name, value) => this.carried?.edits[name] !== value)));
    this.endRound({});
  }

  private read(id: string, row: Values, at: number) {
    const { carried } = this;
    if (this.id && id !== this.id) this.lose();
    else if (carried && carried.since < at) {
      this.edits = entriesOf(
        this.edits,
        (name, value) => value !== carried.edits[name] || [value, carried.record[name]].includes(row[name]!),
      );
      this.carried = undefined;
    }
    this.id = id;
    this.record = { ...row };
  }

  private endRound(edits: Values) {
    this.round++;
    this.edits = edits;
    this.carried = undefined;
  }
}

const entriesOf = (values: Values, isKept: (name: string, value: string | null) => boolean) =>
  Object.fromEntries(Object.entries(values).filter(([name, value]) => isKept(name, value)));

test.each([1, 2, 3, 4])('1,000 steps show and store what the rules say (seed %i)', async (seed) => {
  jest.spyOn(Log, 'error').mockImplementation();
  const told: string[] = [];
  jest.spyOn(alert, 'show').mockImplementation(async (_title, message) => {
    told.push(...message!.split(': ')[1]!.split(', '));
    return undefined as never;
  });
  const { oneOf, happens } = dice(seed);
  const server = new Server();
  const rules = new Rules();
  const { dialog, held } = scriptedDialog<EditorDialog>({ ...details, viewMode: 'WRITE' });
  const store = new DetailsDialogStore(rootStore.sessionStore);
  store.setDialog(dialog);
  const page = { dialogStore: store, uiStore: rootStore.uiStore, onTransition: jest.fn(), onError: jest.fn() };
  const stopReading = autorun(() => {
    if (store.isRefreshNeeded) void pageController.performReadRecord({ ...page, title: '' });
  });

  const left: { request: Request; succeed: ReturnType<Rules['leave']> }[] = [];
  function seeRequests() {
    for (const request of held.splice(0)) left.push({ request, succeed: rules.leave(request, server) });
  }

  function enter() {
    seeRequests();
    if (store.dialog.isReadMode || !rules.id) return;
    const name = oneOf(NAMES);
    const isNumber = name === 'quantity' || name === 'price';
    const text = isNumber ? String(oneOf([3, 7, 12, 168])) : oneOf(['open', 'checked', 'leaks', '']);
    rules.enter(name, asText(text));
    store.setPropertyValue(name, text);
    store.sideEffects.schedule(name, page.onError);
  }

  /** Answers whatever is asked, until nothing is left to ask. */
  async function rest(fates: readonly Fate[]) {
    for (let quiet = 0; quiet < 2;) {
      seeRequests();
      const next = left.shift();
      if (!next) {
        quiet++;
        await pass(500);
        continue;
      }
      quiet = 0;
      const { request, succeed } = next;
      if (happens(0.3)) enter();
      if (happens(0.2)) await pass(500);
      seeRequests();
      const fate = oneOf(fates);
      if (fate === 'taken') {
        succeed(true);
        request.answer(...server.answer(request));
      } else {
        if (fate === 'lost') server.answer(request);
        if (fate !== 'refused' && request.call.startsWith('POST actions')) succeed(false);
        // What came too late for a save needs the form open again.
        if (request.call === 'PUT viewMode/WRITE') rules.lose();
        if (fate === 'refused') request.answer({ message: fate }, 400);
        else request.cut();
      }
      await pass(0);
    }
  }

  await rest(['taken']);
  for (let step = 0; step < 250; step++) {
    while (happens(0.6)) enter();
    if (happens(0.5)) await pass(500);
    const actionId = oneOf(
      store.dialog.isWriteMode
        ? ['#save', '#save', '#cancel', 'approve', 'next', 'print', 'recount']
        : ['#edit', 'next'],
    );
    void pageController.performAction({ ...page, actionId });
    await pass(0);
    await rest(oneOf<Fate[]>([['taken'], ['taken', 'refused', 'lost']]));

    const shown = Object.fromEntries(NAMES.map((name) => [name, asText(store.getProperty(name)?.value)]));
    expect({ step, actionId, shown, told }).toEqual({ step, actionId, shown: rules.shown, told: rules.lost });
  }
  stopReading();
});
