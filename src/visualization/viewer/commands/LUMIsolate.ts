import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Shows the selected part alone. */
export class LUMIsolate extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.THREE_D;
  /** The entry stays disabled until the view next reports that there is something to isolate. */
  override onUXActiveChanged = () => this.lum.setState({ isIsolateDisabled: true });
  override onUXDisabledChanged = (isIsolateDisabled: boolean) => this.lum.setState({ isIsolateDisabled });

  get handleIsolateCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleIsolateCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  override takeSwitch(toolSwitch?: ToolSwitch) {
    super.takeSwitch(toolSwitch);
    this.isUXDisabled = Boolean(this.callbackHandler);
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

  protected readonly builtIn = this.handleIsolate;

  protected override createTool() {
    this.view.createIsolate(this.handleIsolateAvalaible);
    this.isInitialized = true;
    Object.assign(this.view.isolate ?? {}, {
      onStart: () => this.lum.setState({ isIsolateSelected: true }),
      onStop: () => this.lum.setState({ isIsolateSelected: false }),
    });
  }

  private readonly handleIsolateAvalaible = (isAvailable: boolean) => {
    const hasParts = this.lum.currentModel?.every(({ modelType }) => modelType === LUM_ENUM.ModelType.PARAMETRICS);
    if (hasParts) this.lum.setState({ isIsolateDisabled: !isAvailable });
  };
}
