import { toTimeText } from './dateTexts';

const TIME = /^([01]?\d|2[0-3]):([0-5]\d)(?::([0-5]\d)(?:\.\d+)?)?$/;

/** A time of day without a date. */
export class TimeValue {
  constructor(
    readonly hours: number,
    readonly minutes: number,
    readonly seconds = 0,
  ) {}

  static fromDateValue(date: Date) {
    return new TimeValue(date.getHours(), date.getMinutes(), date.getSeconds());
  }

  /** Nothing when the text is no time such as "14:05" or "14:05:00". */
  static fromString(text: string) {
    const match = TIME.exec(text);
    return match ? new TimeValue(Number(match[1]), Number(match[2]), Number(match[3] ?? 0)) : undefined;
  }

  /**
   * The time on a fixed day. Today would not do: when the clocks go forward it lacks an hour. Nor would one long ago: a
   * phone's engine counts it by the zone's offset of today, and the system's pickers by the one of then.
   */
  toDateValue() {
    return new Date(2026, 0, 10, this.hours, this.minutes, this.seconds);
  }

  toString() {
    return toTimeText(this.toDateValue());
  }

  toJSON() {
    return this.toString();
  }
}
