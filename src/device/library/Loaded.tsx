import { type ReactNode, useEffect, useState } from 'react';
import { Notice } from './Notice';

/** Code that is too heavy for the start of the app. */
export interface Library<Parts> {
  load(): Promise<Parts>;
  /** Stands in its place when it cannot be loaded. */
  notice: string;
}

const loaded = new WeakMap<object, unknown>();

/**
 * Draws what needs a library, which loads when it is first shown. Put it into a frame that has its size already.
 * After a failure the next showing tries again.
 */
export function Loaded<Parts>({
  library,
  children,
}: {
  library: Library<Parts>;
  children: (parts: Parts) => ReactNode;
}) {
  const [state, setState] = useState<'loading' | 'failed' | 'loaded'>(loaded.has(library) ? 'loaded' : 'loading');

  useEffect(() => {
    if (state !== 'loading') return;
    library.load().then(
      (parts) => {
        loaded.set(library, parts);
        setState('loaded');
      },
      () => setState('failed'),
    );
  }, [library, state]);

  if (state === 'loaded') return children(loaded.get(library) as Parts);
  if (state === 'loading') return null;
  return <Notice text={library.notice} />;
}
