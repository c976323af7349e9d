/** Two new records: the members with one of the text names, and all others. */
export function splitStyle(style: object | null | undefined, textNames: ReadonlySet<string>) {
  const text: Record<string, unknown> = {};
  const container: Record<string, unknown> = {};
  for (const name in style) (textNames.has(name) ? text : container)[name] = style[name as keyof object];
  return { text, container };
}
