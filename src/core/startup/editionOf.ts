/*
 * Picks the edition from the application id, with 'vek' as the fallback.
 */
import type { BuildType } from '@/core/manifest/BuildGlobals';

export const editionOf = (applicationId: string): BuildType =>
  applicationId.includes('ruk') && !applicationId.includes('joroNative') ? 'ruk' : 'vek';
