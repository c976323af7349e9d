/** Styles one log line when it is the last of several arguments. */
export class LogConfig {
  constructor(readonly style: string) {}
}
