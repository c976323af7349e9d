import { applicationInfo } from './applicationInfo';
import { controls } from './controls';
import { dialog } from './dialog';
import { errors } from './errors';
import { generic } from './generic';
import { goOffline } from './goOffline';
import { goOnline } from './goOnline';
import { gps } from './gps';
import { imageAnnotations } from './imageAnnotations';
import { imagePicker } from './imagePicker';
import { list } from './list';
import { loadingStatus } from './loadingStatus';
import { login } from './login';
import { mainMenu } from './mainMenu';
import { nfc } from './nfc';
import { quarl } from './quarl';
import { searchSort } from './searchSort';
import { settings } from './settings';
import { viz } from './viz';

/** Every text of the app, by area. `{0}` marks the place of a value, see `formatString`. */
export const english = {
  applicationInfo,
  controls,
  dialog,
  errors,
  generic,
  goOffline,
  goOnline,
  gps,
  imageAnnotations,
  imagePicker,
  list,
  loadingStatus,
  login,
  mainMenu,
  nfc,
  quarl,
  searchSort,
  settings,
  viz,
};

export type StringTable = typeof english;
