/*
 * Drives the SDK against the sample server of its own device and keeps the opened pages as a
 * stack. Most methods ask for an action and hand the answer to `follow`, which pushes the dialog
 * that a redirection names, or goes back when the source has been destroyed. `page` is the top of
 * that stack, and `part` selects the editor within it. The service calls need a session, so
 * `logIn` comes first, and again after `restart`.
 */
import {
  type ClientEvent,
  type Dialog,
  DialogProxy,
  DialogService,
  type EditorDialog,
  type PropertyValue,
  type QueryDialog,
  type QueuedEdit,
  type Record as DataRecord,
  RedirectionUtil,
  type Session,
  TypeNames,
  ZuLocale,
} from '@/sdk';
import { GenericDialogDelegate } from '@/sdk/offline';
import type * as wire from '@/sdk/wire';
import { FieldDevice } from './FieldDevice';

type Values = Record<string, PropertyValue>;

/** Asks of the SDK what the pages ask, and keeps their history. */
export class FieldUser {
  /**
   * Building the device replaces the global `fetch` and the SDK's storage, so with two users in
   * one test the newer device serves both.
   */
  readonly device = new FieldDevice();
  readonly server = this.device.server;
  readonly data = this.server.acme.data.fieldWork;
  readonly events: ClientEvent[] = [];
  /** As the settings name it. The sample server answers at every address. */
  serverUrl = 'https://dialog.test';
  /**
   * Initializers run in order: the device and `serverUrl` must stand above, because the service is
   * built from them here. A later change of `serverUrl` counts from the next `restart`.
   */
  dialogApi = this.newApi();
  session: Session | null = null;
  readonly locale = new ZuLocale('en');
  /** The place of the dialog that the user turns to, in a form that holds several. A new page begins with the first. */
  part = 0;
  private pages: Dialog[] = [];

  get page() {
    return this.pages.at(-1)!;
  }

  get editor() {
    // `part` counts the leaves of nested forms, not the direct children.
    return partsOf(this.page)[this.part] as EditorDialog;
  }

  private get ids() {
    return ['acme', this.session!.id] as const;
  }

  /** Nobody is logged in afterwards. */
  async restart() {
    // The old pages and session object stay in place until `logIn` replaces them.
    await this.device.revive();
    this.dialogApi = this.newApi();
  }

  async logIn({ userId = 'ann', password = 'Secret-1', offlineMode = false } = {}) {
    // The pages belong to the session before, so they are forgotten without being destroyed.
    this.pages = [];
    this.session = (await this.dialogApi.createSession('acme', {
      type: TypeNames.LoginTypeName,
      userId,
      password,
      clientType: 'MOBILE',
      deviceProperties: { offlineMode, deviceTimeZone: Intl.DateTimeFormat().resolvedOptions().timeZone },
    })) as Session;
  }

  logOut = () => this.dialogApi.deleteSession(...this.ids);

  async resume() {
    // The restart comes first, because a killed device refuses every request and write until it is
    // revived.
    await this.restart();
    await this.logIn({ offlineMode: true });
  }

  /** Logs in, puts those repairs into the briefcase and goes offline. */
  async setOut(...repairIds: string[]) {
    await this.logIn();
    await this.pick(...repairIds);
    await this.goOffline();
  }

  async pick(...repairIds: string[]) {
    await this.launch('Repairs');
    await this.pickRows(...repairIds);
  }

  async pickRows(...ids: string[]) {
    // Goes by the order of the rows, not of `ids`, and passes over ids that have no row.
    for (const row of await this.readRows()) {
      const alias = row.propAtName('briefcase')!.annotations;
      if (ids.includes(row.id)) await this.editor.performMenuActionWithId('alias_AddToBriefcase', [{ alias }, row.id]);
    }
  }

  goOffline = () => this.manage('alias_EnterOfflineMode');
  download = () => this.manage('downloadSelectedItems');
  sync = () => this.manage('alias_ExitOfflineMode');

  /** An action of the download manager, or of one of its lists. */
  manage(actionId: string, targets: wire.ActionTarget[] = [], dialogId = 'briefcase_details') {
    const parameters = { targets, type: TypeNames.ActionParametersTypeName };
    return this.dialogApi.performAction(...this.ids, dialogId, actionId, parameters);
  }

  async status() {
    return valuesOf(await this.dialogApi.getRecord(...this.ids, 'briefcase_details'));
  }

  async items() {
    return (await this.readList('briefcase_workPackages')).map(valuesOf);
  }

  async queuedEdits() {
    return ((await this.readList('briefcase_comments')) as QueuedEdit[]).map((edit): Values => {
      const secrets = edit.record.properties.filter((property) => edit.isPassword(property));
      // The masked entries are spread last, so that they replace the real values of the same
      // names.
      return { ...valuesOf(edit.record), ...Object.fromEntries(secrets.map(({ name }) => [name, '***'])) };
    });
  }

  async openItem(recordId: string) {
    await this.goHome();
    await this.follow(await this.manage('open', [recordId], 'briefcase_workPackages'));
  }

  /**
   * Positions count from 0 as in `queuedEdits`, and hold only while the queue stays as it was.
   */
  async reopen(position: number) {
    await this.goHome();
    const edits = await this.readList('briefcase_comments');
    await this.follow(await this.manage('open', [edits[position]!.id], 'briefcase_comments'));
  }

