/*
 * Keeps the state of an opened declaration (mode, chosen view, children, refresh flag) and renders
 * it as wire objects on demand. The rendered objects are not stored: toWire and the view getter
 * build them anew from the declaration, the placement and that state. Subclasses fill in what
 * differs by kind through contextOf, describeView and describeDialog, and may widen actions. A
 * request to act goes through perform, which finds the action, resolves its targets and then runs
 * it.
 */
import type * as wire from '../../src/sdk/wire';
import type { Action, ActionContext, Declaration, Outcome } from '../declare';
import { found } from '../found';
import { Refusal } from '../Refusal';
import { tag } from '../tag';
import { toMenu } from './toMenu';

/** Where a dialog lives, and what opened it. */
interface Placement {
  id: string;
  rootId: string;
  tenantId: string;
  sessionId: string;
  referringObject?: wire.ReferringObject;
  storedDocuments: () => Map<string, wire.Json> | undefined;
}

/** A declared dialog while a session has it open. */
export abstract class OpenDialog<Declared extends Declaration = Declaration> {
  readonly children: OpenDialog[] = [];
  mode: wire.ViewMode = 'READ';
  isRefreshNeeded = false;
  private selectedView?: Partial<wire.View>;

  constructor(
    readonly declared: Declared,
    readonly placement: Placement,
  ) {}

  get id() {
    return this.placement.id;
  }

  /** This dialog and all that it holds. */
  get tree(): OpenDialog[] {
    return [this, ...this.children.flatMap((child) => child.tree)];
  }

  get availableViews(): wire.ViewDescriptor[] {
    const { name, title, otherViews } = this.declared;
    if (!otherViews) return [];
    // The default view comes first, under the dialog's own name. Copying three fields keeps a
    // view's other settings out of the list.
    return [{ id: name, name: 'Default', title }, ...otherViews].map(({ id, name, title }) => ({ id, name, title }));
  }

  get view() {
    const { name, title, view, actions = [], barActions = [] } = this.declared;
    // The last entry of the map wins. Without documents both names are undefined, and the
    // conditional spread below adds nothing.
    const [quarlDocumentName, quarlDocument] = [...(this.placement.storedDocuments() ?? [])].at(-1) ?? [];
    const contextMenu = { id: 'CONTEXT_MENU', label: 'Actions', children: actions, menu: container };
    // Later spreads win: the subclass's description, then the declared view, then the selected
    // one, then the stored document.
    return {
      id: name,
      persistentId: name,
      alias: name,
      name: 'Default',
      title,
      menu: toMenu({ id: 'ACTION_BAR', label: 'Action Bar', children: [contextMenu, ...barActions], menu: container }),
      ...this.describeView(),
      ...view,
      ...this.selectedView,
      ...(quarlDocumentName && { quarlDocumentName, quarlDocument }),
    } as wire.View;
  }

  toWire(): wire.Dialog {
    const { name, title, dialog } = this.declared;
    const { id, rootId, tenantId, sessionId, referringObject } = this.placement;
    const { view } = this;
    return {
      type: tag('EditorDialog'),
      id,
      persistentId: view.persistentId,
      rootDialogId: rootId,
      tenantId,
      sessionId,
      referringObject,
      dialogName: name,
      dialogAlias: name,
      description: title,
      dialogMode: 'READ',
      viewMode: this.mode,
      refreshNeeded: this.isRefreshNeeded,
      view,
      selectedViewId: view.id,
      availableViews: this.availableViews,
      children: this.children.map((child) => child.toWire()),
      ...this.describeDialog(),
      ...dialog,
    };
  }

  selectView(id: string) {
    found(
      this.availableViews.find((view) => view.id === id),
      `View ${id}`,
    );
    // The check above comes first, so an unknown id leaves the selection as it was. Choosing the
    // default view finds nothing here, which clears an earlier choice.
    this.selectedView = this.declared.otherViews?.find((view) => view.id === id);
  }

  changeMode(mode: wire.ViewMode): Outcome | void {
    this.mode = mode;
  }

  async perform(actionId: string, parameters: Partial<wire.ActionParameters>): Promise<Outcome> {
    const action = flatten(this.actions()).find(({ id }) => id === actionId);
    const perform = found(action?.perform, `Action ${actionId}`);
    // A download, and the sending of edits, name a record with every action.
    const ignoresTargets = action?.menu?.offlineMode && !action.menu.selectionRequired;
    const context = this.contextOf(ignoresTargets ? { ...parameters, targets: [] } : parameters);
    if (action?.menu?.selectionRequired && context.rows.length === 0) throw new Refusal('Choose a record first');
    return perform(context);
  }

  protected actions(): Action[] {
    // The menu is built from the declaration itself, so actions that an override adds here can be
    // performed without appearing there.
    return [...(this.declared.actions ?? []), ...(this.declared.barActions ?? [])];
  }

  protected abstract contextOf(parameters: Partial<wire.ActionParameters>): ActionContext;
  protected abstract describeView(): Partial<wire.View>;
  protected abstract describeDialog(): Partial<wire.Dialog>;
}

/**
 * toMenu uses an entry's id as its actionId unless the menu settings say otherwise; the explicit
 * undefined stops a mere container from naming an action.
 */
const container = { actionId: undefined, visible: false };

const flatten = (actions: Action[]): Action[] => actions.flatMap((one) => [one, ...flatten(one.children ?? [])]);
