/*
 * Plays the phone's positioning with one fixed place, or with a failure that a test has queued.
 */
import { positionMessages, type Location, type Position } from '@/device/position/types';

export const here: Location = {
  latitude: 52.52,
  longitude: 13.405,
  accuracy: 12,
  altitude: null,
  altitudeAccuracy: null,
  heading: null,
  speed: null,
  timestamp: 1_700_000_000_000,
};

/** Finds `here`, unless a test says `failToLocate(…)`. */
export const position = {
  locate: jest.fn<ReturnType<Position['locate']>, Parameters<Position['locate']>>(async () => here),
} satisfies Position;

/**
 * Holds for one call of `locate`. A refusal is a resolved value, while the other two reasons
 * reject with their message.
 */
export function failToLocate(reason: 'refused' | 'timedOut' | 'unavailable') {
  if (reason === 'refused') position.locate.mockResolvedValueOnce(reason);
  else position.locate.mockRejectedValueOnce(new Error(positionMessages[reason]));
}
