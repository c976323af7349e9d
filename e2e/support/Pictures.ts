import { Buffer } from 'node:buffer';
import type { Page } from '@playwright/test';
import type { Content } from '../../sample-server/declare';
import { boxOf } from './boxOf';
import { moveFingers, type Stroke } from './moveFingers';

/** A place on a sheet, as shares of its width and height. */
type Place = [x: number, y: number];

/** What a person does with pictures, and a way to look into the ones that were saved. */
export class Pictures {
  constructor(readonly page: Page) {}

  /** The picture of a property, once it has been read. */
  of(label: string) {
    return this.page.locator(`img[alt="${label}"]`);
  }

  get canvas() {
    return this.page.getByTestId('drawingCanvas');
  }

  tap(label: string) {
    return this.page.getByRole('button', { name: label, exact: true }).tap();
  }

  async choose(label: string, entry: string) {
    await this.tap(label);
    await this.page.getByRole('menuitem', { name: entry }).tap();
  }

  /** Chooses an entry that opens the browser's file dialog. */
  async ask(label: string, entry: string) {
    const [dialog] = await Promise.all([this.page.waitForEvent('filechooser'), this.choose(label, entry)]);
    return dialog;
  }

  /** Where the sheet lies on the screen, zoomed as it is. */
  sheet() {
    return boxOf(this.canvas.locator('img, svg > rect').first());
  }

  /** Moves one finger for each pair of places, all at once. */
  async drag(...fingers: [from: Place, to: Place][]) {
    const { x, y, width, height } = await this.sheet();
    const at = ([across, down]: Place) => [x + width * across, y + height * down] as const;
    await moveFingers(this.page, ...fingers.map(([from, to]): Stroke => [...at(from), ...at(to)]));
  }

  /** Draws a line across the sheet at each share of its height. */
  async drawLines(...heights: number[]) {
    for (const y of heights)
      await this.drag([
        [0.1, y],
        [0.9, y],
      ]);
  }

  /** A white PNG. */
  async blank(width: number, height: number) {
    const uri = await this.page.evaluate(
      (size) => {
        const canvas = Object.assign(document.createElement('canvas'), size);
        const context = Object.assign(canvas.getContext('2d')!, { fillStyle: 'white' });
        context.fillRect(0, 0, size.width, size.height);
        return canvas.toDataURL();
      },
      { width, height },
    );
    return Buffer.from(uri.split(',')[1]!, 'base64');
  }

  /** The type and size of stored content, and its colours at the places as "red,green,blue". */
  inspect(stored: unknown, ...places: Place[]) {
    const { bytes, contentType } = stored as Content;
    return this.page.evaluate(
      async ({ type, data, places }) => {
        const image = Object.assign(new Image(), { src: `data:${type};base64,${data}` });
        await image.decode();
        const { width, height } = image;
        const context = new OffscreenCanvas(width, height).getContext('2d')!;
        context.drawImage(image, 0, 0);
        const colors = places.map(([x, y]) =>
          context
            .getImageData(x * width, y * height, 1, 1)
            .data.slice(0, 3)
            .join(),
        );
        return { type, width, height, colors };
      },
      { type: contentType, data: bytes.toString('base64'), places },
    );
  }
}
