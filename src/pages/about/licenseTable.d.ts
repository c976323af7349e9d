import type { LicenseRecord } from './LicenseRecord';

/** By "name@version", in ascending order. `scripts/writeLicenseTable.js` writes it whenever the app is bundled. */
export const licenseTable: Readonly<Record<string, LicenseRecord>>;
