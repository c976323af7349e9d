import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand } from './LUMCommand';

const { CameraProjection, ModelDimensions } = LUM_ENUM;

export class LUMHome extends LUMCommand {
  protected async run() {
    await this.view.camera.setCameraProjection(this.lum.state.homeStateCameraProjection);
    await this.view.camera.goHome();
  }
}

export class LUMResetHome extends LUMCommand {
  override readonly modelDimensions = ModelDimensions.THREE_D;

  protected async run() {
    const { camera } = this.view;
    const projection = this.lum.state.defaultHomeStateCameraProjection;
    camera.resetHome();
    await camera.setCameraProjection(projection);
    this.lum.setState({ homeStateCameraProjection: projection, currentCameraProjection: projection });
    await camera.goHome();
  }
}

export class LUMSetHome extends LUMCommand {
  override readonly modelDimensions = ModelDimensions.THREE_D;

  protected async run() {
    this.view.camera.setHome();
    const camera = await this.view.camera.getCameraState();
    const { ORTHOGRAPHIC, PERSPECTIVE } = CameraProjection;
    this.lum.setState({ homeStateCameraProjection: camera.isOrthographic ? ORTHOGRAPHIC : PERSPECTIVE });
  }
}

export class LUMFit extends LUMCommand {
  protected run() {
    this.view.camera.fit();
  }
}

export class LUMUndo extends LUMCommand {
  readonly handleCanCameraUndo = (canUndo: boolean) => {
    if (canUndo === this.lum.state.isUndoDisabled) this.lum.setState({ isUndoDisabled: !canUndo });
  };

  protected run() {
    this.view.camera.undo();
  }
}

export class LUMRedo extends LUMCommand {
  readonly handleCanCameraRedo = (canRedo: boolean) => {
    if (canRedo === this.lum.state.isRedoDisabled) this.lum.setState({ isRedoDisabled: !canRedo });
  };

  protected run() {
    this.view.camera.redo();
  }
}
