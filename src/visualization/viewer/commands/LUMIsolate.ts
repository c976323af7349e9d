import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Shows the selected part alone. */
export class LUMIsolate extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.THREE_D;
  override onUXDisabledChanged = (isDisabled: boolean) => this.handleUXDisabledChanged(isDisabled);

  get handleIsolateCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleIsolateCallback(toolSwitch) {
    this.takeSwitch(toolSwitch, this.handleIsolate);
    this.isUXDisabled = Boolean(this.callbackHandler);
    if (this.callbackHandler && !this.isInitialized) this.createIsolateObject();
  }

  /** Against its name, true while the setting is held: the running tool needs it as it is. */
  isTransparencyTogglable() {
    return this.view.isolate?.canToggle() === false;
  }

  isGradientBackgroundTogglable() {
    return this.isTransparencyTogglable();
  }

  readonly handleIsolate = () => {
    const { isolate } = this.view;
    if (isolate?.isActive || isolate?.isPaused) isolate.stop(false);
    else isolate?.start();
  };

  private createIsolateObject() {
    this.view.createIsolate(this.handleIsolateAvalaible);
    this.isInitialized = true;
    Object.assign(this.view.isolate ?? {}, {
      onStart: () => this.lum.setState({ isIsolateSelected: true }),
      onStop: () => this.lum.setState({ isIsolateSelected: false }),
    });
  }

  /** The entry stays disabled until the view next reports that there is something to isolate. */
  protected override handleUXActiveChanged(isActive: boolean) {
    this.lum.setState({ isRenderNeeded: isActive, isIsolateDisabled: true });
  }

  private handleUXDisabledChanged(isIsolateDisabled: boolean) {
    this.lum.setState({ isIsolateDisabled });
  }

  private readonly handleIsolateAvalaible = (isAvailable: boolean) => {
    const hasParts = this.lum.currentModel?.every(({ modelType }) => modelType === LUM_ENUM.ModelType.PARAMETRICS);
    if (hasParts) this.lum.setState({ isIsolateDisabled: !isAvailable });
  };
}
