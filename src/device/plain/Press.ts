/** In milliseconds. A finger that means to scroll has moved before the press shows. */
const delay = { show: 50, hold: 500 };
/** Less than this is an unsteady finger that means to tap or hold. */
const SLACK = 10;

interface Reports {
  onShow: (isShown: boolean) => void;
  onHold?: () => void;
}

/** One finger or mouse button in a browser, from coming down until it is lifted or turns out to mean something else. */
export class Press {
  /** It was held, or has marked text: the click that follows is no tap. */
  isSpent = false;

  private isShown = false;
  private readonly listeners = new AbortController();
  private readonly timers = [setTimeout(() => this.show(true), delay.show), setTimeout(() => this.hold(), delay.hold)];

  constructor(
    private readonly start: PointerEvent,
    private readonly reports: Reports,
  ) {
    const options = { capture: true, passive: true, signal: this.listeners.signal };
    addEventListener('pointermove', (event) => this.move(event), options);
    // Another finger begins a pinch; after a turn of the wheel another row may stand here.
    for (const type of ['pointerup', 'pointercancel', 'pointerdown', 'wheel'])
      addEventListener(type, () => this.end(), options);
  }

  end() {
    this.listeners.abort();
    this.letGo();
  }

  private move({ clientX, clientY }: PointerEvent) {
    if (Math.hypot(clientX - this.start.clientX, clientY - this.start.clientY) <= SLACK) return;
    this.letGo();
    if (getSelection()?.isCollapsed === false) this.isSpent = true;
  }

  private hold() {
    if (!this.reports.onHold) return;
    this.isSpent = true;
    this.reports.onHold();
  }

  private letGo() {
    this.timers.forEach((timer) => clearTimeout(timer));
    this.show(false);
  }

  private show(isShown: boolean) {
    if (isShown !== this.isShown) this.reports.onShow(isShown);
    this.isShown = isShown;
  }
}
