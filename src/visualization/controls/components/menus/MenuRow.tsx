import type { ComponentProps } from 'react';
import { PavListItem } from '@/pav/components';

interface Props extends Partial<ComponentProps<typeof PavListItem>> {
  icon?: string;
  text?: string;
}

/** A list row without an item: its icon and text are given as they are. */
export function MenuRow({ icon, text, ...row }: Props) {
  return (
    <PavListItem iconAccessor={icon === undefined ? undefined : () => icon} primaryTextAccessor={() => text} {...row} />
  );
}

interface NameRowsProps {
  names: readonly string[];
  selectedName?: string;
  onSelect?: (name: string) => void;
}

/** A row for each name, of which one may be chosen. Two models or sheets can bear the same name. */
export function NameRows({ names, selectedName, onSelect }: NameRowsProps) {
  return names.map((name, place) => (
    <MenuRow
      key={`${name}-${place}`}
      text={name}
      isSelected={name === selectedName}
      onSelect={() => onSelect?.(name)}
    />
  ));
}
