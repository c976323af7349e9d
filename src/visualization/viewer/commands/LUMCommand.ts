import type { ToolSwitch } from '@/visualization/viewer/component/LUMProps';
import type { ViewerStore } from '@/visualization/viewer/component/ViewerStore';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';

/** One tool of the viewer. It drives the 3D view, and writes what the user must see into the viewer's state. */
export abstract class LUMCommand {
  /** The models for which the tool is offered. */
  readonly modelDimensions: number = LUM_ENUM.ModelDimensions.ALL;
  readonly accessProtocol: string = LUM_ENUM.AccessProtocol.ALL;
  /** What runs when the user picks the tool; none while it is switched off. */
  callbackHandler?: () => unknown;
  private isActive = false;

  constructor(protected readonly lum: ViewerStore) {}

  /** The tool is offered for the models that are open. */
  get isUXActive() {
    return this.isActive;
  }

  set isUXActive(isActive: boolean) {
    this.isActive = isActive;
    this.handleUXActiveChanged(isActive);
  }

  get activeCallback() {
    return this.isUXActive ? this.callbackHandler : undefined;
  }

  protected get view() {
    return this.lum.zemView;
  }

  setSwitch(toolSwitch?: ToolSwitch) {
    if (typeof toolSwitch === 'function') this.callbackHandler = toolSwitch.bind(this);
    else this.callbackHandler = toolSwitch === true ? () => this.run() : undefined;
    this.isUXActive = Boolean(this.callbackHandler);
    if (this.callbackHandler) this.createTool?.();
  }

  /** The built-in behaviour. */
  protected abstract run(): unknown;

  /** Makes the tool on the 3D view. Is called whenever the switch is given as on. */
  protected createTool?(): void;

  protected handleUXActiveChanged(isActive: boolean) {
    this.lum.setState({ isRenderNeeded: isActive });
  }
}
