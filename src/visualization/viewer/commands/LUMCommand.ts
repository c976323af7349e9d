import type { ViewerStore } from '@/visualization/viewer/component/ViewerStore';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';

/** True gives the built-in handler; a function runs in its place, with the command as `this`. */
export type ToolSwitch = boolean | (() => unknown);

/**
 * One tool of the viewer. It drives the 3D view, and writes what the user must see into the viewer's state. Each
 * command is handed its switch through an accessor of its own, `handle…Callback`.
 */
export abstract class LUMCommand {
  /** The models for which the tool is offered. */
  readonly modelDimensions: number = LUM_ENUM.ModelDimensions.ALL;
  accessProtocol?: string = LUM_ENUM.AccessProtocol.ALL;
  /** What runs when the user picks the tool; none while it is switched off. */
  callbackHandler?: () => unknown;
  /** It has made its tool on the 3D view. */
  isInitialized = false;
  onUXActiveChanged = (isActive: boolean) => this.handleUXActiveChanged(isActive);
  onUXDisabledChanged?: (isDisabled: boolean) => void;
  private isActive = false;
  private isDisabled = false;

  constructor(public lum: ViewerStore) {}

  /** The tool is offered for the models that are open. */
  get isUXActive() {
    return this.isActive;
  }

  set isUXActive(isActive: boolean) {
    this.isActive = isActive;
    this.onUXActiveChanged(isActive);
  }

  get isUXDisabled() {
    return this.isDisabled;
  }

  set isUXDisabled(isDisabled: boolean) {
    this.isDisabled = isDisabled;
    this.onUXDisabledChanged?.(isDisabled);
  }

  get activeCallback() {
    return this.isUXActive ? this.callbackHandler : undefined;
  }

  protected get view() {
    return this.lum.zemView;
  }

  protected takeSwitch(toolSwitch: ToolSwitch | undefined, builtIn: () => unknown) {
    if (typeof toolSwitch === 'function') this.callbackHandler = toolSwitch.bind(this);
    else this.callbackHandler = toolSwitch === true ? builtIn : undefined;
    this.isUXActive = Boolean(this.callbackHandler);
  }

  protected handleUXActiveChanged(isActive: boolean) {
    this.lum.setState({ isRenderNeeded: isActive });
  }
}
