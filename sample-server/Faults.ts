import { Refusal, type RefusalDetails } from './Refusal';
import { type LoggedRequest, matchesFilter, type RequestFilter } from './RequestFilter';

interface Timing {
  times?: number;
  /** So many requests that fit pass first. */
  skip?: number;
}

/** When the connection ends, if it does. */
type Cut = 'beforeActing' | 'afterActing' | void;

interface Fault extends Required<Timing> {
  filter: RequestFilter;
  strike: () => Promise<Cut>;
}

/** Failures on demand. Each strikes the next request that fits its filter, or as many as `times` says. */
export class Faults {
  /** While set, every connection is cut. */
  isOffline = false;
  private faults: Fault[] = [];

  refuse(filter: RequestFilter, message: string, { times, skip, ...details }: RefusalDetails & Timing = {}) {
    this.add(filter, { times, skip }, () => Promise.reject(new Refusal(message, details)));
  }

  /** The connection ends before the server has acted. */
  cut(filter: RequestFilter, timing?: Timing) {
    this.add(filter, timing, async () => 'beforeActing');
  }

  /** The server acts, but its answer never arrives. */
  lose(filter: RequestFilter, timing?: Timing) {
    this.add(filter, timing, async () => 'afterActing');
  }

  delay(filter: RequestFilter, milliseconds: number, timing?: Timing) {
    this.add(filter, timing, () => new Promise<void>((resolve) => setTimeout(resolve, milliseconds)));
  }

  /** Keeps the request waiting until the returned function is called, which may also cut it: no slow machine can outrun that. */
  hold(filter: RequestFilter, timing?: Timing) {
    let release = (_cut?: Cut) => {};
    const released = new Promise<Cut>((resolve) => (release = resolve));
    this.add(filter, timing, () => released);
    return release;
  }

  clear() {
    this.isOffline = false;
    this.faults = [];
  }

  /** Fails with a refusal, or tells what becomes of the request's connection. */
  async admit(request: LoggedRequest): Promise<Cut> {
    if (this.isOffline) return 'beforeActing';
    const fault = this.faults.find(({ filter, times }) => times > 0 && matchesFilter(filter, request));
    if (!fault || fault.skip-- > 0) return;
    fault.times -= 1;
    return fault.strike();
  }

  private add(filter: RequestFilter, { times = 1, skip = 0 }: Timing = {}, strike: Fault['strike']) {
    this.faults.push({ filter, times, skip, strike });
  }
}
