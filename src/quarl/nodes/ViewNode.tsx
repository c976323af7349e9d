import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { ViewScope } from '@/quarl/engine/ViewScope';
import { pageBodyOf } from './view/pageBodyOf';
import { ViewContainer } from './view/ViewContainer';

/** Binds the nodes inside to one view of the page, and has that view's data kept fresh. */
export class ViewNode extends EngineComponent<{ id?: string; scroll?: string }> {
  static displayName = engineConstants.component.name.view;
  /** Its box hides, by a condition on the view's own data. That is read all the same. */
  static hidesByAssert = false;

  render() {
    const { id, ...props } = this.props;
    const dialogStore = this.engineContext.quarlStore.getDialogStoreForViewId(id);
    if (!dialogStore) {
      const { style, xStyle, assert, scroll, children } = props;
      return <ViewContainer {...{ style, xStyle, assert, scroll, children }} />;
    }
    const PageBody = pageBodyOf(dialogStore.dialog.view.type);
    return (
      <ViewScope viewId={id}>
        <PageBody {...props} dialogStore={dialogStore} />
      </ViewScope>
    );
  }
}
