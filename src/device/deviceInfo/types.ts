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
  windowSize(): WindowSize;
  onWindowResize(listener: (size: WindowSize) => void): () => void;
}
