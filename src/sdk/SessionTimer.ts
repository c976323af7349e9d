/**
 * Calls `validateSession` at a fixed interval. A reset first stops the running interval, so there
 * is never more than one at a time.
 */
export class SessionTimer {
  private sessionInterval?: ReturnType<typeof setInterval>;

  constructor(
    private readonly validateSession: () => void,
    private readonly checkIntervalMillis: number,
  ) {}

  resetSessionTimer() {
    this.stopSessionTimer();
    this.sessionInterval = setInterval(this.validateSession, this.checkIntervalMillis);
  }

  stopSessionTimer() {
    clearInterval(this.sessionInterval);
    this.sessionInterval = undefined;
  }
}
