import type { Leaving } from './types';

export const leaving: Leaving = {
  watch(isWorkUnsaved, leave, comeBack) {
    let isEnding = false;
    const ask = (event: Event) => isWorkUnsaved() && event.preventDefault();
    // Whoever closes the page or loads it anew has been asked.
    const noteEnd = () => void (isEnding = true);
    const noteView = () => {
      if (!document.hidden) {
        isEnding = false;
        comeBack();
      } else if (!isEnding) leave();
    };
    addEventListener('beforeunload', ask);
    addEventListener('pagehide', noteEnd);
    document.addEventListener('visibilitychange', noteView);
    return () => {
      removeEventListener('beforeunload', ask);
      removeEventListener('pagehide', noteEnd);
      document.removeEventListener('visibilitychange', noteView);
    };
  },
  note: async (name, text) => notes()?.setItem(name, text),
  recall: async (name) => notes()?.getItem(name) ?? null,
  forget: async (name) => notes()?.removeItem(name),
};

/** They belong to this tab alone, and outlast its page. */
function notes() {
  try {
    return sessionStorage;
  } catch {
    // A browser that lets no page store anything.
    return undefined;
  }
}
