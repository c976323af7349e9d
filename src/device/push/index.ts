import Constants from 'expo-constants';
import { noPush } from './noPush';
import type { Push } from './types';

// A build without the Google services file has not linked Firebase, and merely loading its packages would throw.
export const push: Push = Constants.expoConfig?.extra?.hasPush ? require('./firebasePush').firebasePush : noPush;
