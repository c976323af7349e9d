/*
 * Draws an action as the platform's action element and carries it out when that element fires. The
 * id decides both: render uses it to find the menu entry, which settles whether the action fits
 * the mode of the dialog, and fire resolves it again to choose between evaluating the expression
 * and handing the action to pageController. The dialog store and the row in scope come from the
 * engine's context, so the same node acts on one record inside a row and on the chosen ones
 * outside.
 */
import { Children, isValidElement, type ReactNode } from 'react';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { isMeantForFormerRow } from '@/quarl/controllers/pageController/menuActions';
import { getChosenRecords } from '@/quarl/controllers/performMenuEntry';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ActionProps } from '@/quarl/platform/elementProps';
import { Menu, TypeNames } from '@/sdk';
import { menuItemOf } from './action/menuItemOf';

const { clientActions } = engineConstants.action;

/** Performs a menu action or a client action when it is tapped, or evaluates an expression. */
export class ActionNode extends EngineComponent<Pick<ActionProps, 'id' | 'type'> & { expr?: string }> {
  static displayName = engineConstants.component.name.action;
  static keepsNoState = () => true;

  /**
   * Without a menu entry there is no mode to check, so the action shows. Outside the read mode
   * only write entries pass. In it only read entries do, and "Edit" also needs a view that is
   * editable.
   */
  static isValidActionMode(entry: ActionProps['menuItem'], { dialog }: DialogStore) {
    if (!entry) return true;
    if (!dialog.isReadViewMode) return Menu.isWrite(entry);
    return Menu.isRead(entry) && (entry.actionId !== clientActions.edit || dialog.view.editable);
  }

  render() {
    const store = this.dialogStore;
    if (!store) return null;
    const menuItem = menuItemOf(this.resolveId(), store.dialog.view);
    if (!ActionNode.isValidActionMode(menuItem, store)) return null;

    const props = this.resolveProperties();
    const Action = engineComponentFactory.getPlatformComponent('action');
    // An action made of pictures alone has no text to be read out, so it borrows the label of its
    // entry. The name stands before the spread props, so a label among them wins.
    const name = areOnlyPictures(props.children) ? menuItem?.label : undefined;
    const action = <Action accessibilityLabel={name} {...props} menuItem={menuItem} onFireAction={this.fire} />;
    return this.wrapWithContext(ActionNode.displayName, props, action);
  }

  /**
   * expr is not in this list; runExpression takes it straight from the props.
   */
  getPropsWithSubstitution() {
    return this.getPropsWithSubstitutionFor(['style', 'xStyle', 'id']);
  }

  /**
   * An expression wins over an id. An id that resolves to something other than a text, such as 7
   * or undefined, becomes an empty text.
   */
  resolveId() {
    const id = this.props.expr ? clientActions.expr : this.resolve(this.props.id);
    return typeof id === 'string' ? id : '';
  }

  private fire = () => {
    const actionId = this.resolveId();
    if (actionId === clientActions.expr) this.runExpression();
    else this.perform(actionId);
  };

  /** No error boundary catches what a tap throws. */
  private runExpression() {
    const { dialogStore: store } = this;
    const row = this.engineContext.scopeManager.scopedRecord;
    // Rows can move under a finger. A tap meant for the record that stood here before is dropped
    // before the expression can change anything.
    if (store instanceof ListDialogStore && row && isMeantForFormerRow(store, [row.id])) return;
    try {
      this.evaluate(this.props.expr ?? '');
    } catch (err) {
      const { lang } = serviceFactory;
      const title = lang.formatString(lang.dialog.errors.errorPerformingActionTitle, clientActions.expr);
      this.engineContext.onError({ title, err, type: 'SOFT' });
    }
  }

  private perform(actionId: string) {
    const store = this.dialogStore;
    if (!store) return;
    const { quarlStore, onTransition, onError } = this.engineContext;
    // Client actions and those in the dialog's own menu stay with this dialog. Any other goes to
    // the root dialog.
    const isOwn = engineConstants.isClientAction(actionId) || store.dialog.findMenuAt(actionId);
    pageController.performActionWithConfirmation({
      actionId,
      selectedArray: this.targetsIn(store),
      dialogStore: isOwn ? store : store.getRootDialogStore(),
      uiStore: quarlStore.uiStore,
      onTransition,
      onError,
    });
  }

  /**
   * Outside a list there are no targets, which is undefined and not an empty list. In a list the
   * row in scope comes before the selection.
   */
  private targetsIn(store: DialogStore) {
    if (store.dialog.view.type !== TypeNames.ListTypeName) return undefined;
    const { scopeManager, quarlStore } = this.engineContext;
    const row = scopeManager.scopedRecord;
    return row ? [row.id] : getChosenRecords({ dialogStore: store, uiStore: quarlStore.uiStore });
  }
}

/**
 * The check for children comes first, because every holds for an empty list and an action without
 * children would pass as pictures.
 */
function areOnlyPictures(children: ReactNode) {
  const Image = engineComponentFactory.getAbstractComponent('image');
  return (
    Boolean(children) && Children.toArray(children).every((child) => isValidElement(child) && child.type === Image)
  );
}
