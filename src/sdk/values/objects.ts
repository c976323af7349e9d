/** Lists count too. */
export const hasMembers = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

const PROTOTYPE_NAMES = new Set(['__proto__', 'constructor', 'prototype']);

/** False for the names through which outside JSON could reach a prototype. */
export const isSafeName = (name: string) => !PROTOTYPE_NAMES.has(name);

export const safeEntries = (source: object): [string, unknown][] =>
  Object.entries(source).filter(([name]) => isSafeName(name));

/** The text of a failure, be it an `Error` or the server's dialog message. */
export function messageOf(failure: unknown): string {
  if (typeof failure === 'string') return failure;
  return hasMembers(failure) && typeof failure.message === 'string' ? failure.message : '';
}

export class ObjUtil {
  static formatRecAttr(value: unknown, pretty = false) {
    return JSON.stringify(value, null, pretty ? 2 : undefined);
  }

  // For documents and products that build on this; nothing here calls these.

  static addAllProps<Target>(source: unknown, target: Target): Target {
    if (hasMembers(source) && hasMembers(target)) Object.assign(target, Object.fromEntries(safeEntries(source)));
    return target;
  }

  static cloneOwnProps<Value>(value: Value): Value {
    if (!hasMembers(value)) return value;
    if (value instanceof Date) return new Date(value) as Value;
    const members = safeEntries(value).map(([name, member]) => [name, ObjUtil.cloneOwnProps(member)]);
    return Object.assign(Array.isArray(value) ? [] : {}, Object.fromEntries(members));
  }

  /** Leaves out functions and whatever is not set: also 0, false and the empty text. */
  static copyNonNullFieldsOnly<Target extends object>(
    source: object,
    target: Target,
    filter?: (name: string) => boolean,
  ): Target {
    const members = safeEntries(source).filter(
      ([name, value]) => value && typeof value !== 'function' && (!filter || filter(name)),
    );
    return Object.assign(target, Object.fromEntries(members));
  }

  static newInstance<Instance>(type: new () => Instance) {
    return new type();
  }
}
