import { isValidElement, type ReactNode } from 'react';

/** What a document gives as the content of a text. A value that cannot be drawn, such as a record, is left out. */
export function drawableContent(content: unknown): ReactNode {
  if (typeof content === 'string' || typeof content === 'number' || isValidElement(content)) return content;
  return Array.isArray(content) ? content.map(drawableContent) : null;
}
