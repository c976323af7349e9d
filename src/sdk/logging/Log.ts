import { LogLevel } from '@/sdk/enums';
import { ObjUtil } from '@/sdk/values/objects';
import { LogConfig } from './LogConfig';
import { maskSecrets } from './maskSecrets';

type LogFunction = (...items: unknown[]) => void;

const discard: LogFunction = () => {};
const colored = (color: string) => new LogConfig(`color: ${color}`);

export class Log {
  static readonly blue = colored('blue');
  static readonly royalblue = colored('royalblue');
  static readonly deepskyblue = colored('deepskyblue');
  static readonly green = colored('green');
  static readonly red = colored('red');
  static readonly yellow = colored('yellow');
  static readonly purple = colored('purple');
  static readonly cyan = colored('cyan');
  static readonly lime = colored('lime');
  static readonly magenta = colored('magenta');
  static readonly hotpink = colored('hotpink');
  static readonly gold = colored('gold');
  static readonly orange = colored('orange');

  /** Lines go nowhere unless a build that is to keep them puts, say, `console.log` here. */
  static output = discard;

  static trace = loggerAt(LogLevel.TRACE);
  static debug = loggerAt(LogLevel.DEBUG);
  static info = loggerAt(LogLevel.INFO);
  static warn = loggerAt(LogLevel.WARN);
  static error = loggerAt(LogLevel.ERROR);

  private static _logLevel = LogLevel.INFO;
  private static _regExFilter?: RegExp;

  static setLevelByName(name?: string | null) {
    if (!name) return;
    const level = new Map(Object.entries(LogLevel)).get(name.toUpperCase());
    if (typeof level !== 'number') throw new Error(`Invalid Logging Level: ${name}`);
    Log.logLevel(level);
  }

  static logLevel(level: LogLevel) {
    Log._logLevel = level;
  }

  static isEnabled(level: LogLevel) {
    return Log._logLevel >= level;
  }

  static log(output: LogFunction, items: unknown[], levelName: string) {
    // Masking copies whole answers, which is too dear for a line that nobody gets.
    if (output === discard) return;
    const filter = Log._regExFilter;
    if (filter && !items.some((item) => typeof item === 'string' && item.search(filter) >= 0)) return;

    const last = items.at(-1);
    if (items.length > 1 && last instanceof LogConfig) {
      output(`%c ${levelName}>>`, last.style, ...items.slice(0, -1).map(maskSecrets));
    } else {
      output(`${levelName}>>`, ...items.map(maskSecrets));
    }
  }

  static formatRecString(value: unknown) {
    return ObjUtil.formatRecAttr(value);
  }

  // For documents and products that build on this; nothing here calls these.

  static setRegExFilter(pattern?: string | null, flags?: string) {
    if (pattern) Log._regExFilter = new RegExp(pattern, flags);
  }

  static loggerForLevel(level: number): LogFunction {
    return [Log.error, Log.warn, Log.info, Log.debug, Log.trace][level] ?? Log.error;
  }

  static callStack(_reason?: unknown) {}

  static config(style: string) {
    return new LogConfig(style);
  }

  static prettyPrint(value: unknown) {
    return ObjUtil.formatRecAttr(value, true);
  }
}

function loggerAt(level: LogLevel): LogFunction {
  return (...items) => {
    if (Log.isEnabled(level)) Log.log(Log.output, items, LogLevel[level]);
  };
}
