import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Fetches the open web models anew. */
export class LUMRefresh extends LUMCommand {
  override accessProtocol = LUM_ENUM.AccessProtocol.WEB_API;

  get handleRefreshCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleRefreshCallback(toolSwitch) {
    this.takeSwitch(toolSwitch, this.handleRefresh);
  }

  readonly handleRefresh = () => {
    // First: with nothing to refresh the answer comes at once.
    this.lum.setState({ isRefreshing: true });
    return defaultPromiseHandler(this.lum.modelHandler.refresh(() => this.lum.setState({ isRefreshing: false })));
  };
}
