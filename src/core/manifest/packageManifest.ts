import manifest from '../../../package.json';

interface PackageManifest {
  name: string;
  version: string;
  releaseVersion: string;
  /** The version text of each package that the client is built from. */
  dependencies: Readonly<Record<string, string>>;
}

const { name, version, releaseVersion, dependencies } = manifest;

export const packageManifest: Readonly<PackageManifest> = { name, version, releaseVersion, dependencies };
