import type { Locator } from '@playwright/test';

/** Where a part lies on the screen. */
export async function boxOf(part: Locator) {
  const box = await part.boundingBox();
  if (!box) throw new Error(`${String(part)} is not on the screen`);
  return { ...box, middle: { x: box.x + box.width / 2, y: box.y + box.height / 2 } };
}
