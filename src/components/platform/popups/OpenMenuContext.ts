import { createContext } from 'react';

interface OpenMenu {
  close: () => void;
  /** Hears of each pressed row, with the row's properties. */
  onMenuItemPress?: (item: object) => void;
}

/** The menu that a row stands in. */
export const OpenMenuContext = createContext<OpenMenu | undefined>(undefined);
