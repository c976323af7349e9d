import { action, computed, makeObservable, observable } from 'mobx';
import type { ViewerStore } from '@/visualization/viewer/component/ViewerStore';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';

/** True gives the built-in handler; a function runs in its place, with the command as `this`. */
export type ToolSwitch = boolean | (() => unknown);

/**
 * One tool of the viewer. It drives the 3D view, and writes what the user must see into the viewer's state. For a host
 * that holds a single command, each also takes its switch by a name of its own, `handle…Callback`.
 */
export abstract class LUMCommand {
  /** The models for which the tool is offered. */
  readonly modelDimensions: number = LUM_ENUM.ModelDimensions.ALL;
  accessProtocol?: string = LUM_ENUM.AccessProtocol.ALL;
  /** What runs when the user picks the tool; none while it is switched off. */
  callbackHandler?: () => unknown = undefined;
  /** It has made its tool on the 3D view. */
  isInitialized = false;
  onUXActiveChanged?: (isActive: boolean) => void;
  onUXDisabledChanged?: (isDisabled: boolean) => void;
  private isActive = false;
  private isDisabled = false;

  /** What a switch of true runs. */
  protected abstract readonly builtIn: () => unknown;

  constructor(public lum: ViewerStore) {
    makeObservable<this, 'isActive'>(this, {
      callbackHandler: observable.ref,
      isActive: observable,
      isUXActive: computed,
      takeSwitch: action,
    });
  }

  /** The tool is offered for the models that are open. */
  get isUXActive() {
    return this.isActive;
  }

  set isUXActive(isActive: boolean) {
    this.isActive = isActive;
    this.onUXActiveChanged?.(isActive);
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

  takeSwitch(toolSwitch?: ToolSwitch) {
    if (typeof toolSwitch === 'function') this.callbackHandler = toolSwitch.bind(this);
    else this.callbackHandler = toolSwitch === true ? this.builtIn : undefined;
    this.isUXActive = Boolean(this.callbackHandler);
    if (this.callbackHandler && !this.isInitialized) this.createTool?.();
  }

  /** Makes the tool on the 3D view, once. */
  protected createTool?(): void;
}
