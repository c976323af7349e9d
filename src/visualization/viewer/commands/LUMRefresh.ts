import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import type { LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Fetches the open web models anew. */
export class LUMRefresh extends LUMCommand {
  override accessProtocol = LUM_ENUM.AccessProtocol.WEB_API;
  /** The latest one that is under way. It has ended the one before. */
  private underWay?: object;
  private hasFailed = false;

  get handleRefreshCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleRefreshCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  readonly handleRefresh = async () => {
    // The bar is that of an opening, which fetches the latest anyway and would lose it to this answer.
    if (this.lum.state.isRefreshing && !this.underWay) return;
    const refresh = (this.underWay = {});
    this.hasFailed = false;
    // First: with nothing to refresh the answer comes at once.
    this.lum.setState({ isRefreshing: true });
    const endBar = () => refresh === this.underWay && this.lum.setState({ isRefreshing: false });
    const isDone = await defaultPromiseHandler(this.lum.modelHandler.refresh(endBar));
    if (refresh !== this.underWay) return;
    if (!isDone) this.reportFailure();
    this.underWay = undefined;
  };

  protected readonly builtIn = this.handleRefresh;

  /** The old model shows meanwhile, and needs no bar. */
  async fetchBehind(model: LUMModelObject) {
    this.hasFailed = false;
    if (!(await defaultPromiseHandler(this.lum.modelHandler.refresh(undefined, [model])))) this.reportFailure();
  }

  /** The old model stays in view, and would pass for the latest. Told once, however many models fail. */
  reportFailure() {
    if (this.hasFailed) return;
    this.hasFailed = true;
    this.lum.props.refreshFailed?.();
  }
}
