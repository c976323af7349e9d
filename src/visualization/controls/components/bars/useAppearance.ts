import { useEffect, useState } from 'react';
import { AnimatedFlag, easingOf, hasNativeDriver } from '@/pav/components/base/motion';

const motion = { duration: 180, easing: easingOf([0.4, 0, 0.2, 1]), useNativeDriver: hasNativeDriver };

/** Lets a floating piece fade and grow in, and keeps it drawn until it has faded out. */
export function useAppearance(isOpen: boolean) {
  const [transition] = useState(() => new AnimatedFlag(isOpen, motion));
  const [shouldOpen, setShouldOpen] = useState(isOpen);
  if (isOpen && !shouldOpen) setShouldOpen(true);
  useEffect(() => transition.follow(isOpen, () => setShouldOpen(isOpen)), [transition, isOpen]);
  return { shouldOpen, transition };
}
