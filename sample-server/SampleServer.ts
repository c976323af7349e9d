/*
 * Answers requests in memory. `answer` logs a request, and `dispatch` decodes its path, asks the
 * faults about it and passes it to the rendering server or to a route. What is thrown on the way
 * becomes a JSON answer with an error status, and a cut connection becomes undefined. The log
 * holds the same object that is filled in along the way, so an entry gets its decoded path, dialog
 * and status only as the request proceeds.
 */
import { Accounts } from './Accounts';
import { json } from './api/answers';
import { findRoute } from './api/findRoute';
import type { Answer } from './api/route';
import { type Details, type Form, launcher, type List, open } from './declare';
import { Faults } from './Faults';
import { Refusal } from './Refusal';
import { type LoggedRequest, matchesFilter, type RequestFilter } from './RequestFilter';
import { RenderingServer } from './rendering/RenderingServer';
import { createAcme } from './tenant/createAcme';
import { createBorealis } from './tenant/createBorealis';

interface Request {
  method: string;
  url: string;
  body?: string;
  authorization?: string;
}

/** The dialog server without its sockets. Each one starts with fresh data. */
export class SampleServer {
  readonly acme: ReturnType<typeof createAcme>;
  readonly borealis = createBorealis();
  readonly rendering: RenderingServer;
  readonly faults = new Faults();
  readonly log: LoggedRequest[] = [];
  private readonly accounts: Accounts;

  constructor(readonly url = 'https://sample.example') {
    // The order counts: acme needs the address of the rendering server, and the accounts need both
    // tenants.
    this.rendering = new RenderingServer(`${url}/rendering/`);
    this.acme = createAcme(this.rendering.baseUrl);
    this.accounts = new Accounts([this.acme, this.borealis], url);
  }

  get sessions() {
    return [...this.accounts.sessions.values()];
  }

  /** The names of the forms that were opened and not released. */
  get openDialogs() {
    // The children of a form carry the form's id as their `rootId`, so the two are equal for the
    // root alone.
    return this.dialogs.filter(({ id, placement }) => id === placement.rootId).map(({ declared }) => declared.name);
  }

  requests(filter: RequestFilter) {
    return this.log.filter((request) => matchesFilter(filter, request));
  }

  expireSessions() {
    this.accounts.sessions.clear();
  }

  /** Puts a test's own dialog on acme's first workbench. Its tile shows after the next login. */
  addLauncher(name: string, dialog: Form | Details | List) {
    const workbench = this.acme.workbenches[0]!;
    const added = launcher(name, () => open(dialog));
    workbench.launchers.unshift(added);
    return { workbenchId: workbench.id, id: added.id };
  }

  /** No answer means that the connection is cut. */
  async answer(sent: Request): Promise<Answer | undefined> {
    const { method, url, body } = sent;
    const request: LoggedRequest = { method, path: url, body };
    this.log.push(request);
    // Catches what fails before the server acts, such as a refusal on demand or a body that is not
    // JSON.
    const answer = await this.dispatch(request, sent).catch(toFailure);
    request.status = answer?.status ?? 'cut';
    return answer;
  }

  private get dialogs() {
    return this.sessions.flatMap(({ dialogs }) => [...dialogs.values()]);
  }

  private async dispatch(request: LoggedRequest, sent: Request) {
    const { pathname, searchParams: query } = new URL(sent.url, 'http://server');
    // Split before decoding, so that an encoded slash stays within its part: `a%2Fb` is one part
    // for the route, though the logged path reads `a/b`.
    const parts = pathname.split('/').slice(1).map(decodeURIComponent);
    request.path = parts.join('/');
    const isForRendering = parts[0] === 'rendering';
    if (!isForRendering) request.body = sent.body ? JSON.parse(sent.body) : undefined;
    // Looked up before the server acts, since the request may close the very dialog that it names.
    request.dialog = this.dialogs.find(({ id }) => parts.includes(id))?.declared.name;
    const cut = await this.faults.admit(request);
    if (cut === 'beforeActing') return undefined;
    const acting = isForRendering
      ? this.rendering.answer({ ...sent, path: parts.slice(1).join('/'), query })
      : this.act(request, parts, query);
    // Failures are caught here too, so that `afterActing` also hides a refusal: the client gets no
    // answer whether the action succeeded or not.
    const answer = await acting.catch(toFailure);
    return cut === 'afterActing' ? undefined : answer;
  }

  /**
   * Being async, it turns an error thrown by `findRoute` into a rejection, which the `catch` in
   * `dispatch` can answer.
   */
  private async act({ method, body }: LoggedRequest, parts: string[], query: URLSearchParams) {
    const { route, ids } = findRoute(method, parts);
    return route.handle({ accounts: this.accounts, ids, query, body: body ?? {} });
  }
}

function toFailure(error: unknown) {
  const { body, status } = error instanceof Refusal ? error : new Refusal(String(error), { status: 500 });
  return json(body, status);
}
