import { expect, type Locator, type Page } from '@playwright/test';

/** What a person does with the app, in the words that tests tell it in. */
export class User {
  constructor(readonly page: Page) {}

  button(name: string | RegExp) {
    return this.page.getByRole('button', { name, exact: true }).filter({ visible: true });
  }

  field(label: string) {
    return this.page.getByRole('textbox', { name: label, exact: true }).filter({ visible: true });
  }

  switch(label: string) {
    return this.page.getByRole('switch', { name: label, exact: true });
  }

  text(text: string | RegExp) {
    return this.page.getByText(text, { exact: true }).filter({ visible: true });
  }

  press(name: string | RegExp) {
    return this.button(name).tap();
  }

  sees(text: string | RegExp) {
    return expect(this.text(text).first()).toBeVisible();
  }

  /** Before pressing in the same place again, which would pass for the second half of a double press. */
  looks() {
    return this.page.waitForTimeout(500);
  }

  /** Answers the question that stands over the page. */
  answer(name: string) {
    return this.page.getByRole('alertdialog').getByRole('button', { name, exact: true }).tap();
  }

  /** What is stored on the device stays; all else is gone. */
  async start() {
    await this.page.goto('/');
  }

  /** From the settings page to the login page. */
  async chooseTenant(tenant: string) {
    await this.field('Tenant ID').fill(tenant);
    await this.press('Save');
    await expect(this.button(/^Login/)).toBeVisible();
  }

  async enterCredentials(user = 'ann', password = 'Secret-1') {
    await this.field('User Id').fill(user);
    await this.field('Password').fill(password);
  }

  /** From a new device to the first workbench. */
  async logIn({ tenant = 'acme', user = 'ann', password = 'Secret-1' } = {}) {
    await this.start();
    await this.chooseTenant(tenant);
    await this.enterCredentials(user, password);
    await this.press('Login');
    await expect(this.button('Menu')).toBeVisible();
  }

  /** Saves the record that is being edited. */
  async save() {
    await this.press('Save');
    await expect(this.button('Edit')).toBeVisible();
  }

  /** Turns the device, and gives the page the time to notice. */
  async turn() {
    const { width, height } = this.page.viewportSize()!;
    await this.page.setViewportSize({ width: height, height: width });
    await this.page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))));
  }

  /** Turns the wheel where the mouse is, again and again, until the target is in sight. */
  scrollUntil(target: Locator, distance: number) {
    return expect(async () => {
      await this.page.mouse.wheel(0, distance);
      await expect(target).toBeInViewport({ timeout: 500 });
    }).toPass();
  }

  /** From a new device to what a launcher of that workbench opens. */
  async launch(workbench: string, launcher: string) {
    await this.logIn();
    await this.chooseInSideMenu(workbench);
    await this.press(launcher);
  }

  /** An entry of the menu that is open. */
  choose(entry: string) {
    return this.page.getByRole('menuitem', { name: entry, exact: true }).tap();
  }

  async chooseInSideMenu(entry: string) {
    await this.press('Menu');
    await this.press(entry);
  }

  /** An entry of the menu in a dialog's header. */
  async chooseAction(entry: string) {
    await this.press('Menu');
    await this.choose(entry);
  }

  async logOut() {
    await this.chooseInSideMenu('Exit app');
    await this.answer('Exit');
    await expect(this.button(/^Login/)).toBeVisible();
  }
}
