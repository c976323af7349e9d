import { isSafeName } from '@/sdk';

export const engineUtils = { camelCase, camelize };
/** @public */
export { engineUtils as utils };

/** A copy in which every member name, at every depth, is in camel case. Values stay as they are. */
function camelCase<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(camelCase) as Value;
  const copy: Record<string, unknown> = {};
  for (const stored in value) {
    const name = camelize(stored);
    if (isSafeName(name)) copy[name] = camelCase(value[stored]);
  }
  return copy as Value;
}

function camelize(name: string) {
  return name.includes('-') ? name.replace(/-+(.?)/g, (_, first: string) => first.toUpperCase()) : name;
}
