/** An element of the browser's page. Texts go in as texts, never as markup: many come from the server. */
export function element<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  style: string,
  ...children: (Node | string)[]
) {
  const made = document.createElement(name);
  made.style.cssText = style;
  made.append(...children);
  return made;
}
