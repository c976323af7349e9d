import { keepDigits, toDateText } from './dateTexts';

/** A day without a time, as the user picked or typed it. */
export class DateValue {
  /** Local midnight of the day. */
  readonly dateObj!: Date;

  constructor(date: Date) {
    const midnight = new Date(date);
    midnight.setHours(0, 0, 0, 0);
    keepDigits(this, 'dateObj', midnight);
  }

  toString() {
    return toDateText(this.dateObj);
  }

  toJSON() {
    return this.toString();
  }
}
