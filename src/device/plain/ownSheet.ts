import type { CSSProperties } from 'react';

let sheet: CSSStyleSheet | undefined;

/** Apart from the library's long sheet, which a browser would index anew for each rule that is added. */
export const ownSheet = {
  add(selector: string, style: CSSProperties) {
    sheet ??= document.head.appendChild(document.createElement('style')).sheet!;
    const index = sheet.insertRule(`${selector} {}`, sheet.cssRules.length);
    // A document's values are set one by one, and never become part of a rule's text.
    Object.assign((sheet.cssRules[index] as CSSStyleRule).style, style);
  },

  classOf(style: CSSProperties) {
    const name = `plain-${sheet?.cssRules.length ?? 0}`;
    // Named twice, it outweighs the library's classes, as the element's own style would.
    this.add(`.${name}.${name}`, style);
    return name;
  },
};
