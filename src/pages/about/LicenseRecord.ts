/** What an installed package says of itself. Any text may be empty. */
export interface LicenseRecord {
  name: string;
  version: string;
  description: string;
  /** The licence's identifier or expression, as the package declares it. */
  licenses: string;
  repository: string;
  publisher: string;
  email: string;
  /** The author's web address. */
  url: string;
  copyright: string;
  licenseFile: string;
  licenseText: string;
  licenseModified: string;
  path: string;
}
