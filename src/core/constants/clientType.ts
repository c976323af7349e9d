/**
 * Two names that tell a desktop client from a mobile one.
 */
export const clientType = {
  DESKTOP: 'DESKTOP',
  MOBILE: 'MOBILE',
} as const;
