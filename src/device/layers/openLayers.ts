import { observable, runInAction } from 'mobx';
import type { RefObject } from 'react';
import type { View } from 'react-native';
import { presses } from '@/device/strayPress/presses';

export interface OpenLayer {
  /** From `nextPlace`: the later a layer opened, the higher it lies. */
  place: number;
  /** Layers of one stack cover each other. */
  stack: object;
  /** Does what the layer's own close or back button does, if it has one. */
  close: () => void;
  /** Leaves the rest of its page in reach, as the menu of a 3D view does. */
  isWithinPage?: boolean;
  /** Absent where the platform keeps the focus inside. */
  area?: RefObject<View | null>;
}

const layers = observable.array<OpenLayer>([], { deep: false });
let lastPlace = 0;

const topOf = (candidates: OpenLayer[]) =>
  candidates.reduce<OpenLayer | undefined>((top, layer) => (top && top.place > layer.place ? top : layer), undefined);

/** Everything that lies on top of something: windows, menus, drawers and alerts. */
export const openLayers = {
  nextPlace: () => (lastPlace += 1),

  /** Gives the way to take the layer away. */
  add(layer: OpenLayer) {
    presses.noteWindowChange();
    runInAction(() => layers.push(layer));
    return () => {
      presses.noteWindowChange();
      runInAction(() => layers.remove(layer));
    };
  },

  get top() {
    return topOf(layers);
  },

  /** What the user must leave to reach the page. */
  get topWindow() {
    return topOf(layers.filter(({ isWithinPage }) => !isWithinPage));
  },

  topIn: (stack: object) => topOf(layers.filter((layer) => layer.stack === stack)),

  /** Answers "back", and Escape. Tells whether there was a layer to take it. */
  closeTop(this: void) {
    presses.interrupt();
    const { top } = openLayers;
    top?.close();
    return Boolean(top);
  },
};
