import { Brisvane } from '@/sdk';

/** Whether the session's locale writes times without am and pm, however it spells them. */
export const getIs24HourFormat = () =>
  new Intl.DateTimeFormat(Brisvane.locale.langCountryString, { hour: 'numeric' })
    .formatToParts(new Date())
    .every(({ type }) => type !== 'dayPeriod');
