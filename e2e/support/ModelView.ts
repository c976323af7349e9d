import { expect, type Page } from '@playwright/test';
import { colors } from '../../sample-server/rendering/models';
import { moveFingers } from './moveFingers';
import type { User } from './User';

export interface Point {
  x: number;
  y: number;
}

/** The pixels of one hue: their middle, their number, and the first and last of them from left to right. */
interface Patch extends Point {
  area: number;
  left: Point;
  right: Point;
}

const TOOL_BAR = 64;
const sought = { ...colors, selected: '#02adff' };
type PartName = keyof typeof sought;
type Parts = Partial<Record<PartName, Patch>>;

/** The 3D view as a user has it: by what a screenshot shows of the sample models' coloured parts. */
export class ModelView {
  private readonly page: Page;

  constructor(private readonly user: User) {
    this.page = user.page;
  }

  get surface() {
    return this.page.getByTestId('view3d').filter({ visible: true });
  }

  /** From a new device to what a launcher of the workbench "Models" opens. */
  launch(launcher: string) {
    return this.user.launch('Models', launcher);
  }

  /** Answers the rendering server's sign-in in the tab that `open` brings up. */
  async signIn(open: () => Promise<unknown>, answer: 'Allow' | 'Deny' | 'closing it' = 'Allow') {
    // `open` may be the whole way from the login on, whose steps have their own limits.
    const [tab] = await Promise.all([this.page.context().waitForEvent('page', { timeout: 0 }), open()]);
    await (answer === 'closing it' ? tab.close() : tab.getByRole('link', { name: answer }).click());
  }

  /** Waits until the picture is at rest and shows these parts, and none of those in `without`. */
  async sees<Name extends PartName>(names: Name[], { without = [] }: { without?: PartName[] } = {}) {
    const fits = (parts: Parts) => names.every((name) => parts[name]) && !without.some((name) => parts[name]);
    return (await this.until(fits)) as Parts & Record<Name, Patch>;
  }

  /** Waits until the picture is at rest and its parts fit. */
  async until(fits: (parts: Parts) => unknown) {
    let parts: Parts = {};
    await expect(async () => {
      const before = parts;
      parts = await this.partsIn(await this.page.screenshot());
      expect(fits(parts), `the picture shows ${JSON.stringify(parts)}`).toBeTruthy();
      expect(parts).toEqual(before);
    }).toPass({ intervals: [100], timeout: 30_000 });
    return parts;
  }

  /** Waits until the view below its tool bar is at rest and fits, and gives it as a PNG. */
  async picture(fits: (png: Buffer) => boolean = () => true) {
    const { x, y, width, height } = (await this.surface.boundingBox())!;
    let png: Buffer = Buffer.of();
    await expect(async () => {
      const before = png;
      png = await this.page.screenshot({ clip: { x, y: y + TOOL_BAR, width, height: height - TOOL_BAR } });
      expect(png.equals(before) && fits(png)).toBe(true);
    }).toPass({ intervals: [100], timeout: 30_000 });
    return png;
  }

  partsIn(png: Buffer): Promise<Parts> {
    return this.page.evaluate(findPatches, { base64: png.toString('base64'), sought });
  }

  /** Of the view ("view3d"), or of one of its marks. */
  async middleOf(testId: string) {
    const { x, y, width, height } = (await this.page.getByTestId(testId).boundingBox())!;
    return { x: x + width / 2, y: y + height / 2 };
  }

  tap({ x, y }: Point) {
    return this.page.touchscreen.tap(x, y);
  }

  drag({ x, y }: Point, dx: number, dy: number) {
    return moveFingers(this.page, [x, y, x + dx, y + dy]);
  }

  /** Two fingers around this place go `factor` times as far apart. */
  pinch({ x, y }: Point, factor: number) {
    return moveFingers(this.page, [x - 30, y, x - 30 * factor, y], [x + 30, y, x + 30 * factor, y]);
  }
}

/** Runs in the page. Light and shade change a colour, but not its hue. */
async function findPatches({ base64, sought }: { base64: string; sought: Record<string, string> }) {
  const picture = await createImageBitmap(new Blob([Uint8Array.from(atob(base64), (byte) => byte.charCodeAt(0))]));
  const { width, height } = picture;
  const paper = new OffscreenCanvas(width, height).getContext('2d')!;
  paper.drawImage(picture, 0, 0);
  const { data } = paper.getImageData(0, 0, width, height);
  const hueOf = (r = 0, g = 0, b = 0) => (Math.atan2(Math.sqrt(3) * (g - b), 2 * r - g - b) * 180) / Math.PI;
  const patches = Object.entries(sought).map(([name, color]) => ({
    name,
    hue: hueOf(...color.match(/\w\w/g)!.map((pair) => parseInt(pair, 16))),
    points: [] as Point[],
  }));

  for (let x = 0; x < width; x += 1) {
    for (let y = 0; y < height; y += 1) {
      const at = 4 * (y * width + x);
      const [r, g, b] = [data[at]!, data[at + 1]!, data[at + 2]!];
      // The page's header has the hue of a selected part, but is darker.
      if (Math.max(r, g, b) < 120 || Math.min(r, g, b) > Math.max(r, g, b) * 0.22) continue;
      const hue = hueOf(r, g, b);
      patches.find((patch) => Math.abs(((hue - patch.hue + 540) % 360) - 180) < 3)?.points.push({ x, y });
    }
  }
  const found = patches.filter(({ points }) => points.length >= 40);
  return Object.fromEntries(
    found.map(({ name, points }) => {
      const mean = (axis: 'x' | 'y') => Math.round(points.reduce((sum, point) => sum + point[axis], 0) / points.length);
      return [name, { x: mean('x'), y: mean('y'), area: points.length, left: points[0]!, right: points.at(-1)! }];
    }),
  );
}
