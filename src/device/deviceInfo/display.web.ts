import type { DeviceInfo } from './types';

/** `Dimensions` measures the visual viewport, from which the keyboard takes its height. The page keeps its own. */
export const display: Pick<DeviceInfo, 'windowSize' | 'onWindowResize'> = {
  windowSize() {
    const { clientWidth: width, clientHeight: height } = document.documentElement;
    return { width, height };
  },
  onWindowResize(listener) {
    const tell = () => listener(display.windowSize());
    window.addEventListener('resize', tell);
    return () => window.removeEventListener('resize', tell);
  },
};
