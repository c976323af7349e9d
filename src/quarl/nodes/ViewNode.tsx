import { EngineComponent } from '../engine/EngineComponent';
import { engineConstants } from '../engine/engineConstants';
import { EngineContext, type EngineContextValue } from '../engine/EngineContext';
import { pageBodyOf } from './view/pageBodyOf';
import { ViewContainer } from './view/ViewContainer';

/** Binds the nodes inside to one view of the page, and has that view's data kept fresh. */
export class ViewNode extends EngineComponent<{ id?: string; scroll?: string }> {
  static displayName = engineConstants.component.name.view;

  private bound?: { around: EngineContextValue; value: EngineContextValue };

  render() {
    const { id, ...props } = this.props;
    const dialogStore = this.engineContext.quarlStore.getDialogStoreForViewId(id);
    if (!dialogStore) {
      const { style, xStyle, assert, scroll, children } = props;
      return <ViewContainer {...{ style, xStyle, assert, scroll, children }} />;
    }
    const PageBody = pageBodyOf(dialogStore.dialog.view.type);
    return (
      <EngineContext value={this.contextOfView}>
        <PageBody {...props} dialogStore={dialogStore} />
      </EngineContext>
    );
  }

  /** The same object at each drawing, or every node inside would draw again with this one. */
  private get contextOfView() {
    const around = this.engineContext;
    const viewId = this.props.id;
    if (this.bound?.around !== around || this.bound.value.viewId !== viewId)
      this.bound = { around, value: { ...around, viewId } };
    return this.bound.value;
  }
}
