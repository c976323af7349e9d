export * from './enums';
export { isAllowedServerUrl } from './http/isAllowedServerUrl';
export { Log } from './Log';
export { LogConfig } from './LogConfig';
export { setZuStorageApi, storage } from './storage';
export { TypeNames } from './TypeNames';
export * from './values';
