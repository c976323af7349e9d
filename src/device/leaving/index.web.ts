import type { Leaving } from './types';

const MARK = 'leftUnsaved';

export const leaving: Leaving = {
  watch(isWorkUnsaved, tellOfLoss) {
    if (takeMark()) tellOfLoss();
    let isEnding = false;
    const ask = (event: Event) => isWorkUnsaved() && event.preventDefault();
    // Whoever closes the page or loads it anew has been asked.
    const noteEnd = () => void (isEnding = true);
    const noteView = () => {
      if (!document.hidden) {
        isEnding = false;
        takeMark();
      } else if (!isEnding && isWorkUnsaved()) marks()?.setItem(MARK, 'yes');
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
};

function takeMark() {
  const mark = marks()?.getItem(MARK);
  marks()?.removeItem(MARK);
  return mark;
}

/** They belong to this tab alone, and outlast its page. */
function marks() {
  try {
    return sessionStorage;
  } catch {
    // A browser that lets no page store anything.
    return undefined;
  }
}
