import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand } from './LUMCommand';

/** Shows the selected part alone. */
export class LUMIsolate extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.THREE_D;

  /** The tool needs transparency and background as they are. */
  get locksSettings() {
    return this.view.isolate?.canToggle() === false;
  }

  protected run() {
    const { isolate } = this.view;
    if (isolate?.isActive || isolate?.isPaused) isolate.stop(false);
    else isolate?.start();
  }

  protected override createTool() {
    if (this.view.isolate) return;
    this.view.createIsolate(this.handleIsolateAvalaible);
    Object.assign(this.view.isolate ?? {}, {
      onStart: () => this.lum.setState({ isIsolateSelected: true }),
      onStop: () => this.lum.setState({ isIsolateSelected: false }),
    });
  }

  /** The entry stays disabled until the view next reports that there is something to isolate. */
  protected override handleUXActiveChanged(isActive: boolean) {
    this.lum.setState({ isRenderNeeded: isActive, isIsolateDisabled: true });
  }

  private readonly handleIsolateAvalaible = (isAvailable: boolean) => {
    const hasParts = this.lum.currentModel?.every(({ modelType }) => modelType === LUM_ENUM.ModelType.PARAMETRICS);
    if (hasParts) this.lum.setState({ isIsolateDisabled: !isAvailable });
  };
}
