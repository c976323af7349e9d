import type { ComponentProps } from '@/builders/contract';

/** There the form's cell gives a control its frame and its size. */
export const isInFolvoForm = ({ contextStyles }: ComponentProps) => Boolean(contextStyles?.container?.folvoId);
