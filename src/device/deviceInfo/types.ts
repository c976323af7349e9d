export interface WindowSize {
  width: number;
  height: number;
}

export interface DeviceInfo {
  os: 'ios' | 'android' | 'web';
  /** The identifier of the installed package; the edition follows from it. */
  applicationId: string;
  /** Language tags such as "de-AT", the most wanted first. */
  preferredLanguages(): string[];
  /** With which the week begins in the device's region: 0 is Sunday, 1 Monday. Not every device knows. */
  firstWeekday(): number | undefined;
  /** An on-screen keyboard takes nothing away from it. */
  windowSize(): WindowSize;
  onWindowResize(listener: (size: WindowSize) => void): () => void;
}
