type Keyed<Entry> = Entry & { key: string };

/** Gives each entry a distinct `key`: its id, with a number behind it where an earlier entry has the same. */
export function assignMenuKeys<Entry extends { id?: string | null }>(entries: Entry[]): Keyed<Entry>[] {
  const keyed = entries as Keyed<Entry>[];
  for (const entry of keyed) entry.key = entry.id || 'uniqueMenuKey';

  const taken = new Set<string>();
  keyed.forEach((entry, position) => {
    // A numbered key can be the id of an earlier entry.
    while (taken.has(entry.key)) entry.key += position;
    taken.add(entry.key);
    keyed.slice(position + 1).forEach((later, place) => {
      if (later.key === entry.key) later.key += place;
    });
  });
  return keyed;
}
