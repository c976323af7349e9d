import { makeAutoObservable } from 'mobx';
import { clamp } from '@/device/basics';

interface Location {
  pathname: string;
}

/** The paths that the user has come along. They never reach the browser's address bar, as they die with the session. */
export class MemoryHistory {
  private entries: Location[];
  private index = 0;

  constructor(firstPath = '/') {
    this.entries = [{ pathname: firstPath }];
    makeAutoObservable(this);
  }

  get location(): Location {
    return this.entries[this.index]!;
  }

  /** The way back: the current place, then those beneath it. */
  get trail(): Location[] {
    return this.entries.slice(0, this.index + 1).reverse();
  }

  push(pathname: string) {
    this.index += 1;
    this.entries.splice(this.index, Infinity, { pathname });
  }

  replace(pathname: string) {
    this.entries[this.index] = { pathname };
  }

  goBack() {
    this.go(-1);
  }

  go(count: number) {
    this.index = clamp(this.index + count, 0, this.entries.length - 1);
  }
}
