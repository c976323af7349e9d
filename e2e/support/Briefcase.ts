import { expect } from '@playwright/test';
import type { SampleServer } from '../../sample-server/SampleServer';
import { RecordList } from './RecordList';
import type { User } from './User';

/** What a person does to work without a network, and to come back from it. */
export class Briefcase {
  constructor(
    private readonly user: User,
    private readonly server: SampleServer,
  ) {}

  /** On a list: puts those rows into the briefcase. */
  async pack(...names: string[]) {
    for (const name of names) {
      const row = new RecordList(this.user.page).row(name);
      await row.getByRole('button', { name: 'Add to briefcase' }).tap();
      await expect(row.getByRole('button', { name: 'Remove from briefcase' })).toBeVisible();
    }
  }

  /** Back to the launchers, from however deep. */
  async goHome() {
    await expect(async () => {
      if (await this.user.button('Back').isVisible()) await this.user.button('Back').tap({ timeout: 1000 });
      await expect(this.user.page.getByTestId('launcher__icon').first()).toBeVisible({ timeout: 100 });
    }).toPass({ intervals: [0] });
  }

  async launch(workbench: string, launcher: string) {
    await this.goHome();
    await this.user.chooseInSideMenu(workbench);
    await this.user.press(launcher);
  }

  async openManager() {
    await this.goHome();
    await this.user.chooseInSideMenu('Download Manager');
    await this.user.sees('Downloaded Items');
  }

  showTransactions() {
    return this.user.page.getByRole('tab', { name: 'Offline Transactions' }).tap();
  }

  /** In the manager: presses a button, and answers its question. */
  async ask(button: string, answer = button) {
    await this.user.press(button);
    await this.user.answer(answer);
  }

  /** In the manager: goes offline, and loses the network. */
  async goOffline() {
    await this.ask('Go Offline');
    await expect(this.user.button('Go Online')).toBeVisible({ timeout: 45_000 });
    this.server.faults.isOffline = true;
  }

  /** In the manager, with the network back. */
  async goOnline(answer: 'Sync' | 'Discard') {
    this.server.faults.isOffline = false;
    await this.ask('Go Online', answer);
  }

  /** On the login page, once "Resume Offline Session" has been pressed. */
  async logInOffline(password: string, userId = 'ann') {
    await this.user.enterCredentials(userId, password);
    await this.user.press('Log in');
  }

  async logInAgain(userId = 'ann') {
    await this.user.enterCredentials(userId);
    await this.user.press('Login');
    await expect(this.user.button('Menu')).toBeVisible();
  }
}
