import { Brisvane } from '@/sdk';

const patterns: Record<string, string> = { day: 'dd', month: 'MM', year: 'yyyy' };

/** The date pattern of the session's locale, such as MM/dd/yyyy. */
export const getDateFormatString = () =>
  new Intl.DateTimeFormat(Brisvane.locale.langCountryString)
    .formatToParts(new Date())
    .map(({ type, value }) => patterns[type] ?? value)
    .join('');
