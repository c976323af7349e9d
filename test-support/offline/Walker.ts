/*
 * Puts the offline queue to the test by entering unique texts at random places and checking that
 * they arrive where they belong. `textFor` notes each text in `entered`, the expected state, and
 * in `places`, which leads from a text back to its record and field. Whenever `sync` gets the
 * device online, `site` must equal `entered`. The choices come from dice made with the seed.
 */
import { dice } from '@test/fixtures/dice';
import { TypeNames } from '@/sdk';
import { FieldUser } from './FieldUser';
import { LookAlikes, MACHINES, PLACES, TASK_LISTS } from './lookAlikes';

/** Takes a random way through forms, rows and records that share their names, and enters no text twice. */
export class Walker {
  readonly user = new FieldUser();
  /** What the server holds. */
  readonly site = new LookAlikes();
  /** What it is to hold once all is sent: at each place, what was entered there last. */
  readonly entered = new LookAlikes();
  private readonly places = new Map<string, [record: Record<string, unknown>, name: string]>();
  private readonly dice: ReturnType<typeof dice>;

  constructor(seed: number) {
    this.dice = dice(seed);
    this.user.server.acme.workbenches[0]!.launchers = this.site.launchers(this.dice.happens(0.5));
  }

  async walk(length: number) {
    await this.user.logIn();
    await this.user.goOffline();
    // Changing a task and reopening an edit stand here twice, so each has 2 of the 7 entries.
    const entries = [
      () => this.addNote(),
      () => this.requestMove(),
      () => this.changeStep(),
      () => this.changeTask(),
      () => this.changeTask(),
      () => this.reopen(),
      () => this.reopen(),
    ];
    for (let step = 0; step < length; step++) {
      if (this.dice.happens(0.15)) await this.sync();
      else await this.dice.oneOf(entries)();
      if (this.dice.happens(0.05)) await this.user.resume();
    }
    // The first may only learn what became of an earlier write.
    for (let tries = 0; tries < 2 && !(await this.user.status()).online; tries++)
      await this.user.sync().catch(() => {});
    // Failures of the last syncs are swallowed above, so the empty queue is what proves that they
    // went through.
    expect(await this.user.queuedEdits()).toEqual([]);
  }

  /** Gives a new text, which is to end up there. */
  private textFor(record: Record<string, unknown>, name: string) {
    const text = `text${this.places.size + 1}`;
    // Replaced texts stay in the map, so an outdated text in a queued edit still leads to its
    // place.
    this.places.set(text, [record, name]);
    record[name] = text;
    return text;
  }

  private async addNote() {
    const machine = await this.goToMachine();
    await this.user.perform('addNote');
    const note = { machine };
    // The note is added before it has a text; `textFor` then writes into this same object.
    this.entered.notes.push(note);
    await this.user.save({ text: this.textFor(note, 'text') });
  }

  private async requestMove() {
    await this.user.launch('Move');
    const move = {};
    this.entered.moves.push(move);
    for (const place of this.dice.oneOf([PLACES, PLACES.toReversed()])) {
      // The index comes from the unreversed `PLACES`, the order of the form's parts: beginning
      // with "To" means part 1, then part 0.
      this.user.part = PLACES.indexOf(place);
      await this.user.save({ city: this.textFor(move, place) });
    }
  }

  private async changeStep() {
    const machine = await this.goToMachine(this.dice.oneOf(['Unit', 'AllSteps']));
    // "AllSteps" holds the lists themselves, while "Unit" holds details pages whose action leads
    // to a list.
    if (this.user.page.children![0]!.type !== TypeNames.QueryDialogTypeName) await this.user.perform('showSteps');
    await this.changeRow(this.entered.steps[machine], ['remark']);
  }

  private async changeTask() {
    await this.user.launch(this.dice.oneOf(TASK_LISTS));
    await this.changeRow(this.entered.tasks, this.dice.oneOf([['note'], ['hours'], ['note', 'hours']]));
  }

  private async goToMachine(form = 'Unit') {
    const machine = this.dice.oneOf(MACHINES);
    await this.user.launch(form);
    // Has to follow `launch`, which sets `part` to 0.
    this.user.part = MACHINES.indexOf(machine);
    return machine;
  }

  private async changeRow(rows: LookAlikes['tasks'], names: string[]) {
    const row = this.dice.oneOf(rows);
    // Opening a page and going back both set `part` to 0, so it is put back before the rows are
    // read again.
    const { part } = this.user;
    const values = Object.fromEntries(names.map((name) => [name, this.textFor(row, name)]));
    if (this.dice.happens(0.5)) {
      await this.user.perform('open', row.id);
      await this.user.edit(values);
      expect(await this.user.record()).toMatchObject(values);
      // The shown record stays open after its save, whereas the form behind "edit" closes itself.
      await this.user.back();
    } else {
      await this.user.perform('edit', row.id);
      await this.user.save(values);
    }
    this.user.part = part;
    expect((await this.user.rows()).find(({ id }) => id === row.id)).toMatchObject(values);
  }

  private async reopen() {
    const edits = await this.user.queuedEdits();
    // Whoever saves an edit that may have arrived wants it sent again.
    const edit = this.dice.oneOf(edits.filter(({ Error: reason }) => !(reason as string).includes('may have arrived')));
    // The queue is empty, or all its edits may have arrived.
    if (!edit) return;
    // The position must count in the whole queue, not among the filtered edits.
    await this.user.reopen(edits.indexOf(edit));
    this.user.part = this.user.page.children!.findIndex(({ viewMode }) => viewMode === 'WRITE');
    const { Error: _reason, ...values } = edit;
    const shown = await this.user.record();
    // A later entry for the row may have taken its place.
    for (const [name, text] of Object.entries(values))
      expect([text, this.places.get(text as string)![0][name]]).toContain(shown[name]);
    const [name, text] = this.dice.oneOf(Object.entries(values));
    // The field's name in the model comes from `places`: what the form calls `city` is `From` or
    // `To` there.
    await this.user.save({ [name]: this.textFor(...this.places.get(text as string)!) });
  }

  private async sync() {
    const { faults } = this.user.server;
    const skip = this.dice.oneOf([0, 1, 2, 3]);
    const request = this.dice.oneOf(['PUT record', 'GET dialogs/*', 'POST actions/*']);
    // Only the drawn function is called, so at most one fault is set up, and none with the first.
    this.dice.oneOf([
      () => {},
      () => faults.refuse('POST actions/*', 'Locked', { skip }),
      () => faults.refuse('PUT record', 'Locked', { skip }),
      () => faults.refuse(request, 'Too many requests', { skip, status: 429 }),
      () => faults.lose(request, { skip }),
      () => faults.cut(request, { skip }),
    ])();
    await this.user.sync().catch(() => {});
    // A fault that has not struck yet must not hit the requests of later steps.
    faults.clear();
    // Still offline, the entries wait in the queue, and there is nothing to compare yet.
    if (!(await this.user.status()).online) return;
    expect(this.site.contents).toEqual(this.entered.contents);
    if (this.dice.happens(0.5)) {
      await this.user.logIn();
      await this.user.download();
    }
    await this.user.goOffline();
  }
}
