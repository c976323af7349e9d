import { packageManifest } from './packageManifest';

/** The version that the client reports to the server. */
export const clientVersion = {
  /** Major, minor and patch number, without a pre-release or build mark. */
  get: () => packageManifest.version.replace(/[-+].*/, ''),

  // For documents and products that build on this; nothing here calls it.
  getWithBuildSuffix(): string {
    const build = process.env.EXPO_PUBLIC_BUILD_NUMBER;
    const timestamp = process.env.EXPO_PUBLIC_BUILD_TIMESTAMP;
    const version = clientVersion.get();
    return build && build !== '0' && timestamp ? `${version}-${build} (${timestamp})` : version;
  },
};
