/*
 * Commands for the home position, the fit and the camera's history. A home has two halves: the
 * camera keeps the position, and the viewer state keeps the projection in
 * homeStateCameraProjection. Setting, resetting and going home each have to deal with both halves,
 * or the model would come back in the wrong projection. Undo and redo go straight to the camera,
 * whose reports enable and disable their controls.
 */
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

const { CameraProjection, ModelDimensions } = LUM_ENUM;

export class LUMHome extends LUMCommand {
  get handleHomeCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleHomeCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  /**
   * The projection is awaited first, so that goHome runs in the one that belongs to the home.
   */
  readonly handleHome = async () => {
    await this.view.camera.setCameraProjection(this.lum.state.homeStateCameraProjection);
    await this.view.camera.goHome();
  };

  protected readonly builtIn = this.handleHome;
}

export class LUMResetHome extends LUMCommand {
  override readonly modelDimensions = ModelDimensions.THREE_D;

  get handleResetHomeCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleResetHomeCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  readonly handleResetHome = async () => {
    const { camera } = this.view;
    const projection = this.lum.state.defaultHomeStateCameraProjection;
    camera.resetHome();
    await camera.setCameraProjection(projection);
    // Written only after the camera has taken the projection; if that fails, the state keeps its
    // old values.
    this.lum.setState({ homeStateCameraProjection: projection, currentCameraProjection: projection });
    await camera.goHome();
  };

  protected readonly builtIn = this.handleResetHome;
}

export class LUMSetHome extends LUMCommand {
  override readonly modelDimensions = ModelDimensions.THREE_D;

  get handleSetHomeCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleSetHomeCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  readonly handleSetHome = async () => {
    this.view.camera.setHome();
    const camera = await this.view.camera.getCameraState();
    const { ORTHOGRAPHIC, PERSPECTIVE } = CameraProjection;
    // The projection is read from the camera itself, not from currentCameraProjection in the
    // state.
    this.lum.setState({ homeStateCameraProjection: camera.isOrthographic ? ORTHOGRAPHIC : PERSPECTIVE });
  };

  protected readonly builtIn = this.handleSetHome;
}

export class LUMFit extends LUMCommand {
  get handleFitCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleFitCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  readonly handleFit = () => this.view.camera.fit();

  protected readonly builtIn = this.handleFit;
}

export class LUMUndo extends LUMCommand {
  get handleUndoCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleUndoCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  /**
   * The two flags are opposites, so equal values mean that the state is out of date. With canUndo
   * true and isUndoDisabled true it becomes false; with true and false nothing is written.
   */
  readonly handleCanCameraUndo = (canUndo: boolean) => {
    if (canUndo === this.lum.state.isUndoDisabled) this.lum.setState({ isUndoDisabled: !canUndo });
  };

  readonly handleUndo = () => this.view.camera.undo();

  protected readonly builtIn = this.handleUndo;
}

export class LUMRedo extends LUMCommand {
  get handleRedoCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleRedoCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  /**
   * Compares opposites as the undo does: canRedo false with isRedoDisabled false disables the
   * control.
   */
  readonly handleCanCameraRedo = (canRedo: boolean) => {
    if (canRedo === this.lum.state.isRedoDisabled) this.lum.setState({ isRedoDisabled: !canRedo });
  };

  readonly handleRedo = () => this.view.camera.redo();

  protected readonly builtIn = this.handleRedo;
}
