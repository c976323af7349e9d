/*
 * Answers questions about screen, platform and session from two stores it is given. Orientation
 * and platform are both derived from one device record, so they agree with each other on where
 * that record came from.
 */
import { constants } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { UiStore } from '@/core/stores/UiStore';

const { ui, devices } = constants;

/** The facts about device and session that expressions may read, each afresh at every access. */
export class Globals {
  /**
   * Private # fields cannot be read as properties by name, so an expression reaches the getters
   * but not the stores.
   */
  readonly #sessionStore: SessionStore;
  readonly #uiStore: UiStore;

  constructor(sessionStore: SessionStore, uiStore: UiStore) {
    this.#sessionStore = sessionStore;
    this.#uiStore = uiStore;
  }

  get device() {
    const stored = this.#uiStore.getValueForUIObject(ui.APPLICATION_UI_ID, ui.DEVICE_PROPERTIES);
    // The device service's size serves only while the UI store holds no properties.
    return stored ?? serviceFactory.device.deviceSize;
  }

  get isLandscape() {
    return this.device.screenWidth > this.device.screenHeight;
  }

  get isPortrait() {
    // Both comparisons are strict: a 600 by 600 screen is neither portrait nor landscape.
    return this.device.screenWidth < this.device.screenHeight;
  }

  get isAndroid() {
    return this.#runsOn(devices.PLATFORM_ANDROID_REACT);
  }

  get isIOS() {
    return this.#runsOn(devices.PLATFORM_IOS_REACT);
  }

  get isBrowser() {
    return this.#runsOn(devices.PLATFORM_BROWSER_REACT);
  }

  get session() {
    return this.#sessionStore.session;
  }

  #runsOn(platform: string) {
    return this.device.platform === platform;
  }
}
