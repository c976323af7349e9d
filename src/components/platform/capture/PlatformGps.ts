export { GpsLocator as PlatformGps } from './GpsLocator';
