/*
 * Plays seeded random walks of a user who types, saves, cancels, finds and changes views in a form
 * of three parts, while answers come late, out of turn or not at all. `Server` holds what is
 * stored and drafted, and `PatientUser` works out what a part should show. The requests come from
 * the stores and `pageController` under test. A shared counter, `moment`, dates entries and
 * requests and so decides whose value wins. After each step the stores must show what the model
 * holds, unless that is in doubt, and entries that were lost must have been named in an alert.
 */
import '@test/app/strings';
import { autorun } from 'mobx';
import { dialogComponentFactory, type DialogProvider } from '@/core/dialogPages/dialogComponentFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { rootStore } from '@/core/zucore';
import { alert } from '@/device/alert';
import { hasUnsavedEntries } from '@/pages/dialog/unsavedEntries';
import { whenStale } from '@/quarl/nodes/view/whenStale';
import { Brisvane, type Dialog, Log } from '@/sdk';
import { dice } from '@test/fixtures/dice';
import { tag, valuesOf, wireRecord, wireRecordDef } from '@test/fixtures/wireRecords';
import { type HeldRequest, scriptedDialog } from '@test/server/scriptedDialog';
import { controlClock } from '@test/time/controlClock';
import { pageController } from '.';

type Value = string | number | boolean | null;
type Values = Record<string, Value>;
/**
 * `refused` and `cut` leave the server untouched. With `lost` the server has done the work, but
 * the page gets a 504 or no answer and cannot tell.
 */
type Fate = 'taken' | 'refused' | 'cut' | 'lost';

const pass = controlClock();
const NAMES = ['product', 'quantity', 'price', 'total', 'note', 'state', 'isFree', 'weight'];
const TEXTS = ['product', 'note', 'state'];
const CAUSES = ['product', 'quantity', 'price', 'isFree'];
const WHILE_EDITING = ['#save', '#save', '#cancel', '#refresh', '#view', 'approve', 'submit', 'check', 'print', 'find'];

const definitions = (isFree: Value) =>
  wireRecordDef({
    product: { canCauseSideEffects: true },
    quantity: { format: 'int', canCauseSideEffects: true },
    price: { format: 'int', canCauseSideEffects: true },
    total: { format: 'int' },
    note: {},
    state: {},
    isFree: { propertyType: 'boolean', canCauseSideEffects: true },
    weight: { format: 'int', writeEnabled: !isFree },
  });

/** What the server works out from a change: a product suggests a quantity, and what is free has no weight. */
function effectsOf(name: string, { product, quantity, price, isFree }: Values): Values {
  if (name === 'isFree') return isFree ? { weight: null } : {};
  // Setting the product to "leaks" at a price of 10 gives a quantity of 5 and a total of 50. A
  // change of quantity or price keeps the quantity and works out the total from it.
  const pieces = name === 'product' ? String(product).length : quantity;
  return { quantity: pieces!, total: Number(pieces) * Number(price) };
}

/** One part of the form, on the server. It keeps a draft of what it was sent and has worked out since the editing began. */
class Part {
  readonly rows = [1, 2, 3].map((row): Values => ({ ...blank, quantity: row, total: row * 10 }));
  row = 0;
  draft: Values = {};
  viewMode = 'WRITE';
  /** "wide" shows one property more. */
  view = 'brief';

  constructor(readonly id: string) {}

  /**
   * The row itself and not a copy, because saving assigns into it.
   */
  get stored() {
    return this.rows[this.row]!;
  }

  get record() {
    return { ...this.stored, ...this.draft };
  }

  get json() {
    const view = { type: tag('Details'), id: `v-${this.id}` };
    return { type: tag('EditorDialog'), id: this.id, viewMode: this.viewMode, view, recordDef: this.recordDef };
  }

  get recordDef() {
    const { propertyDefs } = definitions(this.record.isFree!);
    const added = this.view === 'wide' ? wireRecordDef({ remark: {} }).propertyDefs : [];
    return { type: tag('RecordDef'), propertyDefs: [...propertyDefs, ...added] };
  }

  /**
   * Turning to READ drops the draft, so a save has to copy it into the row before it calls this.
   */
  turnTo(viewMode: string) {
    this.viewMode = viewMode;
    if (viewMode === 'READ') this.draft = {};
  }
}

