import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand } from './LUMCommand';

/** Flies through the models, towards a cross-hair. */
export class LUMFly extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.THREE_D;
  private crossHairPath = '';

  setCrossHairPath(path: string) {
    this.crossHairPath = path;
    if (this.view.flyNavigation) this.view.flyNavigation.crossHairPath = path;
  }

  protected run() {
    if (!this.lum.hasOpenModel) return;
    const { camera, flyNavigation } = this.view;
    if (flyNavigation?.isActive) {
      flyNavigation.stop();
    } else if (flyNavigation) {
      camera.stopFlyToMotion();
      flyNavigation.start();
    }
    this.lum.setState({ isMainMenuOpen: false });
  }

  protected override createTool() {
    if (this.view.flyNavigation) return;
    this.view.createFlyNavigation(this.crossHairPath);
    Object.assign(this.view.flyNavigation ?? {}, {
      onStart: () => this.lum.setState({ isFlySelected: true }),
      onStop: () => this.lum.setState({ isFlySelected: false }),
    });
  }
}
