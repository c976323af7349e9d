/** A deep copy without the members that have no value: laid over a theme's style, they would wipe out its values. */
export function withoutUndefined<Data>(data: Data): Data {
  if (Array.isArray(data)) return data.map(withoutUndefined) as Data;
  if (typeof data !== 'object' || data === null) return data;
  const members = Object.entries(data).filter(([, value]) => value !== undefined);
  return Object.fromEntries(members.map(([name, value]) => [name, withoutUndefined(value)])) as Data;
}
