import { isObject } from '@/core/objectHelpers';
import { Session } from '@/sdk';
import type { Section, StoredDocument } from './CacheData';

/** The members of settings and credentials that the login and settings pages show, and work with, as texts. */
const TEXTS = ['tenantId', 'serverURL', 'savedDate', 'userId', 'password', 'passwordExpiration'];

/**
 * What can be used of a stored document, whatever a server or an earlier version has left in it. It is read before the
 * login page opens, and what stops that page keeps the user out for good.
 */
export function checkDocument(stored: unknown): StoredDocument | null {
  if (!isObject(stored)) return null;
  const { session, settings, settingsHistory } = stored;
  return {
    ...Object.fromEntries(Object.entries(stored).filter(([, value]) => isObject(value))),
    session: isObject(session) && canBeRead(session) ? session : null,
    settings: isObject(settings) ? withSoundTexts(settings) : {},
    settingsHistory: Array.isArray(settingsHistory) ? settingsHistory.filter(isObject).map(withSoundTexts) : undefined,
  };
}

const withSoundTexts = (section: Section): Section =>
  Object.fromEntries(
    Object.entries(section)
      .filter(([name, value]) => typeof value === 'string' || !TEXTS.includes(name))
      .map(([name, value]) => [name, isObject(value) ? withSoundTexts(value) : value]),
  );

/** As the server's answer to the login was. */
function canBeRead(session: Section) {
  try {
    return Boolean(Session.fromJSON(session));
  } catch {
    return false;
  }
}
