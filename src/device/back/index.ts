/*
 * Connects the phone's back button to the shared handlers once, on import; a press that none of
 * them takes is left to the system.
 */
import { BackHandler } from 'react-native';
import { backHandlers } from './handlers';
import type { Back } from './types';

export const back: Back = { listen: backHandlers.listen };

BackHandler.addEventListener('hardwareBackPress', backHandlers.press);
