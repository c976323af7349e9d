/** The named properties, and all the others. */
export function splitProps<Props extends object, Name extends keyof Props>(props: Props, names: readonly Name[]) {
  const named: Partial<Props> = {};
  const others = { ...props };
  for (const name of names) {
    named[name] = props[name];
    delete others[name];
  }
  return [named as Pick<Props, Name>, others as Omit<Props, Name>] as const;
}

/** A default counts for a property that is absent or undefined. */
export const withDefaults = <Props extends object>(props: Props, defaults: Partial<Props>): Props => ({
  ...props,
  ...Object.fromEntries(Object.entries(defaults).filter(([name]) => props[name as keyof Props] === undefined)),
});
