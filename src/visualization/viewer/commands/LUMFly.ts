/*
 * Starts and stops flying when the user picks the tool. The menu's mark is written by the view's
 * own start and stop events, so it follows the tool and not the tap.
 */
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Flies through the models, towards a cross-hair. */
export class LUMFly extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.THREE_D;
  private path = '';

  get handleFlyCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleFlyCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  get crossHairPath() {
    return this.path;
  }

  /**
   * The path may be set before the navigation exists; it is kept here and handed over by
   * `createTool`.
   */
  set crossHairPath(path) {
    this.path = path;
    if (this.view.flyNavigation) this.view.flyNavigation.crossHairPath = path;
  }

  readonly handleFly = () => {
    if (!this.lum.hasOpenModel) return;
    const { camera, flyNavigation } = this.view;
    if (flyNavigation?.isActive) {
      flyNavigation.stop();
    } else if (flyNavigation) {
      // Otherwise a running fly-to motion could still move the camera during the flight.
      camera.stopFlyToMotion();
      flyNavigation.start();
    }
    this.lum.setState({ isMainMenuOpen: false });
  };

  /**
   * Must stay below `handleFly`, since fields are set in order.
   */
  protected readonly builtIn = this.handleFly;

  protected override createTool() {
    this.view.createFlyNavigation(this.crossHairPath);
    this.isInitialized = true;
    Object.assign(this.view.flyNavigation ?? {}, {
      onStart: () => this.lum.setState({ isFlySelected: true }),
      onStop: () => this.lum.setState({ isFlySelected: false }),
    });
  }
}
