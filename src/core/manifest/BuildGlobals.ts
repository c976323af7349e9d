/** The edition: the general one, the RUK product's, or PUM. */
export type BuildType = 'vek' | 'ruk' | 'pum';

/** The settings of this build. Start-up writes them once, before the first screen exists. */
export class BuildGlobals {
  private static buildType?: BuildType;
  private static offlineCapable?: boolean;
  private static logLevel?: string | number;
  private static testComponent?: string;
  private static clientReleaseVersion?: string;
  private static clientSemanticVersion?: string;

  static getBuildType() {
    return BuildGlobals.buildType;
  }

  static setBuildType(type: BuildType) {
    BuildGlobals.buildType = type;
  }

  static isPUM() {
    return BuildGlobals.getBuildType() === 'pum';
  }

  static getOfflineCapable() {
    return BuildGlobals.offlineCapable;
  }

  static setOfflineCapable(isCapable: boolean) {
    BuildGlobals.offlineCapable = isCapable;
  }

  static isOfflineCapable() {
    return BuildGlobals.getOfflineCapable();
  }

  /** The name of a test screen to open instead of the app. */
  static getTestComponent() {
    return BuildGlobals.testComponent;
  }

  static setTestComponent(name: string | undefined) {
    BuildGlobals.testComponent = name;
  }

  static getClientReleaseVersion() {
    return BuildGlobals.clientReleaseVersion;
  }

  static setClientReleaseVersion(version: string) {
    BuildGlobals.clientReleaseVersion = version;
  }

  static getClientSemanticVersion() {
    return BuildGlobals.clientSemanticVersion;
  }

  static setClientSemanticVersion(version: string) {
    BuildGlobals.clientSemanticVersion = version;
  }

  // For documents and products that build on this; nothing here calls these.

  static getLogLevel() {
    return BuildGlobals.logLevel;
  }

  static setLogLevel(level: string | number) {
    BuildGlobals.logLevel = level;
  }
}
