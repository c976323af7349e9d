import { toDateText } from './dateTexts';

/** A day without a time, as the user picked or typed it. */
export class DateValue {
  /** Local midnight of the day. */
  readonly dateObj: Date;

  constructor(date: Date) {
    this.dateObj = new Date(date);
    this.dateObj.setHours(0, 0, 0, 0);
  }

  toString() {
    return toDateText(this.dateObj);
  }

  toJSON() {
    return this.toString();
  }
}