class Server {
  /** The next save ends the form. */
  isClosing = false;
  hasClosed = false;
  parts = ['a', 'b', 'c'].map((id) => new Part(id));
  /**
   * One counter for saves, finds, approvals and new parts, so the form of a save's answer varies
   * with all that went before.
   */
  private count = 0;
  /** The next save leads to a question, and stores nothing before that is answered. */
  isAsking = false;
  private asked: Values = {};

  get form() {
    const children = this.parts.map(({ json }) => json);
    return { type: tag('EditorDialog'), id: 'f', view: { type: tag('Form') }, children };
  }

  answer({ dialogId, call, body }: HeldRequest): [answer: object, status?: number] {
    if (dialogId === 'f' && !this.hasClosed) return [this.form];
    const part = this.parts.find(({ id }) => id === dialogId);
    if (!part) return [{ message: 'There is no such dialog' }, 404];
    const sent = plain(call === 'PUT record' ? body : body.pendingWrites);
    // "POST actions/approve" falls into POST, actions and approve. In "GET record" the name is
    // empty.
    const [, kind, name = ''] = call.split(/[ /]/);
    if (kind === 'actions') return this.perform(name, part, sent);
    if (call === 'GET record') return [wireRecord(`${part.row}`, filled(part.record))];
    if (kind === 'viewMode') part.turnTo(name);
    else if (kind === 'selectedView') part.view = name;
    else if (call === 'PUT record') {
      // A strict server would refuse these, and the user could not mend them.
      expect(part.viewMode).toBe('WRITE');
      if (part.record.isFree) expect(sent).not.toHaveProperty('weight');
      if (this.isAsking) {
        this.isAsking = false;
        // Set aside and not stored: `confirm` writes it once the user has said yes.
        this.asked = sent;
        return [wayOn, 303];
      }
      Object.assign(part.stored, part.draft, sent);
      part.turnTo('READ');
      const ended = { dialogId, sourceDestroyed: true, dialogMode: 'DESTROYED' };
      this.hasClosed = this.isClosing;
      if (this.isClosing) return [{ type: tag('NullRedirection'), id: 'r', referringObject: ended }, 303];
      // Odd counts answer with the dialog and ask for a reload. Even ones answer with a
      // redirection that asks for a reload at multiples of 4 only: 2 does not, 4 does.
      if (++this.count % 2) return [{ ...part.json, refreshNeeded: true }];
      return [{ type: tag('NullRedirection'), id: 'r', refreshNeeded: this.count % 4 === 0 }, 303];
    } else {
      Object.assign(part.draft, sent);
      // Has to follow the line above, so that the effects are worked out from the values just
      // sent.
      Object.assign(part.draft, effectsOf(name, part.record));
      const record = wireRecord('', part.record);
      return [{ type: tag('SideEffectsResponse'), record, recordDef: part.recordDef }];
    }
    return [part.json];
  }

  /** The user says "Yes" to the question. */
  confirm(part: Part) {
    Object.assign(part.stored, part.draft, this.asked);
    part.turnTo('READ');
  }

  /** The user finds something in the dialog that the action has opened. It may be what had stood there before. */
  find(part: Part) {
    const isFormer = ++this.count % 3 === 0;
    return { state: (part.draft.state = isFormer ? part.stored.state! : `found ${this.count}`) };
  }

  private perform(actionId: string, part: Part, sent: Values): [answer: object, status: number] {
    // A check or a print leaves the draft as it was, while the other actions take the pending
    // edits into it.
    if (!['check', 'print'].includes(actionId)) Object.assign(part.draft, sent);
    if (actionId === 'approve') {
      Object.assign(part.stored, part.draft, { state: `approved ${++this.count}`, total: 1e6 + this.count });
      part.draft = {};
    }
    if (actionId === 'submit') {
      Object.assign(part.stored, part.draft);
      part.turnTo('READ');
    }
    if (actionId === 'next') {
      Object.assign(part.stored, part.draft);
      for (const each of this.parts) {
        each.row = (each.row + 1) % each.rows.length;
        each.draft = {};
        // The definitions do not come along with another record.
        Object.assign(each.stored, { isFree: false, weight: 5 });
      }
    }
    const wayBack = { type: tag('DialogRedirection'), id: 'r', dialogId: 'f' };
    if (actionId === 'submit') return [wayBack, 303];
    if (actionId === 'find') return [wayOn, 303];
    if (actionId !== 'replace')
      return [{ type: tag('NullRedirection'), id: 'r', refreshNeeded: actionId !== 'print' }, 303];
    // The other parts give way to new ones under new ids: "b" may become "b7" and later "b12".
    // What was typed into them goes with them.
    this.parts = this.parts.map((each) => (each === part ? each : new Part(`${each.id[0]}${++this.count}`)));
    return [wayBack, 303];
  }
}

