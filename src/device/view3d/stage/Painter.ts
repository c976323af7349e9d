import type { ExpoWebGLRenderingContext } from 'expo-gl';
import { Platform } from 'react-native';
import { type Scene, Vector2, WebGLRenderer, WebGLRenderTarget, DoubleSide } from 'three';
import { EffectComposer } from 'three/addons/postprocessing/EffectComposer.js';
import { FXAAPass } from 'three/addons/postprocessing/FXAAPass.js';
import { GTAOPass } from 'three/addons/postprocessing/GTAOPass.js';
import { OutputPass } from 'three/addons/postprocessing/OutputPass.js';
import { RenderPass } from 'three/addons/postprocessing/RenderPass.js';
import type { Cut } from './Cut';
import type { Eye } from './Rig';

interface Frame {
  eye: Eye;
  /** In pixels. */
  size: Vector2;
  cut: Cut;
  isSmoothed: boolean;
  /** How many metres from a corner its shade reaches. Without it there is no ambient occlusion. */
  occlusionReach?: number;
}

/** It needs targets of half floats, which are reported to fail on phones. */
const CAN_OCCLUDE = Platform.OS === 'web';

/** Draws a scene on one surface. When the surface is lost, so is all that the painter has put there. */
export class Painter {
  private readonly renderer: WebGLRenderer;
  private effects?: Effects;

  constructor(
    readonly gl: ExpoWebGLRenderingContext,
    private readonly scene: Scene,
  ) {
    // The surface sizes itself. Given as `context`, a phone's would be taken for WebGL 1, which it extends.
    const canvas = {
      width: 1,
      height: 1,
      style: {},
      getContext: () => gl,
      addEventListener() {},
      removeEventListener() {},
    };
    // The renderer begins with one, which a phone's engine may lack. It would only free a few words for each lost shape.
    globalThis.FinalizationRegistry ??= NoRegistry as never;
    this.renderer = new WebGLRenderer({ canvas: canvas as unknown as HTMLCanvasElement });
    this.renderer.localClippingEnabled = true;
  }

  paint(frame: Frame) {
    const { renderer, scene, gl } = this;
    const { eye, size, isSmoothed, occlusionReach } = frame;
    if (gl.isContextLost()) return;
    if (!renderer.getSize(new Vector2()).equals(size)) renderer.setSize(size.x, size.y, false);
    if (isSmoothed || (occlusionReach && CAN_OCCLUDE)) this.effectsFor(frame).paint(frame);
    else renderer.render(scene, eye);
    gl.endFrameEXP();
  }

  dispose() {
    this.effects?.dispose();
    this.renderer.dispose();
  }

  private effectsFor({ eye, size }: Frame) {
    if (this.effects?.eye === eye && this.effects.size.equals(size)) return this.effects;
    this.effects?.dispose();
    return (this.effects = new Effects(this.renderer, this.scene, eye, size));
  }
}

class NoRegistry {
  register() {}
  unregister() {}
}

/** The passes for one camera and one size. */
class Effects {
  private readonly composer: EffectComposer;
  private readonly smoothing = new FXAAPass();
  private readonly occlusion?: GTAOPass;

  constructor(
    renderer: WebGLRenderer,
    scene: Scene,
    readonly eye: Eye,
    readonly size: Vector2,
  ) {
    // Plain bytes: phones have no multisampled targets.
    this.composer = new EffectComposer(renderer, new WebGLRenderTarget(size.x, size.y));
    if (CAN_OCCLUDE) this.occlusion = new GTAOPass(scene, eye, size.x, size.y);
    for (const pass of [new RenderPass(scene, eye), this.occlusion, new OutputPass(), this.smoothing])
      if (pass) this.composer.addPass(pass);
  }

  paint({ cut, isSmoothed, occlusionReach }: Frame) {
    const { occlusion } = this;
    this.smoothing.enabled = isSmoothed;
    if (occlusion) {
      occlusion.enabled = !!occlusionReach;
      occlusion.updateGtaoMaterial({ radius: occlusionReach, thickness: occlusionReach && 2 * occlusionReach });
      // The pass draws the scene with a material of its own, which must be cut like the others.
      occlusion.normalMaterial.side = DoubleSide;
      cut.applyTo(occlusion.normalMaterial);
    }
    this.composer.render();
  }

  dispose() {
    for (const pass of this.composer.passes) pass.dispose();
    this.composer.dispose();
  }
}
