import type { ComponentType, ReactNode } from 'react';

interface Props {
  /** Something lies on top: no finger, key or screen reader gets into the content. */
  isCovered: boolean;
  children: ReactNode;
}

/** Stands around content that is covered for a time. A field that is being typed into goes on taking letters. */
export type CoverableComponent = ComponentType<Props>;
