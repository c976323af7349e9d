export class AppVersion {
  static getAppVersion(text: string) {
    const [major = 0, minor = 0, patch = 0] = text.split('.').map(Number);
    return new AppVersion(major, minor, patch);
  }

  constructor(
    readonly major: number,
    readonly minor: number,
    readonly patch: number,
  ) {}

  isLessThanOrEqualTo(other: AppVersion) {
    if (this.major !== other.major) return this.major < other.major;
    if (this.minor !== other.minor) return this.minor < other.minor;
    return this.patch <= other.patch;
  }
}

export const BRISVANE_SDK_VERSION = '5.6.1';
