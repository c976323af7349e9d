import { createContext } from 'react';

/** How a row closes the menu that it stands in. */
export const CloseMenuContext = createContext<(() => void) | undefined>(undefined);
