import { Log } from './Log';
import type { LogConfig } from './LogConfig';

interface Options<Target> {
  target: Target;
  /** Put before each line. */
  loggerArgs?: string[];
  logConfig?: LogConfig;
}

/** An object like the target that logs each call and forwards it. `Log` masks the secrets among the arguments. */
export function createDebugProxy<Target extends object>({
  target,
  loggerArgs = [],
  logConfig,
}: Options<Target>): Target {
  return new Proxy(target, {
    get(_, name) {
      const member: unknown = Reflect.get(target, name);
      if (typeof member !== 'function' || name === 'constructor') return member;
      return (...args: unknown[]) => {
        Log.debug(...loggerArgs, String(name), ...args, ...(logConfig ? [logConfig] : []));
        return Reflect.apply(member, target, args);
      };
    },
  });
}
