import { AppState } from 'react-native';
import { storage } from '@/device/storage';
import type { Leaving } from './types';

const MARK = 'leftUnsaved';

export const leaving: Leaving = {
  watch(isWorkUnsaved, tellOfLoss) {
    let lastStep = Promise.resolve();
    // A full storage takes no mark.
    const goOn = (step: () => Promise<void>) => void (lastStep = lastStep.then(step).catch(() => {}));
    goOn(async () => {
      // Where only the screen has ended, the work is still there.
      const isLost = (await storage.getItem(MARK)) !== null && !isWorkUnsaved();
      if (isLost) tellOfLoss();
      await storage.removeItem(MARK);
    });
    const subscription = AppState.addEventListener('change', (state) => {
      const isLeft = state === 'background' && isWorkUnsaved();
      if (isLeft) goOn(() => storage.setItem(MARK, 'yes'));
      else if (state === 'active') goOn(() => storage.removeItem(MARK));
    });
    return () => subscription.remove();
  },
};
