import { isValidElement, type ReactNode } from 'react';
import { Text } from 'react-native';

/** What a document gives as the content of a view. On a phone, a text outside `Text` would crash the app. */
export function withTextsWrapped(content: unknown, key?: number): ReactNode {
  if (isValidElement(content)) return content;
  if (Array.isArray(content)) return content.every(isValidElement) ? content : content.map(withTextsWrapped);
  const isText = typeof content === 'number' || (typeof content === 'string' && content !== '');
  return isText ? <Text key={key}>{content}</Text> : null;
}
