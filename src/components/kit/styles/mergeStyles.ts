/** Lays the caller's sub-styles over a control's defaults, key by key. The defaults name every sub-style there is. */
export function mergeStyles<Styles extends Record<keyof Styles, object>>(
  defaults: Styles,
  contextStyles?: Partial<NoInfer<Styles>>,
): Styles {
  if (!contextStyles) return defaults;
  const merged = { ...defaults };
  for (const name in defaults) {
    if (contextStyles[name]) merged[name] = { ...defaults[name], ...contextStyles[name] };
  }
  return merged;
}
