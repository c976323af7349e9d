import { deviceInfo } from '@/device/deviceInfo';
import { hasMembers } from './values/objects';
import { ZuLocale } from './values/ZuLocale';

/** The locale that the tenant's JSON text names, else the device's language. */
export function localeOf(browserLocale: string | undefined, fallback: ZuLocale) {
  try {
    const named: unknown = JSON.parse(browserLocale || 'null');
    if (hasMembers(named) && named.language && typeof named.language === 'string') {
      return new ZuLocale(named.language, typeof named.country === 'string' ? named.country : undefined);
    }
  } catch {
    return fallback;
  }
  const [language] = deviceInfo.preferredLanguages();
  return language ? new ZuLocale(language) : fallback;
}
