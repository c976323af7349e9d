type Attributes = Partial<Record<'name' | 'value' | 'expr' | 'scope' | 'children', unknown>>;

/** Whether a `ref` node with these attributes sets a reference for the whole rendering. */
export const writesGlobalReference = ({ name, value, expr, scope, children }: Attributes) =>
  Boolean(name && (value || expr) && (!children || scope === 'global'));