/**
 * `take` recognises this answer by identity, so the server must return this very object and not a
 * copy.
 */
const wayOn = { type: tag('DialogRedirection'), id: 'r', dialogId: 'x' };
const blank: Values = {
  product: 'A',
  quantity: 1,
  price: 10,
  total: 10,
  note: null,
  state: 'open',
  isFree: false,
  weight: 5,
};
const plain = (record?: object): Values =>
  Object.fromEntries(Object.entries(valuesOf(record as never)).map(([name, value]) => [name, asPlain(value)]));
/**
 * Undefined, null and an empty text all count as null, while 0 and false stay what they are.
 */
const asPlain = (value: unknown) => ((value ?? '') === '' ? null : (value as Value));
const filled = (values: Values) => Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null));

interface Request {
  request: HeldRequest;
  /**
   * The moment at which it was seen leaving. Entries of a later moment are not in it.
   */
  at: number;
  /** What the part showed. */
  values?: Values;
  /** Once the server has taken it, or has not. */
  deliver?: () => void;
}

/** What one part shows to a user who waits for each answer before the next entry. */
class PatientUser {
  values: Values;
  row: number;
  /** When each property was last changed in this editing, and which of them the user has typed. */
  readonly changed = new Map<string, number>();
  readonly typed = new Set<string>();
  /** When an action left that has taken the edits along. Only a reload tells what it has made of them. */
  carriedAt = 0;
  /** The server has failed to work something out, and is asked again before the next save or action leaves. */
  isBehind = false;
  /** An action calls for a reload, or a request has got no answer: nothing else is asked before the record is read. */
  doubtedAt = 0;
  readAt = 0;
  /** When another record came. What was asked for before that is asked for again. */
  movedAt = 0;
  isFreeUnknown = false;

  constructor(readonly part: Part) {
    this.values = { ...part.record };
    this.row = part.row;
  }

  get isInDoubt() {
    // Only a read that left after the doubt arose clears it. With a doubt at 8, a read that left
    // at 8 is too old and one that left at 9 will do. Both start at 0, so a part is in doubt until
    // its first read.
    return this.readAt <= this.doubtedAt;
  }

  enter(name: string, value: Value, moment: number) {
    if (name === 'weight' && this.values.isFree) return;
    this.change({ [name]: value }, moment);
    // Has to come after `change`, which takes the name off the typed ones.
    this.typed.add(name);
    if (CAUSES.includes(name)) this.change(effectsOf(name, this.values), moment);
  }

  change(values: Values, moment: number) {
    for (const [name, value] of Object.entries(values)) {
      // An older answer does not undo a newer entry: an approval that left at 5 leaves a state
      // typed at 7 alone. Equal moments pass, since an entry and its effects share one.
      if (moment < (this.changed.get(name) ?? 0)) continue;
      this.values[name] = value;
      this.changed.set(name, moment);
      this.typed.delete(name);
    }
  }

  /**
   * Entries that would be lost if the part went now: typed after the given moment, and different
   * from the stored row.
   */
  typedSince(moment: number) {
    return [...this.typed].filter((name) => this.changed.get(name)! > moment && !this.isStored(name));
  }

  isStored(name: string) {
    return this.values[name] === this.part.rows[this.row]![name];
  }

  noteSaved(moment: number) {
    // An entry made after the save had left stays unsaved. Infinity clears them all.
    for (const [name, at] of this.changed) if (at <= moment && this.changed.delete(name)) this.typed.delete(name);
  }

