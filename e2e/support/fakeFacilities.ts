import type { Page } from '@playwright/test';

/** A camera that fails with the error of that name, or that sees the tag "P-101" as a Code 39 once `showCode` is called. */
export async function fakeCamera(page: Page, { failure = '' } = {}) {
  await install(
    page,
    (failure) => {
      // The bars and gaps of "*P-101*", in modules.
      const signs = ['131131311', '113131131', '131111313', '311311113', '111331311', '311311113', '131131311'];
      let isCodeInView = false;
      addEventListener('code', () => (isCodeInView = true));
      navigator.mediaDevices.getUserMedia = async () => {
        if (failure) throw new DOMException('', failure);
        const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 960 });
        const pen = canvas.getContext('2d')!;
        setInterval(() => {
          pen.fillStyle = isCodeInView ? 'white' : 'gray';
          pen.fillRect(0, 0, canvas.width, canvas.height);
          if (!isCodeInView) return;
          pen.fillStyle = 'black';
          let left = 420;
          for (const [index, modules] of signs.join('1').split('').entries()) {
            if (index % 2 === 0) pen.fillRect(left, 380, Number(modules) * 4, 200);
            left += Number(modules) * 4;
          }
        }, 100);
        return canvas.captureStream();
      };
    },
    failure,
  );
  return { showCode: () => page.evaluate(() => dispatchEvent(new Event('code'))) };
}

/** Gives the browser an NFC reader. */
export async function fakeTagReader(page: Page) {
  await install(page, () => {
    class NDEFReader {
      onreading?: (event: object) => void;
      onreadingerror?: () => void;

      async scan({ signal }: { signal: AbortSignal }) {
        const read = (event: Event) => {
          const { recordType, text } = (event as CustomEvent<{ recordType?: string; text?: string }>).detail;
          if (!recordType) return this.onreadingerror?.();
          const data = new DataView(new TextEncoder().encode(text).buffer);
          this.onreading?.({ message: { records: [{ recordType, encoding: 'utf-8', data }] } });
        };
        addEventListener('tag', read, { signal });
      }
    }
    Object.assign(window, { NDEFReader });
  });
  const send = async (detail: object) => {
    await page.getByText('Hold your device near the tag').last().waitFor();
    await page.evaluate((detail) => dispatchEvent(new CustomEvent('tag', { detail })), detail);
  };
  return { holdNear: (text: string) => send({ recordType: 'text', text }), fail: () => send({}) };
}

/** Into the app that is open, or else into the one that will be. */
const install = (page: Page, script: (argument: string) => void, argument = '') =>
  page.url() === 'about:blank' ? page.addInitScript(script, argument) : page.evaluate(script, argument);
