export { AppVersion, BRISVANE_SDK_VERSION } from './AppVersion';
export { Base64 } from './Base64';
export { ClientResponse, JsonClientResponse } from './ClientResponse';
export { hasMembers, isSafeName, messageOf, ObjUtil, safeEntries } from './objects';
export { ZuLocale } from './ZuLocale';
