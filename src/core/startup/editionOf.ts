import type { BuildType } from '@/core/BuildGlobals';

export const editionOf = (applicationId: string): BuildType =>
  applicationId.includes('ruk') && !applicationId.includes('joroNative') ? 'ruk' : 'vek';
