import type { Page } from '@playwright/test';
import { Content } from '../sample-server/declare';
import { expect, test } from './test';
import type { User } from './User';

test.beforeEach(async ({ user }) => {
  await user.logIn();
  await user.press('Site Survey');
  await user.press('Edit');
});

test.describe('the file dialog', () => {
  const buffer = Buffer.from(Array.from({ length: 3000 }, (_, index) => (index * 31) % 256));
  const plan = { name: 'plan.pdf', mimeType: 'application/pdf', buffer };

  async function openFileDialog(user: User) {
    const [dialog] = await Promise.all([user.page.waitForEvent('filechooser'), user.press(/^Choose a file/)]);
    return dialog;
  }

  test('is cancelled, and then gives a file that arrives byte for byte', async ({ user, server }) => {
    await (await openFileDialog(user)).element().dispatchEvent('cancel');
    await (await openFileDialog(user)).setFiles(plan);
    await expect(user.field('File name')).toHaveValue('plan.pdf');
    await user.press('Save');
    await user.sees('plan.pdf');
    expect(server.acme.data.survey).toMatchObject({ plan: new Content(buffer, plan.mimeType), fileName: 'plan.pdf' });
  });

  const troubles = {
    'too large': () => void Object.defineProperty(Blob.prototype, 'size', { get: () => 2 ** 27 }),
    unreadable: () => {
      FileReader.prototype.readAsDataURL = function () {
        this.dispatchEvent(new ProgressEvent('error'));
      };
    },
  };
  for (const [trouble, cause] of Object.entries(troubles)) {
    test(`gives a file that is ${trouble}`, async ({ user, page }) => {
      await page.evaluate(cause);
      await (await openFileDialog(user)).setFiles(plan);
      await user.sees('The file could not be attached');
      await user.answer('OK');
      await expect(user.field('File name')).toHaveValue('');
    });
  }
});

test.describe('the camera', () => {
  /** Holds the EAN-8 code 96385074 in front of it. */
  const showBarCode = (page: Page) =>
    page.evaluate(() => {
      const bars = '1010001011010111101111010110111010101001110111001010001001011100101';
      const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 });
      const pen = canvas.getContext('2d')!;
      setInterval(() => {
        pen.fillStyle = 'white';
        pen.fillRect(0, 0, 640, 480);
        pen.fillStyle = 'black';
        bars.split('').forEach((bar, index) => bar === '1' && pen.fillRect(120 + index * 6, 120, 6, 240));
      }, 100);
      navigator.mediaDevices.getUserMedia = async () => canvas.captureStream();
    });

  test('reads a bar code into the field', async ({ user, server, page }) => {
    await showBarCode(page);
    await user.press('Scan bar code');
    await expect(user.field('Serial number')).toHaveValue('96385074');
    await user.press('Save');
    await user.sees('96385074');
    expect(server.acme.data.survey.serial).toBe('96385074');
  });

  for (const [name, told] of Object.entries({ NotAllowedError: /not allowed/, NotReadableError: /not be started/ })) {
    test(`says why it does not start (${name}), and the field stays`, async ({ user, page }) => {
      await page.evaluate((name) => {
        navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', name));
      }, name);
      await user.press('Scan bar code');
      await user.sees(told);
      await user.press('Close');
      await expect(user.field('Serial number')).toHaveValue('4006381333931');
    });
  }
});

test.describe('an address', () => {
  test('opens in a new tab, while editing and while reading', async ({ user, page, context }) => {
    await context.route(/pump\d/, (route) => route.fulfill({ body: 'Running' }));
    const openPortal = async () => {
      const [tab] = await Promise.all([page.waitForEvent('popup'), user.press('Open web page')]);
      await tab.waitForLoadState();
      await page.bringToFront();
      return tab.url();
    };
    expect(await openPortal()).toBe('http://pump7:8080/status');
    await user.field('Portal').fill('https://pump8/x');
    await user.press('Save');
    await expect(user.button('Edit')).toBeVisible();
    expect(await openPortal()).toBe('https://pump8/x');
  });

  test('of a mailbox or a phone is handed on without extras', async ({ user, page }) => {
    const handedOn: string[] = [];
    page.on('request', (request) => /^(mailto|tel):/.test(request.url()) && handedOn.push(request.url()));
    await user.field('E-mail').fill('ann@works.example?bcc=spy@evil.example');
    await user.press('Write an e-mail');
    await expect.poll(() => handedOn).toEqual(['mailto:ann@works.example']);
    await user.press('Call');
    await expect.poll(() => handedOn[1]).toBe('tel:+4930123456');
  });

  test('that is a script, or that the browser blocks, gives a message', async ({ user, page }) => {
    await page.evaluate(() => void (window.open = () => null));
    await user.press('Open web page');
    await user.sees(/blocked the new window/);
    await user.answer('OK');
    await user.field('Portal').fill('javascript:alert(1)');
    await user.press('Open web page');
    await user.sees('This kind of address cannot be opened');
  });
});