  async launch(launcherId: string) {
    await this.goHome();
    await this.follow(await this.dialogApi.performWorkbenchAction(...this.ids, 'field', launcherId));
  }

  async openRepair(id: string) {
    await this.launch('Repairs');
    await this.perform('open', id);
  }

  /**
   * Acts on the current part. Following the answer may push a page or leave this one, and either
   * sets `part` to 0.
   */
  async perform(actionId: string, ...recordIds: string[]) {
    const answer = await this.editor.performMenuActionWithId(actionId, recordIds);
    await this.follow(answer);
    return answer;
  }

  async back() {
    this.part = 0;
    const page = this.pages.pop()!;
    // One dialog can be on the stack twice. While a page below still uses it, it must not be
    // destroyed, so the service only learns that this page was left.
    if (this.pages.some(({ id }) => id === page.id)) this.dialogApi.notePageLeft(page.id);
    else await page.destroy(true);
  }

  /** As while a save is under way. */
  leaveUnclosed() {
    this.pages.pop();
  }

  async goHome() {
    while (this.pages.length > 0) await this.back();
  }

  async rows() {
    // A property that is itself called `id` would win over the row's id.
    return (await this.readRows()).map((row): Values => ({ id: row.id, ...valuesOf(row) }));
  }

  async record() {
    await this.editor.read();
    return valuesOf(this.editor.record);
  }

  /** Texts stand in for pictures. */
  async picture(name: string) {
    await this.editor.read();
    return atob((await this.editor.readLargeProperty(name)).value ?? '');
  }

  choices(name: string) {
    return this.editor.getAvailableValues(name);
  }

  /** In chunks of six bytes. */
  async upload(name: string, text: string) {
    // "a rusty seam" goes out as "a rust", which starts the content, and "y seam", which is
    // appended. An empty text has no match and is sent as one empty piece. `btoa` takes only
    // characters up to code 255.
    for (const [index, piece] of (text.match(/.{1,6}/g) ?? ['']).entries()) {
      await this.dialogApi.writeProperty(...this.ids, this.editor.id, name, {
        type: TypeNames.WriteLargePropertyParametersTypeName,
        value: btoa(piece),
        contentType: 'image/png',
        append: index > 0,
      });
    }
  }

  async pressEdit() {
    await this.follow(await this.editor.changeViewMode('WRITE'));
  }

  async cancel() {
    await this.follow(await this.editor.changeViewMode('READ'));
  }

  async save(values: Values = {}, pictures: Record<string, string> = {}) {
    await this.editor.read();
    for (const [name, value] of Object.entries(values)) this.editor.setPropertyValue(name, value);
    // Pictures do not travel with the record: each is written by calls of its own, in turn, before
    // `write` saves the form.
    for (const [name, text] of Object.entries(pictures)) await this.upload(name, text);
    const answer = await this.editor.write();
    await this.follow(answer);
    return answer;
  }

  /** On the page of a record. */
  async edit(...entries: Parameters<FieldUser['save']>) {
    await this.pressEdit();
    return this.save(...entries);
  }

  /** On the page of a repair. */
  async addFinding(text: string, pictures?: Record<string, string>) {
    await this.perform('addFinding');
    await this.save({ text }, pictures);
  }

  private newApi() {
    const proxy = new DialogProxy([new GenericDialogDelegate()]);
    // Each new service reports to the same `events`, so the list runs on across restarts.
    proxy.addClientListener((event) => this.events.push(event), new ZuLocale('en'));
    return new DialogService(proxy, this.serverUrl, 'v0');
  }

  /**
   * An answer that is neither kind of redirection leaves the pages as they are.
   */
  async follow(answer: unknown) {
    if (RedirectionUtil.isDialogRedirection(answer)) {
      const form = await this.dialogApi.getDialog(...this.ids, answer.dialogId);
      form.initialize(this);
      this.pages.push(form);
      this.part = 0;
    } else if (RedirectionUtil.isRedirection(answer) && answer.referringObject.sourceDestroyed) await this.back();
  }

  private async readRows() {
    // Takes a direct child of the page, whereas `editor` counts leaves; the two agree as long as
    // no form is nested.
    const { scroller } = this.page.children![this.part] as QueryDialog;
    await scroller.refresh();
    return scroller.buffer;
  }

  private async readList(dialogId: string) {
    // One fetch without paging: `items` and `queuedEdits` are complete only up to 50 records.
    const query = { type: TypeNames.QueryParametersTypeName, fetchDirection: 'FORWARD', fetchMaxRecords: 50 } as const;
    return (await this.dialogApi.getRecords(...this.ids, dialogId, query)).records;
  }
}

/**
 * A form nested as [[a, b], c] gives [a, b, c], and a dialog without children gives an empty list.
 */
const partsOf = ({ children = [] }: Dialog): Dialog[] =>
  children.flatMap((child) => (child.children?.length ? partsOf(child) : child));

const valuesOf = ({ properties }: DataRecord): Values =>
  Object.fromEntries(properties.map(({ name, value }) => [name, value]));

/** The text that stands in for a picture on the server. */
export const textOf = (content: unknown) => (content as { bytes: Buffer } | null)?.bytes.toString() ?? null;
