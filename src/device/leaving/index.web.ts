import type { Leaving } from './types';

export const leaving: Leaving = {
  askFirst(isWorkUnsaved) {
    const ask = (event: Event) => isWorkUnsaved() && event.preventDefault();
    addEventListener('beforeunload', ask);
    return () => removeEventListener('beforeunload', ask);
  },
};
