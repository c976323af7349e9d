/*
 * Creates the facade and its formatter on import and registers the device properties for logins;
 * time and zone are functions, so each login reads them afresh.
 */
import { format } from 'date-fns/format';
import { BrisvaneApiImpl } from './BrisvaneApiImpl';
import { PropertyFormatter } from './models';
import { BRISVANE_SDK_VERSION } from './values/AppVersion';

export const Brisvane = BrisvaneApiImpl.singleton;
export const propertyFormatter = PropertyFormatter.singleton(Brisvane);

Brisvane.addStaticDeviceProp('brisvaneSdkVersion', BRISVANE_SDK_VERSION);
Brisvane.addDynamicDeviceProp('deviceTime', () => format(new Date(), "yyyy-MM-dd'T'HH:mm:ssxxx"));
Brisvane.addDynamicDeviceProp('deviceTimeZone', () => Intl.DateTimeFormat().resolvedOptions().timeZone);
