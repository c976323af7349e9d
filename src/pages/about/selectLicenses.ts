import type { LicenseRecord } from './LicenseRecord';

/** The records of the packages that the manifest names, at exactly the version that it names. */
export const selectLicenses = <Entry extends Pick<LicenseRecord, 'name' | 'version'>>(
  table: Readonly<Record<string, Entry>>,
  dependencies: Readonly<Record<string, string>>,
) => Object.values(table).filter(({ name, version }) => dependencies[name] === version);