  startAnew() {
    this.noteSaved(Infinity);
    this.part.draft = {};
    // A copy, because `change` would otherwise write into the server's row.
    this.values = { ...this.part.rows[this.row]! };
    this.carriedAt = 0;
    this.isBehind = this.isFreeUnknown = false;
  }
}

beforeAll(() => {
  const provideDialogStoreInstance: DialogProvider['provideDialogStoreInstance'] = ({ view }, sessionStore, form) =>
    new (view.type.endsWith('Form') ? FormDialogStore : DetailsDialogStore)(sessionStore, form);
  dialogComponentFactory.setProviderList([{ provideDialogStoreInstance, provideDialogPageComponent: () => null }]);
});
afterEach(() => {
  jest.restoreAllMocks();
  rootStore.uiStore.clearAll();
});

/** `WALKS=500 FIRST=31` takes other walks, and `TAIL=999` tells the whole story of one that fails. */
const { FIRST = 1, WALKS = 30, TAIL = 40 } = process.env;
/**
 * The variables arrive as text. Without `Number`, "31" and index 0 would join to "310"; with it,
 * the example above runs walks 31 to 530.
 */
const seeds = Array.from({ length: Number(WALKS) }, (_, index) => Number(FIRST) + index);

test.each(seeds)('whoever types on ends with what waiting for each answer would bring (walk %i)', async (seed) => {
  const story: string[] = [];
  const { oneOf, happens } = dice(seed * 7919);
  /** All requests are taken, and every record and part stays. */
  const isCalm = seed % 3 === 0;
  const server = new Server();
  const { dialog, held, openAgain } = scriptedDialog<Dialog>(server.form);
  const { sessionStore, uiStore } = rootStore;
  jest.spyOn(Log, 'error').mockImplementation();
  jest.spyOn(Brisvane, 'openDialogWithId').mockImplementation(openAgain);
  const told: string[] = [];
  jest.spyOn(alert, 'show').mockImplementation(async (_title, message) => {
    story.push(message!);
    // Picks the names from what follows the colon: `note "A", state` gives note and state. The
    // quoted values are removed first, as a comma within one would split it.
    told.push(
      ...message!
        .split(': ')[1]!
        .replace(/ "[^"]*"/g, '')
        .split(', '),
    );
    return undefined as never;
  });

  const form = new FormDialogStore(sessionStore);
  form.setDialog(dialog);
  sessionStore.openDialogStoresMap.set('f', form);
  const parts = () => form.childDialogStores as DetailsDialogStore[];
  let nextPage: Promise<void> | undefined;
  const onTransition = async (answer: unknown) => {
    // Undefined until the last save, where it holds the old page open while the user types on.
    await nextPage;
    if ((answer as { dialogId?: string } | undefined)?.dialogId === 'f')
      await sessionStore.openOrRefreshDialogStore('f');
  };
  const pageOf = <Store extends DialogStore>(dialogStore: Store) => ({
    dialogStore,
    uiStore,
    onTransition,
    onError: jest.fn(),
  });
  const readers = new Map<DialogStore, () => void>();
  // Runs again when the parts change, and gives each new store one watcher that reads its record.
  const stopWatching = autorun(() => {
    for (const store of parts()) {
      const read = () => void pageController.performReadRecord({ ...pageOf(store), title: '' });
      if (!readers.has(store)) readers.set(store, whenStale(store, read));
    }
  });

  function expectSame(actual: unknown, expected: unknown) {
    try {
      expect(actual).toEqual(expected);
    } catch (error) {
      const tail = story.slice(-Number(TAIL)).join('\n');
      throw new Error(`${(error as Error).message}\n\n${tail}`, { cause: error });
    }
  }
  const lost: string[] = [];
  const users = new Map<string, PatientUser>();
  const under: Request[] = [];
  // Time as the model sees it. It goes up by one with each entry and each request seen, so that
  // they can be put in order.
  let moment = 0;
  /** The user is on the way to another dialog, or there. */
  let isAway = false;
  let visit: { user: PatientUser; at: number; isSave: boolean } | undefined;

  function comeBack() {
    isAway = server.isAsking = false;
    if (!visit) return;
    const { user, at, isSave } = visit;
    visit = undefined;
    const isRefused = happens(0.4);
    story.push(`${user.part.id} is back, ${isRefused ? 'without' : 'with'} a result`);
    if (isRefused) return;
    if (isSave) server.confirm(user.part);
    // A save covers just what was entered before it left. A found state is dated back to the
    // action, so that a state typed since then wins.
    if (isSave) user.noteSaved(at);
    else user.change(server.find(user.part), at);
    user.carriedAt = at;
    form.dialog.noteReturn(user.part.id);
    form.setIsRefreshNeeded(true);
    for (const each of users.values()) each.doubtedAt = moment;
  }

  function seeRequests() {
    // New parts get their model first, since the requests below look theirs up.
    for (const part of server.parts) if (!users.has(part.id)) users.set(part.id, new PatientUser(part));
    for (const request of held.splice(0)) {
      const { dialogId, call, body } = request;
      const user = users.get(dialogId);
      const isCarrier = call === 'PUT record' || call.startsWith('POST actions');
      if (user && isCarrier) user.isBehind = false;
      story.push(
        `${dialogId} ${call} leaves ${JSON.stringify(plain(call === 'PUT record' ? body : body.pendingWrites))}`,
      );
      // The values are copied, for the user may type on before the server takes the request, and
      // `take` compares them with what was stored.
      under.push({ request, at: ++moment, values: user && { ...user.values } });
    }
  }

  function enter() {
    // Requests already waiting are dated before this entry, or the model would hold that they
    // carried it.
    seeRequests();
    if (isAway) return;
    const store = oneOf(parts());
    const user = users.get(store.dialog.id)!;
    const name = oneOf([...NAMES, 'isFree', 'weight']);
    if (!store.getProperty(name) || store.dialog.isReadModeFor(name) || (name === 'isFree' && user.isFreeUnknown))
      return;
    const text = oneOf(TEXTS.includes(name) ? ['A', 'V7', 'leaks', `no. ${moment}`] : ['3', '7', '12', '168']);
    const value = name === 'isFree' ? !user.values.isFree : TEXTS.includes(name) ? text : Number(text);
    if (name === 'isFree') user.isFreeUnknown = true;
    story.push(`${store.dialog.id} ${name} = ${value}`);
    user.enter(name, value, ++moment);
    // The field gets the text as typed, "12", and the model the number 12. `asTexts` levels the
    // difference when the two are compared.
    store.setPropertyValue(name, name === 'isFree' ? value : text);
    store.sideEffects.schedule(name, jest.fn());
  }

  /** "Back" asks first, whatever a save has taken along already. */
  function expectQuestionOnBack() {
    // Only entries newer than a save under way count here, and where there are none, nothing is
    // expected either way.
    const isUnsaved = parts().some(({ dialog }) => {
      const save = under.find(({ request }) => request.dialogId === dialog.id && request.call === 'PUT record');
      return users.get(dialog.id)!.typedSince(save?.at ?? 0).length > 0;
    });
    if (isUnsaved && !form.hasEndedPart) expectSame(hasUnsavedEntries(form), true);
  }

  /** The server takes the requests in turn, but each answer travels by itself. */
  function answer(fates: readonly Fate[]) {
    const next = under.find(({ deliver }) => !deliver);
    const travelling = under.filter(({ deliver }) => deliver);
    // Taking and delivering are drawn separately, so the answer to a second request may arrive
    // before the answer to the first.
    if (next && (travelling.length === 0 || happens(0.5))) next.deliver = take(next, fates);
    else under.splice(under.indexOf(oneOf(travelling)), 1)[0]!.deliver!();
  }

  function take({ request, at, values }: Request, fates: readonly Fate[]) {
    const { dialogId, call } = request;
    const user = users.get(dialogId);
    const isSure = user?.isBehind || call.endsWith('viewMode/READ');
    // A cancel is taken without a draw, and so is any POST or PUT other than a save while the part
    // is behind.
    const fate = isSure && call.startsWith('P') && call !== 'PUT record' ? 'taken' : oneOf(fates);
    // For the server the request happens here. The function returned below brings the news of it
    // to the page later.
    const [body, status = 200] =
      fate === 'taken' || fate === 'lost' ? server.answer(request) : [{ message: fate }, 400];
    story.push(`${dialogId} ${call} is ${fate} ${status}`);
    const isDone = status < 400;
    const isAnswered = isDone && fate === 'taken';
    // Kept now, as another "next" may have moved the part on by the time the record arrives.
    const row = user?.part.row;
    const leadsOn = body === wayOn;
    const isQuiet = call.endsWith('print') || (leadsOn && call !== 'PUT record');
    // A save has to store exactly what the part showed when it left, effects included.
    if (user && call === 'PUT record' && isDone && !leadsOn) expectSame(user.part.stored, values);
    if (user && call === 'POST actions/approve' && isDone) {
      const { state, total } = user.part.stored;
      // Dated to when the action left, and noted even if the answer gets lost, since the server
      // has stored it.
      user.change({ state: state!, total: total! }, at);
    }
    return () => {
      story.push(`${dialogId} ${call} is answered`);
      if (fate === 'taken' || fate === 'refused') request.answer(body, status);
      else if (fate === 'lost' && happens(0.5)) request.answer({ message: 'Gateway timeout' }, 504);
      else request.cut();
      if (user && leadsOn && isAnswered) visit = { user, at, isSave: call === 'PUT record' };
      isAway ||= visit !== undefined;
      const isDoubted = isAnswered ? status === 303 && !isQuiet : fate !== 'refused' && !/^GET|sideEffects$/.test(call);
      // Every part is in doubt and not just the one that asked, because an action may have changed
      // its neighbours.
      if (isDoubted) for (const each of users.values()) each.doubtedAt = moment;
      if (!user) return;
      if (call.endsWith('sideEffects')) {
        if (!isAnswered) user.isBehind = true;
        else if (call.includes('isFree') && (user.changed.get('isFree') ?? 0) < at) user.isFreeUnknown = false;
      }
      if (call === 'PUT record' && isAnswered && !leadsOn) user.noteSaved(at);
      if (call.startsWith('POST actions') && isAnswered && !isQuiet) user.carriedAt = at;
      // Where the line breaks before editing has opened again, the fields stay open.
      const isEnded = isAnswered === call.endsWith('READ') && fate !== 'cut' && fate !== 'lost';
      // Two cases come here: a switch to READ that was answered, and a switch to WRITE that was
      // refused. A cancel gives up its edits on purpose, so only the second adds to `lost`.
      if (call.startsWith('PUT viewMode') && isEnded) {
        if (!isAnswered) lost.push(...user.typedSince(user.carriedAt));
        user.startAnew();
        user.doubtedAt = moment;
      }
      // A read that left before the last one noted, or before the part moved to another row, tells
      // nothing new.
      if (call !== 'GET record' || !isAnswered || at < Math.max(user.readAt, user.movedAt)) return;
      if (user.row !== row) {
        // One more than now: at moment 40 this is 41, which shuts out the reads under way and
        // admits the next request, seen at 41 or later.
        user.movedAt = moment + 1;
        // Comes before the row changes, because `typedSince` compares with the stored values of
        // the row being left.
        lost.push(...user.typedSince(user.carriedAt));
        user.row = row!;
        user.startAnew();
      }
      user.readAt = at;
      if (!server.isClosing && !user.isInDoubt) user.carriedAt = 0;
    };
  }

  /** Answers whatever is asked, while the user types on, until nothing is left to ask. */
  async function rest(fates: readonly Fate[]) {
    // Ends after two idle rounds. Time passes in them so that timers can fire, and a request that
    // comes of it starts the count again.
    for (let quiet = 0; quiet < 2;) {
      seeRequests();
      if (happens(0.3)) enter();
      if (happens(0.03)) void pageController.refreshDialog(pageOf(form));
      // On a timer.
      if (happens(0.1)) void pageController.performReadRecord({ ...pageOf(oneOf(parts())), title: '' });
      if (happens(0.3)) await pass(500);
      seeRequests();
      expectQuestionOnBack();
      if (under.length > 0) answer(fates);
      else if (happens(0.7)) quiet++;
      await pass(quiet > 0 ? 500 : 0);
      seeRequests();
      if (under.length > 0) quiet = 0;
    }
  }

  const see = () => {
    for (const [id, user] of users) {
      const store = form.getChildDialogStore(id) as DetailsDialogStore | undefined;
      if (!store) {
        // The part has been replaced. What an action had already taken along does not count as
        // lost.
        lost.push(...user.typedSince(user.carriedAt));
        users.delete(id);
        continue;
      }
      // They would look as if they had been saved.
      if (store.dialog.isReadMode) expectSame(store.edits, []);
      // Without its definition, a property takes no entry.
      if (!user.isInDoubt) expectSame(Boolean(store.dialog.propDefAtName('remark')), user.part.view === 'wide');
      // While a part is behind or in doubt, the model cannot say what it should show.
      if (store.record && !user.isBehind && !user.isInDoubt) {
        const shown = Object.fromEntries(NAMES.map((name) => [name, asPlain(store.getProperty(name)?.value)]));
        expectSame({ id, ...asTexts(shown) }, { id, ...asTexts(user.values) });
      }
    }
    expectNamed();
  };

  function expectNamed() {
    // Each loss uses up one mention: with "note" lost twice and told once, one stays unnamed and
    // the walk fails.
    const unnamed = lost.splice(0).filter((name) => !told.includes(name) || !told.splice(told.indexOf(name), 1));
    expectSame(unnamed, []);
    // In a calm walk a mention without a loss is an error, too. In the others it is let pass.
    if (isCalm && !server.isClosing) expectSame(told, []);
    told.length = 0;
  }

  await rest(['taken']);
  for (let step = 0; step < 20; step++) {
    while (happens(0.6)) enter();
    if (happens(0.5)) await pass(500);
    const store = oneOf(parts());
    const actionId = oneOf(
      store.dialog.isWriteMode
        ? [...WHILE_EDITING, ...(isCalm ? [] : ['next', 'replace'])]
        : ['#edit', '#edit', isCalm ? '#edit' : 'next'],
    );
    story.push(`${store.dialog.id} ${actionId}`);
    const pressedAt = moment;
    server.isAsking = actionId === '#save' && happens(0.3);
    isAway = server.isAsking;
    const viewDescriptor = { id: users.get(store.dialog.id)!.part.view === 'wide' ? 'brief' : 'wide', name: '' };
    if (actionId === '#view') void pageController.openView({ ...pageOf(store), viewDescriptor });
    else void pageController.performAction({ ...pageOf(store), actionId });
    await pass(0);
    // Calm walks, and about half the steps of the others, have every request taken.
    await rest(isCalm || happens(0.5) ? ['taken'] : ['taken', 'refused', 'cut', 'lost']);
    if (isAway) {
      comeBack();
      await rest(['taken']);
    }
    see();
    // Editing opens again only for what was entered since.
    const isTypedOn = [...(users.get(store.dialog.id)?.changed.values() ?? [])].some((at) => at > pressedAt);
    if (isCalm && actionId === 'submit') expectSame(store.dialog.isReadMode || isTypedOn, true);
  }

  // The last save ends the form. The keyboard reaches it until the next page has opened.
  while (under.length > 0 || held.length > 0) await rest(['taken']);
  // There may be no such part. Then nothing is saved and the form stays open.
  const last = parts().find(({ dialog }) => dialog.isWriteMode && !users.get(dialog.id)!.isInDoubt);
  server.isClosing = true;
  let open = () => {};
  nextPage = new Promise((resolve) => (open = resolve));
  // Not awaited yet: the transition waits for `nextPage`, so awaiting it before `open` is called
  // could block for good.
  const saved = last && pageController.performAction({ ...pageOf(last), actionId: '#save' });
  await rest(['taken']);
  for (let count = 0; count < 3; count++) enter();
  for (const { dialog } of parts())
    if (server.hasClosed) lost.push(...users.get(dialog.id)!.typedSince(users.get(dialog.id)!.carriedAt));
  open();
  await saved;
  expectNamed();

  // The session store is shared by the walks, so the watchers and the form have to go before the
  // next one starts.
  stopWatching();
  for (const stop of readers.values()) stop();
  sessionStore.openDialogStoresMap.delete('f');
});

const asTexts = (values: Values) =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, `${value}`]));
