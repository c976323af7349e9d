import { type ReactNode, useContext } from 'react';
import type { ViewStyle } from 'react-native';
import { FocusPropertyName } from '@/quarl/platform/PlatformProps';
import { holdsProperty } from './holdsProperty';
import { CanDrawLater } from './nearWindow';
import { NearWindowColumn } from './NearWindowColumn';

/** Up to this many children are simply drawn: a short form can then be searched and read out whole. */
const MANY = 64;

export const areMany = (children: ReactNode): children is ReactNode[] =>
  Array.isArray(children) && children.length > MANY;

/** The children of a container of that style. Where they are many and stand one below the other, far ones wait. */
export function DrawnWhenNear({ style = {}, children }: { style?: ViewStyle; children: ReactNode }) {
  const canDrawLater = useContext(CanDrawLater);
  const focusPropertyName = useContext(FocusPropertyName);
  if (!canDrawLater || !areMany(children) || !isPlainColumn(style)) return children;
  // The field that takes the focus must appear at once and only once, and be scrolled to its true place.
  const alwaysDrawn = focusPropertyName
    ? children.findIndex((child) => holdsProperty(child, focusPropertyName)) + 1
    : 0;
  return (
    <NearWindowColumn alignItems={style.alignItems} alwaysDrawn={alwaysDrawn}>
      {children}
    </NearWindowColumn>
  );
}

/** In any other container the place of a child depends on more than the heights of those before it. */
const isPlainColumn = ({
  flexDirection = 'column',
  justifyContent = 'flex-start',
  flexWrap,
  gap,
  rowGap,
  height,
}: ViewStyle) =>
  flexDirection === 'column' && justifyContent === 'flex-start' && flexWrap !== 'wrap' && !gap && !rowGap && !height;
