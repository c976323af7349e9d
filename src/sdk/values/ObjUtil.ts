import { hasMembers } from './hasMembers';
import { safeEntries } from './safeEntries';

export class ObjUtil {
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

  static formatRecAttr(value: unknown, pretty = false) {
    return JSON.stringify(value, null, pretty ? 2 : undefined);
  }

  static newInstance<Instance>(type: new () => Instance) {
    return new type();
  }
}
