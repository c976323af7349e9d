import { clientType } from './clientType';
import { devices } from './devices';
import { displayHints } from './displayHints';
import { error } from './error';
import { imagePickerMenuIds } from './imagePickerMenuIds';
import { map } from './map';
import { routes } from './routes';
import { searchSort } from './searchSort';
import { session } from './session';
import { settings } from './settings';
import { storage } from './storage';
import { transitionModifiers } from './transitionModifiers';
import { ui } from './ui';
import { viz } from './viz';

/** The names that several parts of the app must spell alike. */
export const constants = {
  storage,
  devices,
  imagePickerMenuIds,
  routes,
  displayHints,
  session,
  settings,
  ui,
  error,
  map,
  clientType,
  transitionModifiers,
  searchSort,
  viz,
} as const;
