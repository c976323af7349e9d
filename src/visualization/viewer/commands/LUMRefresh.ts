import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand } from './LUMCommand';

/** Fetches the open web models anew. */
export class LUMRefresh extends LUMCommand {
  override readonly accessProtocol = LUM_ENUM.AccessProtocol.WEB_API;

  protected run() {
    // First: with nothing to refresh the answer comes at once.
    this.lum.setState({ isRefreshing: true });
    return defaultPromiseHandler(this.lum.modelHandler.refresh(() => this.lum.setState({ isRefreshing: false })));
  }
}
