/*
 * Lights a scene and sets its background. Both lights join the scene once, on construction. Each
 * call of follow then turns the lamp with the camera and sets the background anew: the sky texture
 * for a sky box, otherwise a plain colour from a text or from three shares.
 */
import { AmbientLight, Color, DataTexture, DirectionalLight, LinearFilter, type Scene, SRGBColorSpace } from 'three';
import type { BackgroundManager } from '../types';
import { ZEM_ENUM } from '../values';
import type { Eye } from './Rig';

const HORIZON = new Color('#f4f7fa');
const ZENITH = new Color('#8fb0d4');

/** The background and the light. */
export class Surroundings {
  private readonly lamp = new DirectionalLight('white', 0.65 * Math.PI);
  private readonly sky = createSky();

  constructor(private readonly scene: Scene) {
    scene.add(new AmbientLight('white', 0.35 * Math.PI), this.lamp);
  }

  follow(backgrounds: BackgroundManager, eye: Eye) {
    // Over the viewer's left shoulder, so that no side is ever dark and no two sides of a box look the same.
    this.lamp.position.set(-0.35, 0.55, 1).applyQuaternion(eye.quaternion);
    const background = backgrounds.getBackground();
    if (backgrounds.activeBackgroundType === ZEM_ENUM.BackgroundInputType.SkyBox) this.scene.background = this.sky;
    else if (typeof background === 'string') this.scene.background = new Color(background);
    else this.scene.background = new Color().setRGB(background.r, background.g, background.b, SRGBColorSpace);
  }

  dispose() {
    this.sky.dispose();
  }
}

function createSky(rows = 32) {
  const pixels = Array.from({ length: rows }, (_, row) => {
    // Row 0 is the horizon and the last row the zenith. The colours are mixed in linear light and
    // then turned to sRGB, as the texture declares its bytes to be; without that step the sky
    // would come out too dark.
    const { r, g, b } = HORIZON.clone()
      .lerp(ZENITH, row / (rows - 1))
      .convertLinearToSRGB();
    return [r, g, b, 1].map((share) => share * 255);
  });
  const sky = new DataTexture(Uint8Array.from(pixels.flat()), 1, rows);
  return Object.assign(sky, { colorSpace: SRGBColorSpace, magFilter: LinearFilter, needsUpdate: true });
}
