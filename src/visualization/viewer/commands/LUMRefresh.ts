import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Fetches the open web models anew. */
export class LUMRefresh extends LUMCommand {
  override accessProtocol = LUM_ENUM.AccessProtocol.WEB_API;
  private isUnderWay = false;
  private hasFailed = false;

  get handleRefreshCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleRefreshCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  readonly handleRefresh = async () => {
    // The bar is that of an opening, which fetches the latest anyway and would lose it to this answer.
    if (this.lum.state.isRefreshing && !this.isUnderWay) return;
    this.isUnderWay = true;
    this.hasFailed = false;
    // First: with nothing to refresh the answer comes at once.
    this.lum.setState({ isRefreshing: true });
    const endBar = () => this.lum.setState({ isRefreshing: false });
    if (!(await defaultPromiseHandler(this.lum.modelHandler.refresh(endBar)))) this.reportFailure();
    this.isUnderWay = false;
  };

  protected readonly builtIn = this.handleRefresh;

  /** The old model stays in view, and would pass for the latest. Told once, however many models fail. */
  reportFailure() {
    if (this.hasFailed) return;
    this.hasFailed = true;
    this.lum.props.refreshFailed?.();
  }
}
