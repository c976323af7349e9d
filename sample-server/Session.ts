/*
 * Keeps the dialogs that one login has opened, and describes the session for the client. `open`
 * makes a live dialog from a declared one and, for a form, does the same with its children; each
 * is held by its own id and shares the root's. `close` takes a dialog's tree out again. The wire
 * forms are built anew on each call, from the present state of tenant and user.
 */
import type * as wire from '../src/sdk/wire';
import type { Content, Details, Form, List, Tenant, User } from './declare';
import { OpenDetails } from './dialogs/OpenDetails';
import type { OpenDialog } from './dialogs/OpenDialog';
import { OpenForm } from './dialogs/OpenForm';
import { OpenList } from './dialogs/OpenList';
import { icons } from './pictures';
import { tag } from './tag';

/** One login, with all that it holds open. */
export class Session {
  readonly dialogs = new Map<string, OpenDialog>();
  readonly redirections = new Map<string, wire.Redirection>();
  readonly contents = new Map<string, Content>();

  constructor(
    readonly id: string,
    readonly tenant: Tenant,
    readonly user: User,
    readonly nextId: (kind: string) => string,
    private readonly serverUrl: string,
  ) {}

  get workbenches(): wire.Workbench[] {
    // The launchers are kept out of the spread, as the client gets them as actions. A tile is
    // spread last, so its fields win over the ones above it.
    return this.tenant.workbenches.map(({ launchers, ...workbench }) => ({
      type: tag('Workbench'),
      ...workbench,
      actions: launchers.map(({ id, name, tile }) => ({
        type: tag('WorkbenchAction'),
        id,
        actionId: id,
        alias: id,
        name,
        workbenchId: workbench.id,
        iconBase: icons.has(`${id}.png`) ? `${this.serverUrl}/v0/tenants/${this.tenant.id}/icons/${id}.png` : '',
        ...tile,
      })),
    }));
  }

  toWire(): wire.Session {
    const { id, tenant, user, workbenches } = this;
    // Gathered from all workbenches, since the tenant names its two special launchers by id alone.
    // An id that fits none gives undefined, which JSON leaves out.
    const launchers = workbenches.flatMap(({ actions = [] }) => actions);
    return {
      type: tag('Session'),
      id,
      tenantId: tenant.id,
      userId: user.id,
      serverVersion: '1.4.12',
      dialogServerVersion: '1.4.7',
      changePasswordMessage: user.passwordState === 'expiring' ? 'Your password expires in 3 days.' : undefined,
      tenantProperties: { YarrowAssetsURL: `${this.serverUrl}/v0/tenants/${tenant.id}/assets/`, ...tenant.properties },
      appWindow: {
        type: tag('AppWindow'),
        workbenches,
        initialAction: launchers.find((one) => one.id === tenant.initialAction),
        notificationsAction: launchers.find((one) => one.id === tenant.notificationsAction),
      },
    };
  }

  open(declared: Form | Details | List, referringObject?: wire.ReferringObject, rootId?: string): OpenDialog {
    const id = this.nextId('dialog');
    const placement = {
      id,
      rootId: rootId ?? id,
      tenantId: this.tenant.id,
      sessionId: this.id,
      referringObject,
      // A function, because the tenant may get its first document for this name only after the
      // dialog has opened.
      storedDocuments: () => this.tenant.documents.get(declared.name),
    };
    let dialog: OpenDialog;
    if (declared.kind === 'details') dialog = new OpenDetails(declared, placement);
    else if (declared.kind === 'list') dialog = new OpenList(declared, placement);
    else {
      dialog = new OpenForm(declared, placement);
      // Passes on the root's id, not the parent's: under a form `dialog-2`, a child `dialog-3` has
      // the `rootId` `dialog-2`, and so have its own children.
      dialog.children.push(...declared.children.map((child) => this.open(child, undefined, placement.rootId)));
    }
    this.dialogs.set(id, dialog);
    return dialog;
  }

  close(dialogId: string) {
    // An id that is not held has no tree, so closing a dialog twice does nothing the second time.
    for (const { id } of this.dialogs.get(dialogId)?.tree ?? []) this.dialogs.delete(id);
  }
}
