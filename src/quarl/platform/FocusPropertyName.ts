import { createContext } from 'react';

/** The property that takes the focus in the enclosing view, while that is being edited. */
export const FocusPropertyName = createContext<string | undefined>(undefined);
