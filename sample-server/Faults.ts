import { Refusal, type RefusalDetails } from './Refusal';
import { type LoggedRequest, matchesFilter, type RequestFilter } from './RequestFilter';

interface Fault {
  filter: RequestFilter;
  times: number;
  strike: () => Promise<unknown>;
}

/** Failures on demand. Each strikes the next request that fits its filter, or as many as `times` says. */
export class Faults {
  /** While set, every connection is cut. */
  isOffline = false;
  private faults: Fault[] = [];

  refuse(filter: RequestFilter, message: string, { times = 1, ...details }: RefusalDetails & { times?: number } = {}) {
    this.faults.push({ filter, times, strike: () => Promise.reject(new Refusal(message, details)) });
  }

  /** The connection ends before the server has acted. */
  cut(filter: RequestFilter, { times = 1 } = {}) {
    this.faults.push({ filter, times, strike: () => Promise.resolve('cut') });
  }

  delay(filter: RequestFilter, milliseconds: number, { times = 1 } = {}) {
    this.faults.push({ filter, times, strike: () => new Promise((resolve) => setTimeout(resolve, milliseconds)) });
  }

  /** Keeps the request waiting until the returned function is called: a delay that no slow machine can outrun. */
  hold(filter: RequestFilter) {
    let release = () => {};
    const released = new Promise<void>((resolve) => (release = resolve));
    this.faults.push({ filter, times: 1, strike: () => released });
    return release;
  }

  clear() {
    this.isOffline = false;
    this.faults = [];
  }

  /** Fails with a refusal, or tells whether the request gets through. */
  async admit(request: LoggedRequest) {
    if (this.isOffline) return false;
    const fault = this.faults.find(({ filter, times }) => times > 0 && matchesFilter(filter, request));
    if (!fault) return true;
    fault.times -= 1;
    return (await fault.strike()) !== 'cut';
  }
}
