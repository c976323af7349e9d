import type { ComponentType, ReactNode } from 'react';

/** Stands around the app, and keeps the presses that `presses` calls stray from all of it, its windows included. */
export type StrayPressGuardComponent = ComponentType<{ children: ReactNode }>;
