import { AppVersion } from './values/AppVersion';

/** The lowest server version that offers each feature set. */
export const FeatureSetVersions = {
  View_Support: new AppVersion(1, 3, 447),
  Unified_Search: new AppVersion(1, 3, 463),
};

export type FeatureSet = keyof typeof FeatureSetVersions;
