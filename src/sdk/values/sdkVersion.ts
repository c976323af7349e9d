export const BRISVANE_SDK_VERSION = '5.6.1';
