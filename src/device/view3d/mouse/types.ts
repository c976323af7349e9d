import type { HostInstance } from 'react-native';
import type { Gestures } from '../state/Gestures';

/** Passes on what the responder does not hear of: the wheel and the right button. Gives the way to stop. */
export type FollowMouse = (surface: HostInstance | null, gestures: Gestures) => () => void;
