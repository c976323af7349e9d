import { isValidElement, type ReactNode } from 'react';

/** What nodes, and the rows that a table makes of them, may hold. */
interface Holder {
  name?: string;
  children?: ReactNode;
  elseChildren?: ReactNode;
  rows?: ReactNode;
  cells?: ReactNode;
}

export function holdsProperty(content: ReactNode, wanted: string): boolean {
  if (Array.isArray(content)) return content.some((each) => holdsProperty(each, wanted));
  if (!isValidElement<Holder>(content)) return false;
  const { name, children, elseChildren, rows, cells } = content.props;
  return name === wanted || holdsProperty([children, elseChildren, rows, cells], wanted);
}
