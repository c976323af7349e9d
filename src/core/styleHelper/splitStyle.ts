/** Two new records: the members with one of the text names, and all others. */
export function splitStyle(style: object | null | undefined, textNames: ReadonlySet<string>) {
  const members: [string, unknown][] = Object.entries(style ?? {});
  return {
    text: Object.fromEntries(members.filter(([name]) => textNames.has(name))),
    container: Object.fromEntries(members.filter(([name]) => !textNames.has(name))),
  };
}
